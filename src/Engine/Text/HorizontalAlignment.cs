namespace Engine;

public enum HorizontalAlignment
{
    /// <summary>Left, or right for a paragraph in a right-to-left script.</summary>
    Start,
    Left,
    Center,
    Right,
}
