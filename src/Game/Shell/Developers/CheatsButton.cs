namespace Brindlefog;

/// <summary>Opens the cheats. Only visible in a developer's game.</summary>
sealed class CheatsButton : OutlineButton
{
    public CheatsButton(Game game) : base("", game.OpenCheatMenu)
    {
        PinnedTo = Anchors.BottomLeft;
        Position = new(8, 8);
        ZIndex = Layers.BelowPopups;
        Label.Text = "Behind the scenes";
        Add(new DevBuildOnly());
    }
}
