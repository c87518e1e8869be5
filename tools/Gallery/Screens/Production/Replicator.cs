/*
 * Prepares replicator slots in different states and shows the replicator screen. The static Open
 * supplies a shell with bought slots, and Create then fills and starts the first two of them.
 */
namespace Gallery;

/// <summary>Slots in all states: working, finished, free and not bought yet.</summary>
sealed class Replicator() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Open(slots: 3);
        var replicator = shell.Features.Replicator;
        var minions = shell.Features.Avatars.AllAvatars.Where(minion => minion is { IsRecruitable: true, IsAvailable: true }).ToArray();
        foreach (var slot in replicator.Slots.Take(2))
        {
            slot.Upgrade(300);
            slot.UpdateSlotAvatar(minions[3 + slot.Index]);
            slot.AddSoul();
            slot.Start();
        }
        // Only a started slot is finished here; slot 0 goes on working, and slot 2 stays free.
        replicator.Slots[1].Finish();
        return shell.Show(shell.Home(), new ReplicatorUI.VM(shell.Production()));
    }

    /// <param name="slots">Number of slots that the player has bought.</param>
    public static SampleShell Open(int slots = 1)
    {
        var shell = new SampleShell();
        SampleMinions.Fill(shell.Features);
        // Starts at 1, as slot 0 isn't bought here: 3 buys slots 1 and 2.
        for (var i = 1; i < slots; i++)
            shell.Features.Replicator.BuySlot(shell.Features.Replicator.Slots[i]);
        return shell;
    }
}
