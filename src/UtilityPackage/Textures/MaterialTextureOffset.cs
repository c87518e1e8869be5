namespace Brindlefog.Utilities;

/// <summary>Lets the picture slide.</summary>
public sealed class MaterialTextureOffset : MaterialAnimator
{
    /// <summary>How far in one pass, in widths and heights of the picture.</summary>
    public Vector2 Speed { get; init; }

    protected override void Show(float factor) => Surface.TextureOffset = factor * Speed;
}
