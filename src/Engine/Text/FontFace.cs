using HarfBuzzSharp;
using SkiaSharp.HarfBuzz;

namespace Engine;

/// <summary>A font that HarfBuzz shapes and Skia draws. All metrics are relative to the font size.</summary>
sealed class FontFace
{
    readonly Font shaper;
    readonly float sizePerUnit;

    public FontFace(SKTypeface typeface)
    {
        Typeface = typeface;
        using var stream = typeface.OpenStream(out var index);
        using var blob = stream.ToHarfBuzzBlob();
        using var face = new Face(blob, index) { Index = index, UnitsPerEm = typeface.UnitsPerEm };
        shaper = new Font(face);
        shaper.SetScale(typeface.UnitsPerEm, typeface.UnitsPerEm);
        shaper.SetFunctionsOpenType();
        sizePerUnit = 1f / typeface.UnitsPerEm;

        const float Size = 1000;
        using var font = CreateFont(Size, italic: false);
        var metrics = font.Metrics;
        Ascent = -metrics.Ascent / Size;
        Descent = metrics.Descent / Size;
        // Some fonts don't say how high their capitals are.
        CapHeight = metrics.CapHeight > 0 ? metrics.CapHeight / Size : Ascent * 0.67f;
    }

    public SKTypeface Typeface { get; }

    public float Ascent { get; }

    public float Descent { get; }

    public float CapHeight { get; }

    public bool Contains(int codepoint) => shaper.TryGetNominalGlyph(codepoint, out _);

    /// <summary>0, the empty box, if the font lacks the character.</summary>
    public ushort Glyph(int codepoint) => shaper.TryGetNominalGlyph(codepoint, out var glyph) ? (ushort)glyph : (ushort)0;

    public float Advance(ushort glyph) => shaper.GetHorizontalGlyphAdvance(glyph) * sizePerUnit;

    /// <summary>
    /// Converts the characters in the buffer to glyphs. Multiply their positions by the returned factor and by the font size.
    /// </summary>
    public float Shape(HarfBuzzSharp.Buffer buffer)
    {
        shaper.Shape(buffer);
        return sizePerUnit;
    }

    /// <summary>Slants the letters if the font has no italics.</summary>
    public SKFont CreateFont(float size, bool italic) =>
        new(Typeface, size, scaleX: 1, skewX: italic && !Typeface.IsItalic ? -0.2f : 0)
        {
            Subpixel = true,
            LinearMetrics = true,
            Hinting = SKFontHinting.None,
            Edging = SKFontEdging.Antialias,
        };
}
