namespace Brindlefog.Utilities;

/// <summary>Moves the picture across the surface.</summary>
public sealed class MaterialTextureOffset : MaterialAnimator
{
    /// <summary>Distance in one pass, in widths and heights of the picture.</summary>
    public Vector2 Speed { get; init; }

    protected override void Show(float factor) => Surface.TextureOffset = factor * Speed;
}
