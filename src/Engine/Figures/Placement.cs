namespace Engine;

/// <summary>The transformation of a part within the figure, whose ground point is at 0,0. Rotation in degrees.</summary>
public readonly record struct Placement(Vector2 Position, float Rotation, Vector2 Scale)
{
    public SKMatrix ToMatrix()
    {
        var (sine, cosine) = MathF.SinCos(Rotation * (MathF.PI / 180));
        return new SKMatrix(
            cosine * Scale.X, -sine * Scale.Y, Position.X,
            sine * Scale.X, cosine * Scale.Y, Position.Y,
            0, 0, 1);
    }
}
