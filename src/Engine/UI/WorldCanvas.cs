namespace Engine;

/// <summary>
/// Lets texts, bars and pictures in a <see cref="WorldView"/> use canvas units. They zoom with the world, and have their usual
/// size at a zoom of <see cref="UnitsPerWorldUnit"/>.
/// </summary>
public class WorldCanvas : Node
{
    /// <summary>Canvas units per unit of the world.</summary>
    public const float UnitsPerWorldUnit = 120;

    protected override Matrix3x2 ChildTransform => Matrix3x2.CreateScale(1 / UnitsPerWorldUnit);

    protected override Vector2 ChildAnchorSize => Vector2.Zero;

    protected override Vector2 MeasureContent(float width) => base.MeasureContent(width) / UnitsPerWorldUnit;
}
