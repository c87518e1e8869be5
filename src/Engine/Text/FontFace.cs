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

        using var font = CreateFont(1000, italic: false);
        var metrics = font.Metrics;
        Ascent = -metrics.Ascent / 1000;
        Descent = metrics.Descent / 1000;
        CapHeight = metrics.CapHeight > 0 ? metrics.CapHeight / 1000 : Ascent * 0.67f;
    }

    public SKTypeface Typeface { get; }

    public float Ascent { get; }

    public float Descent { get; }

    public float CapHeight { get; }

    public bool Contains(int codepoint) => shaper.TryGetNominalGlyph(codepoint, out _);

    /// <summary>0, the empty box, if the font lacks the character.</summary>
    public ushort Glyph(int codepoint) => shaper.TryGetNominalGlyph(codepoint, out var glyph) ? (ushort)glyph : (ushort)0;

    public float Advance(ushort glyph) => shaper.GetHorizontalGlyphAdvance(glyph) * sizePerUnit;

    /// <summary>Converts characters to glyphs. Returns the factor from their units to the font size.</summary>
    public float Shape(HarfBuzzSharp.Buffer buffer)
    {
        shaper.Shape(buffer);
        return sizePerUnit;
    }

    /// <summary>Slants the letters if the font has no italics.</summary>
    public SKFont CreateFont(float size, bool italic) =>
        new(Typeface, size, 1, italic && !Typeface.IsItalic ? -0.2f : 0)
        {
            Subpixel = true,
            LinearMetrics = true,
            Hinting = SKFontHinting.None,
            Edging = SKFontEdging.Antialias,
        };
}
