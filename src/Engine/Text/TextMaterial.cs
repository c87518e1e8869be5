namespace Engine;

/// <summary>What lies around and below the letters of a text.</summary>
/// <param name="Outline">Colour of the outline.</param>
/// <param name="OutlineWidth">
/// Width of the pen that goes along the letters: half of it shows outside. It belongs to the size of the style and
/// shrinks with letters that are drawn smaller.
/// </param>
/// <param name="Drop">Colour of the copy that lies below everything; transparent for none.</param>
/// <param name="DropOffset">Where that copy lies, x to the right and y down.</param>
public sealed record TextMaterial(
    SKColor Outline = default, float OutlineWidth = 0, SKColor Drop = default, Vector2 DropOffset = default)
{
    public static readonly TextMaterial Plain = new();

    public bool HasOutline => OutlineWidth > 0 && Outline.Alpha > 0;

    public bool HasDrop => Drop.Alpha > 0;
}
