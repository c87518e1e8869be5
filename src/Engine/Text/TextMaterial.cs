namespace Engine;

/// <summary>The outline and the drop shadow of a text.</summary>
/// <param name="OutlineWidth">Width of the stroke at the size of the style; it shrinks with the letters. Half of it is visible.</param>
/// <param name="Drop">Colour of the shadow, a copy below everything else. Transparent for none.</param>
/// <param name="DropOffset">x to the right, y down.</param>
public sealed record TextMaterial(
    SKColor Outline = default, float OutlineWidth = 0, SKColor Drop = default, Vector2 DropOffset = default)
{
    public static readonly TextMaterial Plain = new();

    public bool HasOutline => OutlineWidth > 0 && Outline.Alpha > 0;

    public bool HasDrop => Drop.Alpha > 0;
}
