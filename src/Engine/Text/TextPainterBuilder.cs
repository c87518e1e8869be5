/*
 * Turns shaped clusters, measured in multiples of the font size, into clusters, glyphs and points
 * placed for one final size. AddLine appends a line; AddEllipsis must follow the line that it
 * ends, because it copies index and colour from the last cluster added. Build then copies the
 * lists into a TextPainter. Glyphs and points grow together through Add, which keeps their indexes
 * equal.
 */
namespace Engine;

/// <summary>Collects the placed glyphs of a layout, line by line.</summary>
sealed class TextPainterBuilder(ShapedText shaped, TextStyle style, float size)
{
    const int EllipsisCodepoint = 0x2026;

    readonly List<PlacedCluster> clusters = [];
    readonly List<ushort> glyphs = [];
    readonly List<SKPoint> points = [];

    /// <summary>In multiples of the font size.</summary>
    public static float EllipsisWidth(ShapedText shaped) => shaped.MainFace.Advance(shaped.MainFace.Glyph(EllipsisCodepoint));

    /// <summary>
    /// The index into clusterLefts is that of the cluster in the whole text, not in the line.
    /// </summary>
    public void AddLine(LineBreaker.Line range, TextLine line, float[] clusterLefts)
    {
        for (var i = range.Start; i < range.End; i++)
        {
            ref readonly var cluster = ref shaped.Clusters[i];
            var span = shaped.Spans[cluster.Span];
            var width = cluster.Advance * size;
            var underlined = style.Underline || span.Underline;
            // Underlined spaces are kept, so that the line runs on between words.
            if (cluster.Kind == TextClusterKind.LineBreak || cluster.Kind == TextClusterKind.Space && !underlined)
                continue;
            var placed = new PlacedCluster
            {
                Index = cluster.Start,
                Color = span.Color,
                Size = size * span.Scale,
                Underline = underlined ? GetUnderline(clusterLefts[i], width, line.Baseline, size * span.Scale) : default,
                FirstGlyph = glyphs.Count,
            };
            if (cluster.Kind == TextClusterKind.Sprite)
            {
                var height = TextSprite.Height * placed.Size;
                // Centres the icon on the capital letters. At size 20 and a cap height of 0.7, the
                // middle lies 7 above the baseline, and the box of height 27 reaches from 20.5
                // above to 6.5 below it.
                var middle = line.Baseline - shaped.MainFace.CapHeight * placed.Size / 2;
                placed.Sprite = TextSprite.Find(span.Sprite!);
                placed.Box = SKRect.Create(clusterLefts[i], middle - height / 2, width, height);
            }
            else if (cluster.IsMissing)
            {
                var margin = placed.Size * .08f;
                placed.Box = new(clusterLefts[i] + margin, line.Baseline - shaped.MainFace.CapHeight * placed.Size, clusterLefts[i] + width - margin, line.Baseline);
            }
            else
            {
                // Setting the face marks the cluster as having glyphs; TextPainter skips clusters
                // without one when it builds blobs.
                placed.Face = shaped.Faces[cluster.Face];
                placed.Italic = shaped.IsItalic(cluster.Span);
                placed.GlyphCount = cluster.GlyphCount;
                for (var g = cluster.FirstGlyph; g < cluster.FirstGlyph + cluster.GlyphCount; g++)
                    Add(shaped.Glyphs[g], new Vector2(clusterLefts[i], line.Baseline) + shaped.Offsets[g] * size);
            }
            clusters.Add(placed);
        }
    }

    /// <summary>Adds the ellipsis where reading ends. The width of the line already includes it.</summary>
    public void AddEllipsis(TextLine line, byte paragraphLevel)
    {
        // Without clusters, the default gives index 0 and a null colour, which means the colour of
        // the text.
        var last = clusters.Count > 0 ? clusters[^1] : default;
        clusters.Add(new PlacedCluster
        {
            Index = last.Index,
            Color = last.Color,
            Size = size,
            Face = shaped.MainFace,
            Italic = style.Italic,
            FirstGlyph = glyphs.Count,
            GlyphCount = 1,
        });
        var width = EllipsisWidth(shaped) * size;
        // Level 0 puts it at the right end, other levels at the left: with Left 10, Width 100 and
        // an ellipsis 8 wide, x is 102 or 10.
        var x = paragraphLevel == 0 ? line.Left + line.Width - width : line.Left;
        Add(shaped.MainFace.Glyph(EllipsisCodepoint), new Vector2(x, line.Baseline));
    }

    /// <summary>
    /// The outline shrinks with the text: width 4 at style size 32 becomes 2 at size 16.
    /// </summary>
    public TextPainter Build() =>
        new([.. clusters], [.. glyphs], [.. points], style.Outline, style.Outline.Width * size / style.Size);

    static SKRect GetUnderline(float left, float width, float baseline, float size) =>
        SKRect.Create(left, baseline + size * 0.1f, width, size * 0.07f);

    void Add(ushort glyph, Vector2 position)
    {
        glyphs.Add(glyph);
        points.Add(new SKPoint(position.X, position.Y));
    }
}
