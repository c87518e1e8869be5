namespace Gallery;

/// <summary>The player has clicked the arena too early.</summary>
sealed class LockedBuilding() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), new MapLockedBuildingUI.VM(MapBuilding.Arena, shell.Views, shell.Features.MapUnlocks));
    }
}
