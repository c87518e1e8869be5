using System.Globalization;
using System.Text;

namespace Brindlefog;

/// <summary>Checks and cleans texts that players write for each other.</summary>
public static class PlainText
{
    /// <summary>Letters and symbols by their Unicode category, but drawn as blanks.</summary>
    const string Blanks = "\u115F\u1160\u2800\u3164\uFFA0";

    public static bool IsVisible(string text) => text.EnumerateRunes().Any(IsVisible);

    /// <summary>Replaces line breaks and all other control characters by spaces.</summary>
    public static string ToOneLine(string text) => string.Create(text.Length, text, static (line, text) =>
    {
        for (var i = 0; i < text.Length; i++)
            line[i] = char.IsControl(text[i]) || text[i] is '\u2028' or '\u2029' ? ' ' : text[i];
    });

    static bool IsVisible(Rune letter) => Rune.GetUnicodeCategory(letter) is not (
            UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.OtherNotAssigned or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark
            or UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator)
        && !Blanks.Contains(letter.ToString(), StringComparison.Ordinal);
}
