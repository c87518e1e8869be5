/*
 * Builds a list of strips first, then draws them below each other on one Paper. A strip holds the
 * peaks of one look, or nine moments of one animation, from a ninth of its length to its end. Each
 * strip starts on a new row and wraps after nine pictures.
 */
using System.Globalization;

namespace FigureTool;

/// <summary>Draws the animations of minions: each as a strip of pictures, or only at its peak.</summary>
static class PoseSheet
{
    const float Width = 1920, CellWidth = 580, CellHeight = 530;
    const int Columns = 9;

    /// <param name="onlyStep">The evolution step. Null for all.</param>
    /// <param name="animations">Empty for all.</param>
    /// <exception cref="ArgumentException">No minion has one of the animations.</exception>
    public static SKImage Draw(
        FigureLibrary library, IReadOnlyList<string> minions, bool mirrored, string? onlyStep, string[] animations, bool onlyPeaks)
    {
        int[] steps = int.TryParse(onlyStep, out var only) ? [only] : [0, 1, 2];
        // Bosses appear only as step 1, so asking for step 0 or 2 leaves them out.
        var looks = minions.SelectMany(minion => steps.Select(step => library.Find(minion, step)))
            .Where(look => look.Step == 1 || !LookRules.IsBoss(look));
        var strips = new List<List<(FigureLook Look, string Animation, float Time)>>();
        foreach (var look in looks)
        {
            // Looks without a requested animation skip it; the exception below comes only if
            // nothing at all is left to draw.
            var selected = animations.Length == 0 ? look.Animations.ToList() : [.. animations.Select(look.Find).OfType<FigureAnimation>()];
            if (onlyPeaks)
                strips.Add([.. selected.Select(animation => (look, animation.Name, animation.Peak))]);
            else
                strips.AddRange(selected.Select(animation =>
                    Enumerable.Range(1, Columns).Select(i => (look, animation.Name, animation.Length * i / Columns)).ToList()));
        }
        if (strips.Sum(strip => strip.Count) == 0)
            throw new ArgumentException($"There is no animation {string.Join(" or ", animations)}. See content/figures/README.md for all.");
        // Puts single pictures side by side.
        if (strips.TrueForAll(strip => strip.Count == 1))
            strips = [[.. strips.SelectMany(strip => strip)]];

        // Shrinks nine cells to the width of the sheet: 1920 / 9 / 580 is about .37, which makes
        // cells of about 213 x 195 pixels.
        var scale = Width / Columns / CellWidth;
        var (width, height) = (CellWidth * scale, CellHeight * scale);
        using var paper = new Paper(Width, strips.Sum(strip => Rows(strip.Count)) * height, Paper.Night);
        var row = 0;
        foreach (var strip in strips)
        {
            for (var i = 0; i < strip.Count; i++)
            {
                var (look, animation, time) = strip[i];
                var x = (i % Columns + .45f) * width;
                // The integer division moves the tenth picture (i = 9) down a row. The figure
                // stands 44 pixels above the bottom of its cell, which leaves room for the caption
                // 28 pixels further down.
                var y = (row + i / Columns + 1) * height - 44;
                var figure = new Figure(look) { Mirrored = mirrored };
                figure.Pose(animation, time);
                paper.Canvas.Save();
                paper.Canvas.Translate(x, y);
                // The second factor is 1 for minions and 425 / 1000 for bosses, so both fit the
                // same cell.
                paper.Canvas.Scale(scale * LookRules.SheetScaleOf(look));
                figure.Draw(paper.Canvas);
                paper.Canvas.Restore();
                // If all pictures show the peak of the same animation, its name would tell
                // nothing, so the caption identifies the minion and step instead.
                var caption = onlyPeaks && animations.Length == 1
                    ? $"{look.Name} {look.Step}"
                    : string.Create(CultureInfo.InvariantCulture, $"{animation} {time:0.##}");
                paper.Write(caption, x, y + 28, SKColors.White);
            }
            row += Rows(strip.Count);
        }
        return paper.Finish();
    }

    /// <summary>
    /// Rounds up: 9 cells need one row, 10 need two, and an empty strip none.
    /// </summary>
    static int Rows(int cells) => (cells + Columns - 1) / Columns;
}
