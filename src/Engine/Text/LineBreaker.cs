namespace Engine;

/// <summary>Breaks a shaped text into lines.</summary>
static class LineBreaker
{
    const float Tolerance = 0.001f;

    /// <summary>A last line shorter than this fraction of the longest one is avoided.</summary>
    const float Leftovers = .5f;

    /// <summary>Steps of the binary search for the smallest width of a paragraph.</summary>
    const int NarrowingSteps = 12;

    /// <summary>The clusters from Start up to End, without End. Width excludes the spaces at the end.</summary>
    public readonly record struct Line(int Start, int End, float Width);

    /// <param name="width">Width of a line in multiples of the font size.</param>
    /// <param name="even">Whether to avoid paragraphs with a very short last line.</param>
    /// <returns>Whether every word fits.</returns>
    public static bool BreakLines(ShapedText text, float width, bool wrap, bool even, List<Line> lines)
    {
        lines.Clear();
        var clusters = text.Clusters;
        var (fits, start) = (true, 0);
        for (var i = 0; i < clusters.Length; i++)
        {
            if (clusters[i].Kind != TextClusterKind.LineEnd)
                continue;
            fits &= CutParagraph(clusters, start, i + 1, width, wrap, even, lines);
            start = i + 1;
        }
        return CutParagraph(clusters, start, clusters.Length, width, wrap, even, lines) && fits;
    }

    /// <summary>If the last line would be very short, makes the paragraph as narrow as possible without more lines.</summary>
    static bool CutParagraph(ReadOnlySpan<TextCluster> clusters, int start, int end, float width, bool wrap, bool even, List<Line> lines)
    {
        var first = lines.Count;
        var fits = Fill(clusters, start, end, width, wrap, lines);
        var count = lines.Count - first;
        if (!even || !fits || count < 2 || !IsSingleWord(clusters, lines[^1]) && !AreLeftovers(clusters, lines[^1], lines.Skip(first).Max(line => line.Width)))
            return fits;
        var (tooNarrow, wideEnough) = (0f, width);
        for (var i = 0; i <= NarrowingSteps; i++)
        {
            var tried = i < NarrowingSteps ? (tooNarrow + wideEnough) / 2 : wideEnough;
            lines.RemoveRange(first, lines.Count - first);
            if (Fill(clusters, start, end, tried, wrap, lines) && lines.Count - first == count)
                wideEnough = tried;
            else
                tooNarrow = tried;
        }
        return true;
    }

    /// <summary>Puts as many words on each line as fit.</summary>
    static bool Fill(ReadOnlySpan<TextCluster> clusters, int start, int end, float width, bool wrap, List<Line> lines)
    {
        var fits = true;
        var (pen, inked) = (0f, 0f);
        var (lastBreak, widthAtBreak) = (start, 0f);
        for (var i = start; i < end; i++)
        {
            ref readonly var cluster = ref clusters[i];
            var isBlank = cluster.Kind is TextClusterKind.Space or TextClusterKind.LineEnd;
            if (!isBlank && pen + cluster.Advance > width + Tolerance)
            {
                if (wrap && lastBreak > start)
                {
                    lines.Add(new Line(start, lastBreak, widthAtBreak));
                    (start, i) = (lastBreak, lastBreak - 1);
                    (pen, inked) = (0, 0);
                    continue;
                }
                fits = false;
                if (wrap && i > start)
                {
                    lines.Add(new Line(start, i, inked));
                    start = i;
                    (pen, inked) = (0, 0);
                }
            }
            pen += cluster.Advance;
            if (!isBlank)
                inked = pen;
            if (cluster.MayBreakAfter)
                (lastBreak, widthAtBreak) = (i + 1, inked);
        }
        lines.Add(new Line(start, end, inked));
        return fits;
    }

    /// <summary>Not where a line may also end within a word, as in Chinese: it would.</summary>
    static bool AreLeftovers(ReadOnlySpan<TextCluster> clusters, Line line, float longest)
    {
        for (var i = line.Start; i < line.End - 1; i++)
            if (clusters[i].MayBreakAfter && clusters[i].Kind != TextClusterKind.Space)
                return false;
        return line.Width < Leftovers * longest;
    }

    static bool IsSingleWord(ReadOnlySpan<TextCluster> clusters, Line line)
    {
        for (var i = line.Start; i < line.End - 1; i++)
            if (clusters[i].MayBreakAfter)
                return false;
        return line.Width > 0;
    }
}
