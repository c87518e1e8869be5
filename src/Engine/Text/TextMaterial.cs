namespace Engine;

/// <summary>The outline of a text.</summary>
/// <param name="OutlineWidth">Width of the stroke at the size of the style; it shrinks with the letters. Half of it is visible.</param>
public sealed record TextMaterial(SKColor OutlineColor = default, float OutlineWidth = 0)
{
    public static readonly TextMaterial Plain = new();

    public bool HasOutline => OutlineWidth > 0 && OutlineColor.Alpha > 0;
}
