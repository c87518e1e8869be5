namespace Gallery;

/// <summary>A room whose last levels cost evolution stones, and whose last slot costs portals.</summary>
sealed class MineRoomForStones() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Mines.Open();
        var room = shell.Features.Dungeon.Buildings[1];
        while (room.ProductionUpgradeCosts.Gold > 0)
            room.UpgradeProduction(1);
        while (room.StorageUpgradeCosts.Gold > 0)
            room.UpgradeStorage(1);
        return shell.Show(shell.Home(), new BuildingUpgradeView.VM(room, shell.Production()));
    }
}
