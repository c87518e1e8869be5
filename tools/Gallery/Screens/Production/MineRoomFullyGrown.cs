namespace Gallery;

/// <summary>A room that can't become better, with a free place in it and one that is too dear.</summary>
sealed class MineRoomFullyGrown() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Mines.Open();
        var room = shell.Features.Dungeon.Buildings[0];
        room.Slots[1].RemoveSlotAvatar();
        while (!room.MaxProductionLevelReached)
            room.UpgradeProduction(1);
        while (!room.MaxStorageLevelReached)
            room.UpgradeStorage(1);
        return shell.Show(shell.Home(), new BuildingUpgradeView.VM(room, shell.Production()));
    }
}
