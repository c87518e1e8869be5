namespace Engine;

/// <summary>A line of a layout. Positions are relative to the box of the text, y down.</summary>
/// <param name="Start">Index of its first character in the text without tags.</param>
/// <param name="End">Index after its last character, including the line break.</param>
public readonly record struct TextLine(
    int Start, int End, float Left, float Top, float Width, float Height, float Baseline);
