/*
 * Puts a minion into each replicator slot, starts them all and shows the replicator screen.
 */
namespace Gallery;

/// <summary>All slots work, each a while longer than the one before.</summary>
sealed class ReplicatorFull() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Replicator.Open(slots: 4);
        var minions = shell.Features.Avatars.AllAvatars.Where(minion => minion is { IsRecruitable: true, IsAvailable: true }).ToArray();
        foreach (var slot in shell.Features.Replicator.Slots)
        {
            // Uses up all upgrades that the slot has left.
            slot.Upgrade(slot.RemainingUpgrades);
            slot.UpdateSlotAvatar(minions[10 + slot.Index]);
            // Slots 0 to 3 get 0, 5, 10 and 15 extra souls, hence the different durations.
            for (var i = 0; i < 5 * slot.Index; i++)
                slot.AddSoul();
            slot.Start();
        }
        return shell.Show(shell.Home(), new ReplicatorUI.VM(shell.Production()));
    }
}
