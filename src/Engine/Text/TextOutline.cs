namespace Engine;

/// <summary>The outline of a text.</summary>
/// <param name="Width">Width of the stroke at the size of the style; it shrinks with the letters. Half of it is visible.</param>
public sealed record TextOutline(SKColor Color = default, float Width = 0)
{
    public static readonly TextOutline None = new();

    public bool IsVisible => Width > 0 && Color.Alpha > 0;
}
