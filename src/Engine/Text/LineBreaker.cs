namespace Engine;

/// <summary>Breaks a shaped text into lines.</summary>
static class LineBreaker
{
    const float Tolerance = 0.001f;

    /// <summary>A last line shorter than this fraction of the longest one is avoided.</summary>
    const float MinLastLineFraction = .5f;

    /// <summary>Steps of the binary search for the smallest width of a paragraph.</summary>
    const int NarrowingSteps = 12;

    /// <summary>The clusters from Start up to End, without End. Width excludes the spaces at the end.</summary>
    public readonly record struct Line(int Start, int End, float Width);

    /// <param name="width">Width of a line in multiples of the font size.</param>
    /// <param name="avoidShortLastLine">Whether to make paragraphs narrower that would end with a very short line.</param>
    /// <returns>Whether every word fits.</returns>
    public static bool BreakLines(ShapedText text, float width, bool wrap, bool avoidShortLastLine, List<Line> lines)
    {
        lines.Clear();
        var clusters = text.Clusters;
        var (fits, start) = (true, 0);
        for (var i = 0; i < clusters.Length; i++)
        {
            if (clusters[i].Kind != TextClusterKind.LineBreak)
                continue;
            fits &= BreakParagraph(clusters, start, i + 1, width, wrap, avoidShortLastLine, lines);
            start = i + 1;
        }
        return BreakParagraph(clusters, start, clusters.Length, width, wrap, avoidShortLastLine, lines) && fits;
    }

    /// <summary>
    /// If the last line would be very short or a single word, makes the paragraph as narrow as possible without more lines.
    /// </summary>
    static bool BreakParagraph(
        ReadOnlySpan<TextCluster> clusters, int start, int end, float width, bool wrap, bool avoidShortLastLine, List<Line> lines)
    {
        var first = lines.Count;
        var fits = FillLines(clusters, start, end, width, wrap, lines);
        var count = lines.Count - first;
        if (!avoidShortLastLine || !fits || count < 2)
            return fits;
        var longest = lines.Skip(first).Max(line => line.Width);
        if (!IsSingleWord(clusters, lines[^1]) && !IsTooShort(clusters, lines[^1], longest))
            return fits;
        var (tooNarrow, wideEnough) = (0f, width);
        for (var i = 0; i <= NarrowingSteps; i++)
        {
            // The last round only breaks the lines again, at the width that was found.
            var candidate = i < NarrowingSteps ? (tooNarrow + wideEnough) / 2 : wideEnough;
            lines.RemoveRange(first, lines.Count - first);
            if (FillLines(clusters, start, end, candidate, wrap, lines) && lines.Count - first == count)
                wideEnough = candidate;
            else
                tooNarrow = candidate;
        }
        return true;
    }

    /// <summary>Puts as many words on each line as fit.</summary>
    static bool FillLines(ReadOnlySpan<TextCluster> clusters, int start, int end, float width, bool wrap, List<Line> lines)
    {
        var fits = true;
        var (pen, visibleWidth) = (0f, 0f);
        var (lastBreak, widthAtBreak) = (start, 0f);
        for (var i = start; i < end; i++)
        {
            ref readonly var cluster = ref clusters[i];
            var isBlank = cluster.Kind is TextClusterKind.Space or TextClusterKind.LineBreak;
            if (!isBlank && pen + cluster.Advance > width + Tolerance)
            {
                if (wrap && lastBreak > start)
                {
                    lines.Add(new Line(start, lastBreak, widthAtBreak));
                    (start, i) = (lastBreak, lastBreak - 1);
                    (pen, visibleWidth) = (0, 0);
                    continue;
                }
                fits = false;
                if (wrap && i > start)
                {
                    lines.Add(new Line(start, i, visibleWidth));
                    start = i;
                    (pen, visibleWidth) = (0, 0);
                }
            }
            pen += cluster.Advance;
            if (!isBlank)
                visibleWidth = pen;
            if (cluster.MayBreakAfter)
                (lastBreak, widthAtBreak) = (i + 1, visibleWidth);
        }
        lines.Add(new Line(start, end, visibleWidth));
        return fits;
    }

    /// <summary>False for scripts such as Chinese, where a narrower paragraph would break lines within words.</summary>
    static bool IsTooShort(ReadOnlySpan<TextCluster> clusters, Line line, float longest)
    {
        for (var i = line.Start; i < line.End - 1; i++)
            if (clusters[i].MayBreakAfter && clusters[i].Kind != TextClusterKind.Space)
                return false;
        return line.Width < MinLastLineFraction * longest;
    }

    static bool IsSingleWord(ReadOnlySpan<TextCluster> clusters, Line line)
    {
        for (var i = line.Start; i < line.End - 1; i++)
            if (clusters[i].MayBreakAfter)
                return false;
        return line.Width > 0;
    }
}
