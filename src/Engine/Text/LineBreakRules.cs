using System.Text;

namespace Engine;

/// <summary>Decides where a line may end: after spaces and hyphens, and nearly everywhere in Chinese and Japanese.</summary>
static class LineBreakRules
{
    const string Opening = "([{«‹“‘「『（《〈【〔［｛";
    const string Closing = ")]}»›”’」』）》〉】〕］｝、。，．：；！？!?:;,.…ー々・ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ%％";

    /// <summary>Whether the line may end between the character that ends at <paramref name="position"/> and the next.</summary>
    public static bool IsAllowed(string text, int position)
    {
        if (position <= 0 || position >= text.Length)
            return false;
        var before = text[position - 1];
        var after = text[position];
        if (IsSpace(after))
            return false;
        if (IsSpace(before))
            return true;
        if (before is '\u00AD' or '\u200B')
            return true;
        if (before is '-' or '\u2010' or '–' or '—')
            return position > 1 && !IsSpace(text[position - 2]) && char.IsLetter(after);
        return (IsIdeographic(text, position - 1, endsHere: true) || IsIdeographic(text, position, endsHere: false))
            && !Opening.Contains(before) && !Closing.Contains(after) && before is not '\u00A0' && after is not '\u00A0';
    }

    /// <summary>Whether the character takes no width at the end of a line.</summary>
    public static bool IsSpace(char character) =>
        character is ' ' or '\t' or '\u3000' or >= '\u2000' and <= '\u200A' and not '\u2007';

    static bool IsIdeographic(string text, int index, bool endsHere)
    {
        if (endsHere && char.IsLowSurrogate(text[index]) && index > 0)
            index--;
        return Rune.TryGetRuneAt(text, index, out var rune)
            && rune.Value is >= 0x2E80 and <= 0xA4CF or >= 0xF900 and <= 0xFAFF or >= 0xFF00 and <= 0xFFEF
                or >= 0x20000 and <= 0x3FFFF;
    }
}
