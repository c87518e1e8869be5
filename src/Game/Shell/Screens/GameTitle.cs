namespace Brindlefog;

/// <summary>The game's logo, in the sky above the fog.</summary>
public sealed class GameTitle : Image
{
    public GameTitle() : base("title")
    {
        Width = 1248;
        PinnedTo = Anchors.Top;
        Position = new(0, -40);
        IgnoresPointer = true;
    }
}
