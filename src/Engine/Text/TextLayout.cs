namespace Engine;

/// <summary>
/// A text laid out in a box, whose origin is its upper left corner, y down. Immutable; equal texts share one. Indices refer to
/// <see cref="Text"/>, which has no tags.
/// </summary>
public sealed class TextLayout
{
    static readonly BoundedCache<(string Text, TextStyle Style, float Width, float Height), TextLayout> cache = new(600);

    readonly ShapedText shaped;
    readonly TextStyle style;
    readonly float boxWidth;
    readonly float boxHeight;
    readonly LineBreaker.Line[] lineRanges;
    PlacedGlyphs? placed;

    TextLayout(string text, TextStyle style, float width, float height)
    {
        this.style = style;
        shaped = ShapedText.Get(text, style);
        var ranges = new List<LineBreaker.Line>();
        FontSize = FitFontSize(width, height, ranges);
        IsTruncated = Truncate(ranges, width, height);
        lineRanges = [.. ranges];

        Size = new Vector2(lineRanges.Max(line => line.Width) * FontSize, Height(lineRanges.Length, FontSize));
        boxWidth = float.IsFinite(width) && width > 0 ? width : Size.X;
        boxHeight = float.IsFinite(height) && height > 0 ? height : Size.Y;
    }

    /// <summary>The shown text without tags. A picture counts as one character.</summary>
    public string Text => shaped.Text;

    /// <summary>Width of the longest line and height of all lines. Outlines reach beyond it.</summary>
    public Vector2 Size { get; }

    /// <summary>The font size after fitting the text into the box.</summary>
    public float FontSize { get; }

    public IReadOnlyList<TextLine> Lines => Placed.Lines;

    /// <summary>Whether an ellipsis replaces the end.</summary>
    public bool IsTruncated { get; }

    /// <param name="width">Of the box. Infinite or 0 for the width of the text.</param>
    /// <param name="height">Of the box. Infinite or 0 for the height of the text.</param>
    public static TextLayout Get(
        string text, TextStyle style, float width = float.PositiveInfinity, float height = float.PositiveInfinity) =>
        cache.Get((text, style, width, height), static key => new TextLayout(key.Text, key.Style, key.Width, key.Height));

    /// <param name="color">Replaces the colour of the style, but not those of tags.</param>
    public void Paint(SKCanvas canvas, SKColor? color = null, float alpha = 1) =>
        Placed.Painter.Paint(canvas, color ?? style.Color, alpha);

    /// <summary>Paints each character in its own colour. For texts that appear bit by bit, because no character moves.</summary>
    public void Paint(SKCanvas canvas, CharacterColor colors, SKColor? color = null) =>
        Placed.Painter.Paint(canvas, colors, color ?? style.Color);

    /// <summary>The position of a caret before the character at <paramref name="index"/>.</summary>
    public SKRect Caret(int index)
    {
        index = Math.Clamp(index, 0, Text.Length);
        var line = LineAt(index);
        var x = CaretX(line, index);
        return new SKRect(x, Lines[line].Top, x, Lines[line].Top + Lines[line].Height);
    }

    public int LineAt(int index)
    {
        var line = 0;
        while (line + 1 < Lines.Count && Lines[line + 1].Start <= index)
            line++;
        return line;
    }

    /// <summary>The last caret position that belongs to this line and not to the next.</summary>
    public int LineEnd(int line)
    {
        if (line + 1 == Lines.Count)
            return Text.Length;
        var last = lineRanges[line].End - 1;
        return last < lineRanges[line].Start ? Lines[line].Start : shaped.Clusters[last].Start;
    }

    /// <summary>Whether the text at this index is read from right to left.</summary>
    public bool IsRightToLeftAt(int index)
    {
        foreach (ref readonly var cluster in shaped.Clusters)
        {
            if (index < cluster.End)
                return cluster.Level % 2 == 1;
        }
        return shaped.Clusters.Length > 0 && shaped.Clusters[^1].Level % 2 == 1;
    }

    /// <summary>The index of the caret position that is nearest to the point.</summary>
    public int HitTest(Vector2 point)
    {
        var line = 0;
        while (line + 1 < Lines.Count && point.Y >= Lines[line + 1].Top)
            line++;
        return HitTest(line, point.X);
    }

    public int HitTest(int line, float x)
    {
        var best = Lines[line].Start;
        var bestDistance = float.PositiveInfinity;
        var last = LineEnd(line);
        for (var index = Lines[line].Start; index <= last; index = NextElement(index))
        {
            var distance = Math.Abs(CaretX(line, index) - x);
            if (distance < bestDistance)
                (best, bestDistance) = (index, distance);
            if (index == Text.Length)
                break;
        }
        return best;
    }

    /// <summary>Adds the areas behind the characters from <paramref name="start"/> to <paramref name="end"/>.</summary>
    public void AddSelectionAreas(int start, int end, ICollection<SKRect> areas)
    {
        for (var i = 0; i < lineRanges.Length; i++)
        {
            var line = Lines[i];
            SKRect? area = null;
            for (var c = lineRanges[i].Start; c < lineRanges[i].End; c++)
            {
                ref readonly var cluster = ref shaped.Clusters[c];
                var from = Math.Max(start, cluster.Start);
                var to = Math.Min(end, cluster.End);
                if (from >= to)
                    continue;
                var (fromX, toX) = (EdgeX(c, from), EdgeX(c, to));
                var part = new SKRect(Math.Min(fromX, toX), line.Top, Math.Max(fromX, toX), line.Top + line.Height);
                if (area is { } adjacent && part.Left <= adjacent.Right + 0.5f && part.Right >= adjacent.Left - 0.5f)
                {
                    area = SKRect.Union(adjacent, part);
                    continue;
                }
                if (area is { } finished)
                    areas.Add(finished);
                area = part;
            }
            if (area is { } final)
                areas.Add(final);
        }
    }

    internal static void ClearCache() => cache.Clear();

    /// <summary>Glyphs are only placed when needed, because many texts are only measured.</summary>
    PlacedGlyphs Placed => placed ??= Place();

    PlacedGlyphs Place()
    {
        var (placedLines, clusterLefts) = (new TextLine[lineRanges.Length], new float[shaped.Clusters.Length]);
        var builder = new TextPainterBuilder(shaped, style, FontSize);
        var (baseline, lineHeight) = (GetFirstBaseline(), LineHeight(FontSize));
        for (var i = 0; i < lineRanges.Length; i++)
        {
            placedLines[i] = Place(lineRanges[i], baseline + i * lineHeight * style.LineSpacing, clusterLefts);
            builder.AddLine(lineRanges[i], placedLines[i], clusterLefts);
        }
        if (IsTruncated)
            builder.AddEllipsis(placedLines[^1], shaped.ParagraphLevel(placedLines[^1].Start));
        return new(placedLines, clusterLefts, builder.Build());
    }

    float LineHeight(float size) => (shaped.MainFace.Ascent + shaped.MainFace.Descent) * size;

    float Height(int lineCount, float size) => LineHeight(size) * (1 + (lineCount - 1) * style.LineSpacing);

    /// <summary>Breaks the text into lines, with a smaller font if the style allows it and the box requires it.</summary>
    /// <param name="ranges">Receives the lines.</param>
    /// <returns>The font size.</returns>
    float FitFontSize(float width, float height, List<LineBreaker.Line> ranges)
    {
        width = width > 0 ? width : float.PositiveInfinity;
        height = height > 0 ? height : float.PositiveInfinity;
        var largest = style.Size;
        if (TryBreakLines(largest) || style.MinSize <= 0 || style.MinSize >= largest)
            return largest;
        var smallest = style.MinSize;
        while (largest - smallest > 0.25f)
        {
            var middle = (smallest + largest) / 2;
            if (TryBreakLines(middle))
                smallest = middle;
            else
                largest = middle;
        }
        // The last attempt may have broken the lines for another size.
        TryBreakLines(smallest);
        return smallest;

        bool TryBreakLines(float size) =>
            LineBreaker.BreakLines(shaped, width / size, style.Wrap, style.AvoidsShortLastLine, ranges)
            && Height(ranges.Count, size) <= height + 0.01f;
    }

    /// <summary>Replaces what doesn't fit with an ellipsis, if <see cref="TextStyle.Ellipsis"/> is set.</summary>
    /// <returns>Whether something is missing.</returns>
    bool Truncate(List<LineBreaker.Line> ranges, float width, float height)
    {
        if (!style.Ellipsis)
            return false;
        var availableWidth = width > 0 ? width / FontSize : float.PositiveInfinity;
        var visibleLines = ranges.Count;
        while (visibleLines > 1 && height > 0 && Height(visibleLines, FontSize) > height + 0.01f)
            visibleLines--;
        if (visibleLines == ranges.Count && ranges[^1].Width <= availableWidth + 0.001f)
            return false;
        // If the last line is hidden, the others needn't be shorter because of it.
        if (visibleLines < ranges.Count)
            LineBreaker.BreakLines(shaped, availableWidth, style.Wrap, avoidShortLastLine: false, ranges);
        ranges.RemoveRange(visibleLines, ranges.Count - visibleLines);
        var line = ranges[^1];
        var ellipsisWidth = TextPainterBuilder.EllipsisWidth(shaped);
        var end = line.End;
        var visibleWidth = line.Width;
        while (end > line.Start && (IsBlank(end - 1) || visibleWidth + ellipsisWidth > availableWidth))
        {
            end--;
            if (!IsBlank(end))
                visibleWidth = MeasureVisible(line.Start, end);
        }
        ranges[^1] = new LineBreaker.Line(line.Start, end, visibleWidth + ellipsisWidth);
        return true;

        bool IsBlank(int cluster) =>
            shaped.Clusters[cluster].Kind is TextClusterKind.Space or TextClusterKind.LineBreak;
    }

    /// <summary>The width of these clusters without the spaces at their end, at size 1.</summary>
    float MeasureVisible(int start, int end)
    {
        while (end > start && shaped.Clusters[end - 1].Kind == TextClusterKind.Space)
            end--;
        var width = 0f;
        for (var i = start; i < end; i++)
            width += shaped.Clusters[i].Advance;
        return width;
    }

    float GetFirstBaseline()
    {
        var ascent = shaped.MainFace.Ascent * FontSize;
        var otherLines = (lineRanges.Length - 1) * LineHeight(FontSize) * style.LineSpacing;
        return style.Vertical switch
        {
            VerticalAlignment.Top => ascent,
            VerticalAlignment.Middle => (boxHeight + shaped.MainFace.CapHeight * FontSize - otherLines) / 2,
            _ => boxHeight - otherLines - shaped.MainFace.Descent * FontSize,
        };
    }

    TextLine Place(LineBreaker.Line range, float baseline, float[] clusterLefts)
    {
        var clusters = shaped.Clusters;
        var start = range.Start < clusters.Length ? clusters[range.Start].Start : Text.Length;
        var end = range.End > range.Start ? clusters[range.End - 1].End : start;
        var level = shaped.ParagraphLevel(start);
        var width = range.Width * FontSize;
        var freeSpace = boxWidth - width;
        var left = style.Horizontal switch
        {
            HorizontalAlignment.Start => level == 0 ? 0 : freeSpace,
            HorizontalAlignment.Left => 0,
            HorizontalAlignment.Center => freeSpace / 2,
            _ => freeSpace,
        };
        PlaceClusters(range, left, level, clusterLefts);
        var top = baseline - shaped.MainFace.Ascent * FontSize;
        return new TextLine(start, end, left, top, width, LineHeight(FontSize), baseline);
    }

    void PlaceClusters(LineBreaker.Line range, float left, byte paragraphLevel, float[] clusterLefts)
    {
        var clusters = shaped.Clusters[range.Start..range.End];
        Span<int> order = clusters.Length <= 256 ? stackalloc int[clusters.Length] : new int[clusters.Length];
        Span<byte> levels = clusters.Length <= 256 ? stackalloc byte[clusters.Length] : new byte[clusters.Length];
        var isTrailing = true;
        for (var i = clusters.Length - 1; i >= 0; i--)
        {
            isTrailing &= clusters[i].Kind is TextClusterKind.Space or TextClusterKind.LineBreak;
            levels[i] = isTrailing ? paragraphLevel : clusters[i].Level;
            order[i] = i;
        }
        // Converts reading order to visual order: reverses every run of at least this level, from the highest level down.
        for (var level = 2; level >= 1; level--)
        {
            for (var i = 0; i < levels.Length; i++)
            {
                var end = i;
                while (end < levels.Length && levels[end] >= level)
                    end++;
                order[i..end].Reverse();
                i = end;
            }
        }
        var pen = left;
        // The trailing spaces of a right-to-left paragraph lie to the left of the line, outside of its width.
        if (paragraphLevel % 2 == 1)
        {
            for (var i = clusters.Length - 1; i >= 0 && clusters[i].Kind is TextClusterKind.Space or TextClusterKind.LineBreak; i--)
                pen -= clusters[i].Advance * FontSize;
        }
        foreach (var i in order)
        {
            clusterLefts[range.Start + i] = pen;
            pen += clusters[i].Advance * FontSize;
        }
    }

    float CaretX(int line, int index)
    {
        var range = lineRanges[line];
        for (var i = range.Start; i < range.End; i++)
        {
            if (index < shaped.Clusters[i].End)
                return EdgeX(i, index);
        }
        if (range.End == range.Start)
            return Lines[line].Left;
        return EdgeX(range.End - 1, shaped.Clusters[range.End - 1].End);
    }

    /// <summary>The edge before a character within a cluster. A ligature is divided evenly among its characters.</summary>
    float EdgeX(int clusterIndex, int index)
    {
        ref readonly var cluster = ref shaped.Clusters[clusterIndex];
        var fraction = Math.Clamp((float)(index - cluster.Start) / (cluster.End - cluster.Start), 0, 1);
        if (cluster.Level % 2 == 1)
            fraction = 1 - fraction;
        return Placed.ClusterLefts[clusterIndex] + fraction * cluster.Advance * FontSize;
    }

    int NextElement(int index) => index >= Text.Length
        ? index + 1
        : index + System.Globalization.StringInfo.GetNextTextElementLength(Text.AsSpan(index));

    /// <param name="ClusterLefts">Left edge of each cluster.</param>
    sealed record PlacedGlyphs(TextLine[] Lines, float[] ClusterLefts, TextPainter Painter);
}
