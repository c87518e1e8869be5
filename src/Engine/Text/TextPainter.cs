/*
 * Builds text blobs and bars once, in the constructor, and afterwards only replays them on a
 * canvas. The Paint overload with an alpha uses one layer per colour. The overload with a callback
 * asks for a colour per character, so it needs one layer per cluster, which its first call creates
 * and keeps. Both draw outlines, then fills, then sprites. The paints are shared, so Layer.Draw
 * sets the colour before it draws.
 */
namespace Engine;

/// <summary>
/// Draws a laid-out text. All outlines are drawn before the first letter is filled, so that no outline covers a neighbouring letter.
/// Painting allocates nothing.
/// </summary>
sealed class TextPainter
{
    /// <summary>
    /// FirstGlyph and GlyphCount of a cluster select a range in both glyphs and points, so the two
    /// arrays must stay parallel: glyphs[i] is drawn at points[i].
    /// </summary>
    readonly PlacedCluster[] clusters;
    readonly ushort[] glyphs;
    readonly SKPoint[] points;
    readonly TextOutline outline;
    readonly float outlineWidth;
    readonly Layer[] layers;
    readonly PlacedCluster[] sprites;
    Layer[]? characterLayers;

    public TextPainter(
        PlacedCluster[] clusters, ushort[] glyphs, SKPoint[] points, TextOutline outline, float outlineWidth)
    {
        this.clusters = clusters;
        this.glyphs = glyphs;
        this.points = points;
        this.outline = outline;
        this.outlineWidth = outlineWidth;
        // Most texts have one colour and need no groups.
        var hasOneColor = Array.TrueForAll(clusters, cluster => cluster.Color == clusters[0].Color);
        // The empty case must come first, because CreateLayer reads parts[0]. GroupBy keeps the
        // text order within each colour.
        layers = clusters.Length == 0 ? []
            : hasOneColor ? [CreateLayer(clusters)]
            : [.. clusters.GroupBy(cluster => cluster.Color).Select(group => CreateLayer([.. group]))];
        sprites = Array.FindAll(clusters, cluster => cluster.Sprite is not null);
    }

    public void Paint(SKCanvas canvas, SKColor color, float alpha)
    {
        if (outline.IsVisible)
        {
            // The width is set on each call, because other texts on the same thread use the same
            // pen.
            var pen = TextPaints.Pen(outlineWidth);
            // GetOutlineColor squares the product: a layer opacity of 0.5 and an alpha of 0.5 give
            // 0.25, so the outline keeps 0.0625 of its own alpha.
            foreach (var layer in layers)
                layer.Draw(canvas, pen, TextPaints.GetOutlineColor(outline, layer.Opacity(color) * alpha));
        }
        foreach (var layer in layers)
            layer.Draw(canvas, TextPaints.Fill, (layer.Color ?? color).MultiplyAlpha(alpha));
        // A sprite takes over only the alpha of its colour, not the hue.
        foreach (var sprite in sprites)
            sprite.Sprite!.Paint(canvas, sprite.Box, (sprite.Color ?? color).Alpha / 255f * alpha);
    }

    public void Paint(SKCanvas canvas, CharacterColor colors, SKColor color)
    {
        characterLayers ??= [.. clusters.Select(cluster => CreateLayer([cluster]))];
        if (outline.IsVisible)
        {
            var pen = TextPaints.Pen(outlineWidth);
            foreach (var character in characterLayers)
            {
                // The callback runs here and again for the fill, so it should return the same
                // colour both times. Only its alpha matters for the outline.
                var alpha = colors(character.Index, character.Color ?? color).Alpha / 255f;
                character.Draw(canvas, pen, TextPaints.GetOutlineColor(outline, alpha));
            }
        }
        foreach (var character in characterLayers)
            character.Draw(canvas, TextPaints.Fill, colors(character.Index, character.Color ?? color));
        foreach (var sprite in sprites)
            sprite.Sprite!.Paint(canvas, sprite.Box, colors(sprite.Index, sprite.Color ?? color).Alpha / 255f);
    }

    /// <param name="parts">Clusters of the same colour.</param>
    Layer CreateLayer(PlacedCluster[] parts) => new(parts[0].Index, parts[0].Color, CreateBlob(parts), GetBars(parts));

    /// <summary>The underlines, and the sides of the boxes in place of missing characters.</summary>
    static SKRect[] GetBars(PlacedCluster[] parts)
    {
        // A cluster with neither face nor sprite has no glyph to draw, so its box is outlined with
        // bars instead.
        var missing = Array.FindAll(parts, part => part.Face is null && part.Sprite is null);
        return missing.Length == 0 ? JoinUnderlines(parts) : [.. JoinUnderlines(parts), .. missing.SelectMany(part => GetSides(part.Box, part.Size * .06f))];
    }

    static SKRect[] GetSides(SKRect box, float thickness) =>
    [
        box with { Right = box.Left + thickness },
        box with { Left = box.Right - thickness },
        box with { Bottom = box.Top + thickness },
        box with { Top = box.Bottom - thickness },
    ];

    static SKRect[] JoinUnderlines(PlacedCluster[] clusters)
    {
        var lines = Array.FindAll(clusters, cluster => cluster.Underline.Width > 0);
        if (lines.Length == 0)
            return [];
        var joined = new List<SKRect>();
        // Clusters come in text order, which need not run from left to right. Sorting makes the
        // pieces of one line neighbours, so comparing with the last joined bar is enough.
        foreach (var line in lines.Select(cluster => cluster.Underline).OrderBy(line => line.Top).ThenBy(line => line.Left))
        {
            // Pieces from 0 to 10 and from 10.2 to 20 become one bar from 0 to 20. Tops must match
            // exactly, so letters of different sizes keep separate bars.
            if (joined.Count > 0 && joined[^1].Top == line.Top && line.Left - joined[^1].Right < 0.5f)
                joined[^1] = SKRect.Union(joined[^1], line);
            else
                joined.Add(line);
        }
        return [.. joined];
    }

    /// <summary>
    /// Returns null if no cluster has glyphs, for example in a layer of sprites, and Layer.Draw
    /// allows for that.
    /// </summary>
    SKTextBlob? CreateBlob(PlacedCluster[] parts)
    {
        using var builder = new SKTextBlobBuilder();
        var runGlyphs = new List<ushort>();
        var runPoints = new List<SKPoint>();
        for (var i = 0; i < parts.Length; i++)
        {
            ref readonly var cluster = ref parts[i];
            // No glyphs are pending here: a null face differs from the face before it, so the
            // previous cluster has already closed its run.
            if (cluster.Face is null)
                continue;
            runGlyphs.AddRange(glyphs.AsSpan(cluster.FirstGlyph, cluster.GlyphCount));
            runPoints.AddRange(points.AsSpan(cluster.FirstGlyph, cluster.GlyphCount));
            // Neighbours with the same font are one run.
            if (i + 1 < parts.Length && parts[i + 1].Face == cluster.Face && parts[i + 1].Size == cluster.Size
                && parts[i + 1].Italic == cluster.Italic)
                continue;
            // Reached at the last cluster of a run, whose font holds for the whole run. Faces A,
            // A, B give two runs, the first with the glyphs of both A clusters.
            using var font = cluster.Face.CreateFont(cluster.Size, cluster.Italic);
            builder.AddPositionedRun([.. runGlyphs], font, [.. runPoints]);
            runGlyphs.Clear();
            runPoints.Clear();
        }
        return builder.Build();
    }

    /// <summary>Characters that are painted in the same colour.</summary>
    /// <param name="Index">Position of the first character in the text.</param>
    /// <param name="Color">Null for the colour of the text.</param>
    readonly record struct Layer(int Index, SKColor? Color, SKTextBlob? Blob, SKRect[] Bars)
    {
        public float Opacity(SKColor textColor) => (Color ?? textColor).Alpha / 255f;

        public void Draw(SKCanvas canvas, SKPaint paint, SKColor color)
        {
            if (color.Alpha == 0)
                return;
            paint.Color = color;
            // The points already contain the position within the text box, so the blob is drawn at
            // the origin.
            if (Blob is not null)
                canvas.DrawText(Blob, 0, 0, paint);
            foreach (var bar in Bars)
                canvas.DrawRect(bar, paint);
        }
    }
}
