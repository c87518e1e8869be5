namespace Engine;

/// <summary>Cuts a shaped text into lines.</summary>
static class LineBreaker
{
    const float Tolerance = 0.001f;

    /// <summary>Clusters from Start to End; the width leaves out the spaces at its end.</summary>
    public readonly record struct Line(int Start, int End, float Width);

    /// <param name="width">Room for a line in multiples of the font size.</param>
    /// <returns>Whether every word fits.</returns>
    public static bool Cut(ShapedText text, float width, bool wrap, List<Line> lines)
    {
        lines.Clear();
        var clusters = text.Clusters;
        var fits = true;
        var start = 0;
        var pen = 0f;
        var inked = 0f;
        var (lastBreak, widthAtBreak) = (0, 0f);
        for (var i = 0; i < clusters.Length; i++)
        {
            ref readonly var cluster = ref clusters[i];
            if (cluster.Kind != TextClusterKind.Space && pen + cluster.Advance > width + Tolerance)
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
            if (cluster.Kind == TextClusterKind.LineEnd)
            {
                lines.Add(new Line(start, i + 1, inked));
                KeepCompany(clusters, width, lines);
                start = i + 1;
                (pen, inked) = (0, 0);
                continue;
            }
            if (cluster.Kind != TextClusterKind.Space)
                inked = pen;
            if (cluster.MayBreakAfter)
                (lastBreak, widthAtBreak) = (i + 1, inked);
        }
        lines.Add(new Line(start, clusters.Length, inked));
        KeepCompany(clusters, width, lines);
        return fits;
    }

    /// <summary>A paragraph doesn't end with a line of a single word: where the line before has three or more, its last one comes along.</summary>
    static void KeepCompany(ReadOnlySpan<TextCluster> clusters, float width, List<Line> lines)
    {
        if (lines.Count < 2)
            return;
        var (before, last) = (lines[^2], lines[^1]);
        if (last.Width == 0 || clusters[before.End - 1].Kind == TextClusterKind.LineEnd || Break(clusters, last.Start, last.End - 1) > 0)
            return;
        var cut = Break(clusters, before.Start, before.End - 1);
        if (cut == 0 || Break(clusters, before.Start, cut - 1) == 0)
            return;
        var together = Inked(clusters, cut, last.End);
        if (together > width)
            return;
        lines[^2] = new Line(before.Start, cut, Inked(clusters, before.Start, cut));
        lines[^1] = new Line(cut, last.End, together);
    }

    /// <summary>The last place between the two at which a line may end, or 0.</summary>
    static int Break(ReadOnlySpan<TextCluster> clusters, int start, int end)
    {
        for (var i = end; i > start; i--)
            if (clusters[i - 1].MayBreakAfter)
                return i;
        return 0;
    }

    static float Inked(ReadOnlySpan<TextCluster> clusters, int start, int end)
    {
        while (end > start && clusters[end - 1].Kind is TextClusterKind.Space or TextClusterKind.LineEnd)
            end--;
        var width = 0f;
        for (var i = start; i < end; i++)
            width += clusters[i].Advance;
        return width;
    }
}
