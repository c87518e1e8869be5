/*
 * Builds a sample game with upgraded, staffed and partly filled mine rooms and shows the dungeon
 * screen with it. Create gets the prepared shell from the static Open, which changes the features
 * in place before any view model reads them.
 */
namespace Gallery;

/// <summary>Five working rooms with more or less in their storage, and a locked one.</summary>
sealed class Mines() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Open();
        return shell.Show(shell.Home(), new DungeonUI.VM(shell.Production()));
    }

    /// <summary>A game in which the mines have worked for some time.</summary>
    public static SampleShell Open()
    {
        var shell = new SampleShell();
        var features = shell.Features;
        SampleMinions.Fill(features);
        features.Currencies.Trophies = 64;
        var minions = features.Avatars.AllAvatars.Where(minion => minion is { IsRecruitable: true, IsAvailable: true }).ToArray();
        // Runs on across rooms, so that no minion is put into two slots.
        var next = 0;
        foreach (var (index, room) in features.Dungeon.Buildings.Index())
        {
            if (!room.IsUnlocked)
                continue;
            // Integer division: rooms 0 and 1 get 4 production upgrades, rooms 2 and 3 get 3.
            room.UpgradeProduction(4 - index / 2);
            room.UpgradeStorage(5 - index);
            if (index != 4)
                room.MarkAsViewed();
            foreach (var slot in room.Slots.Take(index == 0 ? 2 : 1))
            {
                room.BuySlot(slot);
                slot.Upgrade(80);
                slot.UpdateSlotAvatar(minions[next++]);
            }
            if (index is 0 or 1 or 3)
            {
                room.Collect();
                // Relative to the time left after collecting, so room 1 fills to about a fifth.
                room.Update(room.RemainingStorageTimeUntilFull * (index == 1 ? .2 : .7));
            }
        }
        return shell;
    }
}
