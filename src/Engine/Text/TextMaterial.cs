namespace Engine;

/// <summary>The outline and the drop shadow of a text.</summary>
/// <param name="OutlineWidth">Width of the stroke at the size of the style; it shrinks with the letters. Half of it is visible.</param>
/// <param name="ShadowColor">Colour of the shadow, a copy below everything else. Transparent for none.</param>
/// <param name="ShadowOffset">x to the right, y down.</param>
public sealed record TextMaterial(
    SKColor OutlineColor = default, float OutlineWidth = 0, SKColor ShadowColor = default, Vector2 ShadowOffset = default)
{
    public static readonly TextMaterial Plain = new();

    public bool HasOutline => OutlineWidth > 0 && OutlineColor.Alpha > 0;

    public bool HasShadow => ShadowColor.Alpha > 0;
}
