/*
 * Measures and paints a text letter by letter, without shaping, kerning or line breaks. Each style
 * has a cached instance, which builds a glyph blob and an advance for a character when it first
 * meets it and reuses them afterwards. Painting finds the left edge and the baseline from the
 * style's alignment, then walks over the letters once for a visible outline and once for the fill.
 */
using System.Globalization;

namespace Engine;

/// <summary>
/// Draws short texts that change all the time, such as damage, counters and countdowns. Letters are cached one by one, so that a new text
/// costs nothing. Tags, line breaks, emoji and scripts with joined letters aren't supported.
/// </summary>
public sealed class QuickText
{
    static readonly BoundedCache<TextStyle, QuickText> cache = new(100);

    readonly TextStyle style;
    readonly FontFace face;
    readonly Letter?[] asciiLetters = new Letter?[128];
    readonly Dictionary<char, Letter> otherLetters = [];

    QuickText(TextStyle style)
    {
        this.style = style;
        face = Fonts.Find(style.Family, ShapedText.WeightOf(style), style.Italic);
    }

    public static QuickText Get(TextStyle style) => cache.Get(style, static key => new QuickText(key));

    /// <summary>
    /// Adds up the same advances that painting moves by, so centred and right-aligned text ends
    /// where it should.
    /// </summary>
    public float Measure(ReadOnlySpan<char> text)
    {
        var width = 0f;
        foreach (var character in text)
            width += Find(character).Advance;
        return width;
    }

    /// <summary>Paints into a box, with the alignment of the style.</summary>
    public void Paint(SKCanvas canvas, ReadOnlySpan<char> text, SKRect box, SKColor? color = null, float alpha = 1)
    {
        var left = style.Horizontal switch
        {
            HorizontalAlignment.Center => box.MidX - Measure(text) / 2,
            HorizontalAlignment.Right => box.Right - Measure(text),
            _ => box.Left,
        };
        // Glyphs are drawn from the baseline, with y growing downwards. Middle centres the
        // capitals and ignores descenders: with a cap height of 0.7 and size 20, the baseline lies
        // 7 below the middle of the box.
        var baseline = style.Vertical switch
        {
            VerticalAlignment.Top => box.Top + face.Ascent * style.Size,
            VerticalAlignment.Middle => box.MidY + face.CapHeight * style.Size / 2,
            _ => box.Bottom - face.Descent * style.Size,
        };
        var outline = style.Outline;
        var textColor = color ?? style.Color;
        // The colour's own alpha moves into the factor, so that the outline fades with it. The
        // fill below is therefore made opaque first, or its alpha would count twice.
        alpha *= textColor.Alpha / 255f;
        // The whole outline goes first, so that no letter's outline covers the fill of its
        // neighbour.
        if (outline.IsVisible)
            Paint(canvas, text, left, baseline, TextPaints.Pen(outline.Width), TextPaints.GetOutlineColor(outline, alpha));
        Paint(canvas, text, left, baseline, TextPaints.Fill, textColor.WithAlpha(255).MultiplyAlpha(alpha));
    }

    public void Paint(SKCanvas canvas, long number, SKRect box, SKColor? color = null, float alpha = 1)
    {
        // Fits the longest value, long.MinValue, with 19 digits and a minus sign.
        Span<char> digits = stackalloc char[20];
        number.TryFormat(digits, out var length, default, CultureInfo.InvariantCulture);
        Paint(canvas, digits[..length], box, color, alpha);
    }

    void Paint(SKCanvas canvas, ReadOnlySpan<char> text, float x, float y, SKPaint paint, SKColor color)
    {
        if (color.Alpha == 0)
            return;
        paint.Color = color;
        foreach (var character in text)
        {
            var letter = Find(character);
            if (letter.Blob is not null)
                canvas.DrawText(letter.Blob, x, y, paint);
            // A letter without a blob still takes up its width.
            x += letter.Advance;
        }
    }

    Letter Find(char character)
    {
        if (character < asciiLetters.Length)
            return asciiLetters[character] ??= Create(character);
        if (!otherLetters.TryGetValue(character, out var letter))
            otherLetters[character] = letter = Create(character);
        return letter;
    }

    Letter Create(char character)
    {
        var letterFace = face.Contains(character) ? face : Fonts.FindFallback(character, ShapedText.WeightOf(style), face);
        var glyph = letterFace.Glyph(character);
        using var font = letterFace.CreateFont(style.Size, style.Italic);
        using var builder = new SKTextBlobBuilder();
        builder.AddRun([glyph], font, SKPoint.Empty);
        return new Letter(builder.Build(), letterFace.Advance(glyph) * style.Size);
    }

    sealed record Letter(SKTextBlob? Blob, float Advance);
}
