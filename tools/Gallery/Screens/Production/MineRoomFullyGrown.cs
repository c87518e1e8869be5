namespace Gallery;

/// <summary>A fully upgraded room, with a free slot and one that is too expensive.</summary>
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
