using System.Globalization;
using SkiaSharp;

namespace FigureTool;

/// <summary>Minions at the moments that tell most: a single one in all of them, several in one row each, or one animation step by step.</summary>
static class PoseSheet
{
    const float Width = 1920, CellWidth = 580, CellHeight = 530;

    static readonly (string Animation, float Time)[] Moments =
    [
        ("idle", 0), ("idle", .76f), ("walk", 0), ("walk", .16f), ("walk", .32f), ("attack", .18f), ("attack", .28f),
        ("attack", .38f), ("cast", .35f), ("cast", .5f), ("hit", .08f), ("stunned", .25f), ("stunned", .5f), ("stunned", 1.2f),
    ];

    static readonly (string Animation, float Time)[] Strongest =
    [
        ("walk", .32f), ("attack", .18f), ("attack", .28f), ("attack", .38f), ("cast", .35f), ("cast", .5f), ("hit", .08f), ("stunned", .5f), ("stunned", 1.2f),
    ];

    public static SKImage Draw(FigureLibrary library, IReadOnlyList<string> minions, bool mirrored, string? onlyStep, string? animation)
    {
        int[] steps = int.TryParse(onlyStep, out var only) ? [only] : [0, 1, 2];
        var (moments, columns) = minions.Count == 1 && animation is null ? (Moments, 7) : (Strongest, Strongest.Length);
        var scale = Width / columns / CellWidth;
        var (width, height) = (CellWidth * scale, CellHeight * scale);
        var rows = (moments.Length + columns - 1) / columns;
        using var paper = new Paper(Width, minions.Count * steps.Length * rows * height, Paper.Night);
        var cell = 0;
        foreach (var look in minions.SelectMany(minion => steps.Select(step => library.Find(minion, step))))
        {
            var figure = new Figure(look) { Mirrored = mirrored };
            var length = animation is null ? 0 : look.Build.Find(animation)?.Length ?? 0;
            for (var i = 0; i < moments.Length; i++)
            {
                var (played, time) = animation is null ? moments[i] : (animation, length * (i + 1) / moments.Length);
                var x = (cell % columns + .5f) * width;
                var y = (cell / columns + 1) * height - 44;
                cell++;
                figure.Pose(played, time);
                paper.Canvas.Save();
                paper.Canvas.Translate(x, y);
                paper.Canvas.Scale(scale);
                figure.Draw(paper.Canvas);
                paper.Canvas.Restore();
                paper.Write(string.Create(CultureInfo.InvariantCulture, $"{played} {time:0.##}"), x, y + 28, SKColors.White);
            }
        }
        return paper.Finish();
    }
}
