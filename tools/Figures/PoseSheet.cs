using System.Globalization;

namespace FigureTool;

/// <summary>Minions in their animations: as film strips, or only at the peak of each one.</summary>
static class PoseSheet
{
    const float Width = 1920, CellWidth = 580, CellHeight = 530;
    const int Columns = 9;

    /// <param name="animations">Empty for all.</param>
    public static SKImage Draw(FigureLibrary library, IReadOnlyList<string> minions, bool mirrored, string? onlyStep, string[] animations, bool onlyPeaks)
    {
        int[] steps = int.TryParse(onlyStep, out var only) ? [only] : [0, 1, 2];
        var films = new List<List<(FigureLook Look, string Animation, float Time)>>();
        foreach (var look in minions.SelectMany(minion => steps.Select(step => library.Find(minion, step))).Where(look => look.Step == 1 || !LookRules.IsBoss(look)))
        {
            var shown = animations.Length == 0 ? look.Animations.ToList() : [.. animations.Select(look.Find).OfType<FigureAnimation>()];
            if (onlyPeaks)
                films.Add([.. shown.Select(animation => (look, animation.Name, animation.Peak))]);
            else
                films.AddRange(shown.Select(animation => Enumerable.Range(1, Columns).Select(i => (look, animation.Name, animation.Length * i / Columns)).ToList()));
        }
        if (films.TrueForAll(film => film.Count == 1))
            films = [[.. films.SelectMany(film => film)]];

        var scale = Width / Columns / CellWidth;
        var (width, height) = (CellWidth * scale, CellHeight * scale);
        using var paper = new Paper(Width, films.Sum(film => Rows(film.Count)) * height, Paper.Night);
        var row = 0;
        foreach (var film in films)
        {
            for (var i = 0; i < film.Count; i++)
            {
                var (look, animation, time) = film[i];
                var x = (i % Columns + .45f) * width;
                var y = (row + i / Columns + 1) * height - 44;
                var figure = new Figure(look) { Mirrored = mirrored };
                figure.Pose(animation, time);
                paper.Canvas.Save();
                paper.Canvas.Translate(x, y);
                paper.Canvas.Scale(scale * LookRules.SheetScaleOf(look));
                figure.Draw(paper.Canvas);
                paper.Canvas.Restore();
                var caption = onlyPeaks && animations.Length == 1 ? $"{look.Name} {look.Step}" : string.Create(CultureInfo.InvariantCulture, $"{animation} {time:0.##}");
                paper.Write(caption, x, y + 28, SKColors.White);
            }
            row += Rows(film.Count);
        }
        return paper.Finish();
    }

    static int Rows(int cells) => (cells + Columns - 1) / Columns;
}
