namespace Brindlefog;

/// <summary>The name of the game, high above the road.</summary>
public sealed class GameTitle : Image
{
    public GameTitle() : base("title")
    {
        Place = Anchors.Top;
        Position = new(0, -50);
        LetsPointerThrough = true;
    }
}
