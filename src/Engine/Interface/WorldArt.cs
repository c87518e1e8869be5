namespace Engine;

/// <summary>
/// Children of it are measured as on the canvas: texts, bars and pictures in a world. On a screen of the usual width they are
/// as large there as anywhere else, and they shrink and grow with the world.
/// </summary>
public class WorldArt : Node
{
    /// <summary>One unit of the world in units of the art.</summary>
    public const float Unit = 120;

    protected override Matrix3x2 ChildSpace => Matrix3x2.CreateScale(1 / Unit);

    protected override Vector2 ChildArea => Vector2.Zero;

    protected override Vector2 MeasureContent(float width) => base.MeasureContent(width) / Unit;
}
