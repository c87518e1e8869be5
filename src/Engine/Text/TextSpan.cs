namespace Engine;

/// <summary>The formatting by tags, from <paramref name="Start"/> to the next span.</summary>
readonly record struct TextSpan(
    int Start, SKColor? Color, float Scale, bool Bold, bool Italic, bool Underline, string? Sprite);
