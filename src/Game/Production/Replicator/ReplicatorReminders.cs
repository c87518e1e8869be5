namespace Brindlefog;

/// <summary>Everybody who is about to come out of the replicator.</summary>
public sealed class ReplicatorReminders(Func<Replicator> getReplicator) : IReminderSource
{
    public IEnumerable<Reminder> GetReminders() => getReplicator().Slots.Where(slot => slot is { IsStarted: true, IsFinished: false }).Select(slot =>
        new Reminder(Localizer.L(LC.REPLICATOR_TITLE), Localizer.L(LC.REPLICATOR_FINISHED), slot.RemainingDuration.TotalSeconds));
}
