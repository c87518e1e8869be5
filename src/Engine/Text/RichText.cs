/*
 * Turns a text with tags into plain text and a list of spans, each of which holds from its start
 * to the start of the next. The parser copies the text between tags and keeps the open formatting
 * in two stacks and three counters. Tags only change this state; a span is added when text or a
 * picture follows. Without any tag character, parsing is skipped and a single plain span covers
 * the text.
 */
using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>
/// A text without its tags, and the formatting that the tags define. Tags may stay open, close in any order and overlap. Unknown tags are text.
/// </summary>
sealed class RichText
{
    /// <summary>The placeholder for a picture.</summary>
    public const char SpriteCharacter = '\uFFFC';

    static readonly Dictionary<string, SKColor> colorNames = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = SKColors.White,
        ["black"] = SKColors.Black,
        ["grey"] = SKColors.Gray,
        ["red"] = SKColors.Red,
        ["green"] = SKColors.Lime,
        ["blue"] = SKColors.Blue,
        ["yellow"] = SKColors.Yellow,
        ["orange"] = SKColors.Orange,
        ["purple"] = SKColors.Purple,
    };

    static readonly TextSpan plainSpan = new(0, Color: null, Scale: 1, Bold: false, Italic: false, Underline: false, Sprite: null);

    /// <summary>
    /// The builder's length is the position in the text without tags, which is where the next span
    /// starts.
    /// </summary>
    readonly StringBuilder text = new();
    readonly List<TextSpan> spans = [];
    readonly Stack<SKColor?> colors = new();
    readonly Stack<float> scales = new();
    /// <summary>
    /// Counts open tags instead of using a flag, so that in nested bold the inner closing tag
    /// doesn't end the outer one.
    /// </summary>
    int bold;
    int italic;
    int underline;

    RichText(string source)
    {
        var position = 0;
        while (position < source.Length)
        {
            var open = source.IndexOf('<', position);
            // Without a closing bracket, no further tag can follow and the rest is copied as text.
            var close = open < 0 ? -1 : source.IndexOf('>', open);
            if (close < 0)
                break;
            Append(source.AsSpan(position, open - position));
            if (TryApplyTag(source.AsSpan(open + 1, close - open - 1)))
            {
                position = close + 1;
            }
            else
            {
                // Only the bracket becomes text, and the search resumes right behind it. In "1<2
                // <b>x" the first candidate is "2 <b", which is no tag, but the real one inside it
                // is still found.
                Append("<");
                position = open + 1;
            }
        }
        Append(source.AsSpan(position));
        Text = text.ToString();
        // Happens if the source consists only of tags that add no text, such as "<b></b>".
        if (spans.Count == 0)
            spans.Add(plainSpan);
    }

    RichText(string plain, IReadOnlyList<TextSpan> spans)
    {
        Text = plain;
        this.spans = [.. spans];
    }

    public string Text { get; }

    /// <summary>Never empty. The first one starts at 0.</summary>
    public IReadOnlyList<TextSpan> Spans => spans;

    public static RichText Parse(string source) => source.Contains('<') ? new(source) : Plain(source);

    public static RichText Plain(string text) => new(text, [plainSpan]);

    void Append(ReadOnlySpan<char> part)
    {
        // Adding a span for no text would let two spans start at the same position.
        if (part.IsEmpty)
            return;
        AddSpan(null);
        text.Append(part);
    }

    void AddSpan(string? sprite)
    {
        var span = new TextSpan(
            text.Length,
            colors.Count > 0 ? colors.Peek() : null,
            scales.Count > 0 ? scales.Peek() : 1,
            bold > 0, italic > 0, underline > 0, sprite);
        // The start is equalised before comparing, so only a change of formatting begins a new
        // span. A picture gets its own even if the same one precedes it, since each span with a
        // picture stands for one placeholder.
        if (spans.Count == 0 || spans[^1] with { Start = span.Start } != span || sprite is not null)
            spans.Add(span);
    }

    /// <summary>
    /// Returns false for what should appear as text. The name ends at the first space or equals
    /// sign; the rest is the value. Sizes replace each other rather than multiply: 200% inside 150%
    /// gives 2, not 3. Surplus closing tags do nothing, as the counters stop at 0 and the stacks
    /// tolerate being empty.
    /// </summary>
    bool TryApplyTag(ReadOnlySpan<char> tag)
    {
        var end = tag.IndexOfAny(' ', '=');
        var name = end < 0 ? tag : tag[..end];
        var value = end < 0 ? default : tag[(end + 1)..].Trim();
        // A tag with an invalid value repeats the current one, so that its closing tag has something to remove.
        if (name.Equals("color", StringComparison.OrdinalIgnoreCase))
            colors.Push(TryParseColor(value, out var color) ? color : colors.Count > 0 ? colors.Peek() : null);
        else if (name.Equals("/color", StringComparison.OrdinalIgnoreCase))
            colors.TryPop(out _);
        else if (name.Equals("size", StringComparison.OrdinalIgnoreCase))
            scales.Push(ParsePercent(value) ?? (scales.Count > 0 ? scales.Peek() : 1));
        else if (name.Equals("/size", StringComparison.OrdinalIgnoreCase))
            scales.TryPop(out _);
        else if (name.Equals("b", StringComparison.OrdinalIgnoreCase))
            bold++;
        else if (name.Equals("/b", StringComparison.OrdinalIgnoreCase))
            bold = Math.Max(0, bold - 1);
        else if (name.Equals("i", StringComparison.OrdinalIgnoreCase))
            italic++;
        else if (name.Equals("/i", StringComparison.OrdinalIgnoreCase))
            italic = Math.Max(0, italic - 1);
        else if (name.Equals("u", StringComparison.OrdinalIgnoreCase))
            underline++;
        else if (name.Equals("/u", StringComparison.OrdinalIgnoreCase))
            underline = Math.Max(0, underline - 1);
        else if (name.Equals("br", StringComparison.OrdinalIgnoreCase) || name is "br/")
            Append("\n");
        else if (name is Markup.LessThanTag)
            Append("<");
        else if (name.Equals("sprite", StringComparison.OrdinalIgnoreCase))
            return TryAddSprite(value);
        else
            return false;
        return true;
    }

    /// <summary>
    /// Expects a value such as name="coin", with optional quotes. Anything else leaves the state
    /// untouched, and the tag is shown as text.
    /// </summary>
    bool TryAddSprite(ReadOnlySpan<char> value)
    {
        if (!value.StartsWith("name", StringComparison.OrdinalIgnoreCase))
            return false;
        value = value[4..].TrimStart();
        if (!value.StartsWith("="))
            return false;
        var name = value[1..].Trim(" \"'").ToString();
        if (name.Length == 0)
            return false;
        // The span must come before the placeholder, because it takes its start from the current
        // length.
        AddSpan(name);
        text.Append(SpriteCharacter);
        return true;
    }

    /// <summary>
    /// The percent sign is required: "150%" gives 1.5, while "150", "0%" and "1001%" give null.
    /// </summary>
    static float? ParsePercent(ReadOnlySpan<char> value) =>
        value.EndsWith("%") && float.TryParse(value[..^1], CultureInfo.InvariantCulture, out var percent)
            && percent is > 0 and <= 1000
            ? percent / 100
            : null;

    static bool TryParseColor(ReadOnlySpan<char> value, out SKColor color)
    {
        value = value.Trim(" \"'");
        if (colorNames.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(value, out color))
            return true;
        // The digits are read as one number, so leading zeros are lost. The length of the value
        // tells the formats apart instead.
        if (!value.StartsWith("#") || !uint.TryParse(value[1..], NumberStyles.AllowHexSpecifier, null, out var digits))
            return false;
        switch (value.Length - 1)
        {
            case 3:
                color = new SKColor(ExpandHexDigit(digits >> 8), ExpandHexDigit(digits >> 4), ExpandHexDigit(digits));
                return true;
            case 4:
                color = new SKColor(
                    ExpandHexDigit(digits >> 12), ExpandHexDigit(digits >> 8), ExpandHexDigit(digits >> 4), ExpandHexDigit(digits));
                return true;
            case 6:
                // Six digits carry no alpha, so the colour is made opaque.
                color = new SKColor(digits | 0xFF000000);
                return true;
            case 8:
                // Alpha comes last in the tag but first in SKColor: 11223344 becomes 44112233.
                color = new SKColor((digits >> 8) | (digits << 24));
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// Doubles the lowest hex digit, as 17 is 0x11: A becomes AA, or 170. The mask drops the higher
    /// digits that the callers' shifts leave.
    /// </summary>
    static byte ExpandHexDigit(uint digit) => (byte)((digit & 15) * 17);
}
