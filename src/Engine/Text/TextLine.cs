namespace Engine;

/// <summary>A line of a laid out text; its place is that in the box of the text, y down.</summary>
/// <param name="Start">Index of its first character in the text without tags.</param>
/// <param name="End">Index after its last character, line end included.</param>
public readonly record struct TextLine(
    int Start, int End, float Left, float Top, float Width, float Height, float Baseline);
