/*
 * Gives each UTF-16 unit of a text a level from 0 to 2. Levels classifies the characters, cuts the
 * result after each line feed and resolves every paragraph by itself, so no direction carries over
 * into the next. Resolve rewrites the kinds in place, numbers first and neutrals second, because
 * the second pass expects only letters, numbers and neutrals. ParagraphLevel finds the base
 * direction alone, by the same rule that Resolve applies.
 */
using System.Text;
using HarfBuzzSharp;

namespace Engine;

/// <summary>
/// Finds the direction of each character: even levels run to the right, odd ones to the left. Follows the Unicode Bidirectional Algorithm,
/// but without pairs of brackets, and without embedding and isolating marks, which no text of the game contains.
/// </summary>
static class Bidi
{
    enum Kind : byte
    {
        Left,
        Right,
        ArabicLetter,
        EuropeanNumber,
        ArabicNumber,
        EuropeanSeparator,
        EuropeanTerminator,
        CommonSeparator,
        NonspacingMark,
        Neutral,
        ParagraphSeparator,
    }

    /// <summary>A level for each UTF-16 unit. Null if the whole text runs to the right.</summary>
    public static byte[]? Levels(string text)
    {
        if (!MayContainRightToLeft(text))
            return null;
        var kinds = new Kind[text.Length];
        for (var i = 0; i < text.Length;)
        {
            // A surrogate pair fills both of its units with one kind. A lone surrogate decodes as
            // U+FFFD with length 1, so the loop still advances and the unit becomes neutral.
            Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out var length);
            kinds.AsSpan(i, length).Fill(GetKind(rune));
            i += length;
        }
        var levels = new byte[text.Length];
        for (var start = 0; start < text.Length;)
        {
            var end = Array.IndexOf(kinds, Kind.ParagraphSeparator, start);
            // The line feed belongs to the paragraph that it ends, and being last there it gets
            // that paragraph's direction.
            end = end < 0 ? text.Length : end + 1;
            Resolve(kinds.AsSpan(start, end - start), levels.AsSpan(start, end - start));
            start = end;
        }
        return levels;
    }

    /// <summary>The level of the first letter that has a direction.</summary>
    public static byte ParagraphLevel(ReadOnlySpan<char> paragraph)
    {
        // Digits and punctuation are skipped, so "12" before a Hebrew letter still gives 1. A line
        // feed ends the search with 0, even if letters follow.
        foreach (var rune in paragraph.EnumerateRunes())
        {
            var kind = GetKind(rune);
            if (kind is Kind.Left or Kind.ParagraphSeparator)
                return 0;
            if (kind is Kind.Right or Kind.ArabicLetter)
                return 1;
        }
        return 0;
    }

    /// <summary>
    /// A hit only means that the full work is needed. The ranges also hold characters without a
    /// direction, such as U+FE0F, so Levels can return an array of zeros instead of null.
    /// </summary>
    static bool MayContainRightToLeft(string text)
    {
        foreach (var character in text)
        {
            // The last four are high surrogates of right-to-left scripts.
            if (character is >= '\u0590' and < '\u0900' or '\u200F' or >= '\uFB1D' and < '\uFF00'
                or '\uD802' or '\uD803' or '\uD83A' or '\uD83B')
                return true;
        }
        return false;
    }

    static void Resolve(Span<Kind> kinds, Span<byte> levels)
    {
        // Must run before the passes below, which overwrite the kinds. Without any letter the
        // level is 0.
        var first = kinds.IndexOfAny(Kind.Left, Kind.Right, Kind.ArabicLetter);
        var level = (byte)(first >= 0 && kinds[first] != Kind.Left ? 1 : 0);
        var paragraphDirection = level == 0 ? Kind.Left : Kind.Right;
        ResolveNumbers(kinds, paragraphDirection);
        ResolveNeutrals(kinds, paragraphDirection);
        for (var i = 0; i < kinds.Length; i++)
        {
            // Only the two kinds of numbers reach the last case. Left text within a right-to-left
            // paragraph needs an even level above 1, hence 2.
            levels[i] = kinds[i] switch
            {
                Kind.Left => (byte)(level == 0 ? 0 : 2),
                Kind.Right => 1,
                _ => 2,
            };
        }
    }

    /// <summary>Leaves only letters to the left or right, both kinds of numbers, and neutral characters.</summary>
    static void ResolveNumbers(Span<Kind> kinds, Kind paragraphDirection)
    {
        var previous = paragraphDirection;
        var strong = paragraphDirection;
        for (var i = 0; i < kinds.Length; i++)
        {
            // A mark acts like the character before it, or like the paragraph if it comes first.
            if (kinds[i] == Kind.NonspacingMark)
                kinds[i] = previous;
            // After an Arabic letter "5%" becomes an Arabic number and a neutral sign, but after a
            // Hebrew one both become a European number.
            if (kinds[i] == Kind.EuropeanNumber && strong == Kind.ArabicLetter)
                kinds[i] = Kind.ArabicNumber;
            if (kinds[i] is Kind.Left or Kind.Right or Kind.ArabicLetter)
                strong = kinds[i];
            previous = kinds[i];
        }
        // A single separator joins two numbers of the same kind: "1.5" becomes one number, while
        // both dots of "1..5" see unequal neighbours and end up neutral. At either end of the
        // paragraph it can't join anything.
        for (var i = 1; i < kinds.Length - 1; i++)
        {
            var neighbours = kinds[i - 1] == kinds[i + 1] ? kinds[i - 1] : Kind.Neutral;
            if (neighbours == Kind.EuropeanNumber && kinds[i] is Kind.EuropeanSeparator or Kind.CommonSeparator
                || neighbours == Kind.ArabicNumber && kinds[i] == Kind.CommonSeparator)
                kinds[i] = neighbours;
        }
        for (var i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] != Kind.EuropeanTerminator)
                continue;
            var end = i;
            while (end < kinds.Length && kinds[end] == Kind.EuropeanTerminator)
                end++;
            // The whole run of signs joins a number on either side, as in "$5" or "5%".
            var besideNumber = i > 0 && kinds[i - 1] == Kind.EuropeanNumber || end < kinds.Length && kinds[end] == Kind.EuropeanNumber;
            kinds[i..end].Fill(besideNumber ? Kind.EuropeanNumber : Kind.Neutral);
            i = end - 1;
        }
        // Starts over, because the first loop left the paragraph's last letter here.
        strong = paragraphDirection;
        foreach (ref var kind in kinds)
        {
            // Not possible earlier, as the first loop tells Arabic letters from other
            // right-to-left ones to convert digits.
            if (kind == Kind.ArabicLetter)
                kind = Kind.Right;
            // European digits after left-to-right text join it, so "abc 12" stays at level 0 in a
            // left-to-right paragraph. After a Hebrew letter they remain a number and get level 2.
            if (kind is Kind.Left or Kind.Right)
                strong = kind;
            else if (kind == Kind.EuropeanNumber && strong == Kind.Left)
                kind = Kind.Left;
            else if (kind is not (Kind.EuropeanNumber or Kind.ArabicNumber))
                kind = Kind.Neutral;
        }
    }

    /// <summary>
    /// Characters without a direction take that of their neighbours if these agree, otherwise that of the paragraph. Numbers count as
    /// right-to-left.
    /// </summary>
    static void ResolveNeutrals(Span<Kind> kinds, Kind paragraphDirection)
    {
        var before = paragraphDirection;
        for (var i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] != Kind.Neutral)
            {
                before = kinds[i] == Kind.Left ? Kind.Left : Kind.Right;
                continue;
            }
            var end = i;
            while (end < kinds.Length && kinds[end] == Kind.Neutral)
                end++;
            // The paragraph's edges count as its own direction. A space between a Hebrew letter
            // and "12" has Right on both sides and becomes Right; between a Latin and a Hebrew
            // letter it follows the paragraph.
            var after = end == kinds.Length ? paragraphDirection : kinds[end] == Kind.Left ? Kind.Left : Kind.Right;
            kinds[i..end].Fill(before == after ? before : paragraphDirection);
            i = end - 1;
        }
    }

    static Kind GetKind(Rune rune)
    {
        switch (rune.Value)
        {
            case '\n':
                return Kind.ParagraphSeparator;
            // The invisible marks U+200E and U+200F are listed by hand, since they aren't letters
            // and would otherwise end up neutral.
            case >= 'a' and <= 'z' or >= 'A' and <= 'Z' or 0x200E:
                return Kind.Left;
            case >= '0' and <= '9' or >= 0x6F0 and <= 0x6F9:
                return Kind.EuropeanNumber;
            case >= 0x660 and <= 0x669 or 0x66B or 0x66C:
                return Kind.ArabicNumber;
            case '+' or '-' or 0x2212:
                return Kind.EuropeanSeparator;
            case '.' or ',' or ':' or '/' or 0xA0 or 0x202F or 0x60C:
                return Kind.CommonSeparator;
            case '#' or '%' or '$' or 0xB0 or 0x2030 or 0x66A or >= 0x20A0 and <= 0x20CF or >= 0xA2 and <= 0xA5:
                return Kind.EuropeanTerminator;
            case < 0x80:
                return Kind.Neutral;
            case 0x200F:
                return Kind.Right;
        }
        var category = Rune.GetUnicodeCategory(rune);
        if (category is System.Globalization.UnicodeCategory.NonSpacingMark
            or System.Globalization.UnicodeCategory.EnclosingMark)
            return Kind.NonspacingMark;
        // Spacing combining marks aren't letters, but they go on to take the direction of their
        // script.
        if (!Rune.IsLetterOrDigit(rune) && category != System.Globalization.UnicodeCategory.SpacingCombiningMark)
            return Kind.Neutral;
        var script = UnicodeFunctions.Default.GetScript(rune.Value);
        if (script == Script.Arabic || script == Script.Syriac || script == Script.Thaana)
            return Kind.ArabicLetter;
        return script.HorizontalDirection == Direction.RightToLeft ? Kind.Right : Kind.Left;
    }
}
