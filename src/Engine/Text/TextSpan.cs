namespace Engine;

/// <summary>What the tags of a text say about the characters from <paramref name="Start"/> to the next span.</summary>
readonly record struct TextSpan(
    int Start, SKColor? Color, float Scale, bool Bold, bool Italic, bool Underline, string? Sprite);
