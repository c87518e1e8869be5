namespace Gallery;

/// <summary>A room with a worker, a slot that can be bought, and one that needs a higher level of the room.</summary>
sealed class MineRoom() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Mines.Open();
        return shell.Show(shell.Home(), new BuildingUpgradeView.VM(shell.Features.Dungeon.Buildings[1], shell.Production()));
    }
}
