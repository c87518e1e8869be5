namespace SaveKill;

/// <summary>The time of the computer, but whoever waits for an answer waits twenty times as long: many games at once keep it busy.</summary>
sealed class PatientTime : TimeProvider
{
    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        base.CreateTimer(callback, state, dueTime > TimeSpan.Zero ? dueTime * 20 : dueTime, period);
}
