namespace Engine;

/// <summary>The formatting by tags, from <paramref name="Start"/> to the next span. It adds to the style of the text.</summary>
/// <param name="Color">Null for the colour of the text.</param>
/// <param name="Scale">Multiplies the font size.</param>
/// <param name="Sprite">Name of the icon if the span is one, otherwise null.</param>
readonly record struct TextSpan(
    int Start, SKColor? Color, float Scale, bool Bold, bool Italic, bool Underline, string? Sprite);
