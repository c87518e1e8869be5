namespace Engine;

/// <summary>What others have written, within a text of ours that has tags.</summary>
public static class Markup
{
    /// <summary>The tag that is shown as what tags begin with.</summary>
    internal const string Less = "lt";

    /// <summary>Belongs to the letters that run to the right, and is never seen.</summary>
    const char RunsRight = '\u200E';

    /// <summary>Shown letter by letter. A name that runs to the left doesn't turn the sentence around it.</summary>
    public static string Quote(string? text) => $"{RunsRight}{text?.Replace("<", $"<{Less}>")}{RunsRight}";
}
