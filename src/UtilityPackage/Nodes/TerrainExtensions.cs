namespace Brindlefog.Utilities;

public static class TerrainExtensions
{
    const float Clearance = .025f;

    /// <summary>Places a node just above the ground.</summary>
    public static void SnapToTerrain(this ITerrain terrain, Node node) =>
        node.Position = node.Position with { Y = terrain.Position.Y + terrain.SampleHeight(node.Position) + Clearance };
}
