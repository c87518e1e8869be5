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
        return fits;
    }
}
