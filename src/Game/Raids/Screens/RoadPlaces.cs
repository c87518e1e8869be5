namespace Brindlefog;

/// <summary>The road is drawn on a sheet of its own, and everything on it has its place there.</summary>
static class RoadPlaces
{
    /// <summary>The sheet.</summary>
    public static readonly Vector2 Sheet = new(1920, 1080);

    /// <summary>Where the land ends, from the top.</summary>
    public const float Horizon = 446;

    /// <summary>Where the horizon of the places behind the land is drawn.</summary>
    public const float PlaceHorizon = 450;

    /// <summary>Puts a node on the sheet, so far from its left and its upper edge.</summary>
    public static T At<T>(this T node, float left, float top) where T : Node
    {
        node.PinnedTo = Anchors.TopLeft;
        node.Position = new(left, -top);
        return node;
    }
}
