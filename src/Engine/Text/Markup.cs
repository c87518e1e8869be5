namespace Engine;

/// <summary>Inserts what players have written into texts with tags.</summary>
public static class Markup
{
    /// <summary>The tag that is shown as &lt;.</summary>
    internal const string LessThanTag = "lt";

    /// <summary>An invisible character of Unicode.</summary>
    const char LeftToRightMark = '\u200E';

    /// <summary>Shows the text literally. The marks keep a right-to-left name from reordering the sentence around it.</summary>
    public static string Escape(string? text) => $"{LeftToRightMark}{text?.Replace("<", $"<{LessThanTag}>")}{LeftToRightMark}";
}
