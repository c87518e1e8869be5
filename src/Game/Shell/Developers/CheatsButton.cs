namespace Brindlefog;

/// <summary>Opens the cheats. Only visible in a developer's game.</summary>
sealed class CheatsButton : QuietButton
{
    public CheatsButton(Game game) : base("", game.OpenCheatMenu)
    {
        PinnedTo = Anchors.BottomLeft;
        Position = new(8, 8);
        Order = Layers.BelowPopups;
        Label.Text = "Behind the scenes";
        Add(new DevBuildOnly());
    }
}
