namespace Brindlefog.Utilities;

public static class TerrainExtensions
{
    const float Clearance = .025f;

    /// <summary>Puts a node onto the ground, just above it.</summary>
    public static void SnapToTerrain(this ITerrain terrain, Node transform) =>
        transform.Position = transform.Position with { Y = terrain.Position.Y + terrain.SampleHeight(transform.Position) + Clearance };
}
