using System.Globalization;
using Engine.Figures;
using SkiaSharp;

namespace FigureTool;

/// <summary>One minion at the moments that tell most about each animation.</summary>
static class PoseSheet
{
    const int Columns = 7;
    const float CellWidth = 580, CellHeight = 530;

    static readonly (string Animation, float Time)[] Moments =
    [
        ("idle", 0), ("idle", .76f), ("walk", 0), ("walk", .16f), ("walk", .32f), ("attack", .18f), ("attack", .28f),
        ("attack", .38f), ("cast", .35f), ("cast", .5f), ("hit", .08f), ("stunned", .25f), ("stunned", .5f), ("stunned", 1.2f),
    ];

    public static SKImage Draw(FigureLibrary library, string minion, bool mirrored, string? onlyStep)
    {
        int[] steps = int.TryParse(onlyStep, out var only) ? [only] : [0, 1, 2];
        const float Scale = 1920 / Columns / CellWidth;
        var rowsOfStep = (Moments.Length + Columns - 1) / Columns;
        using var paper = new Paper(Columns * CellWidth * Scale, steps.Length * rowsOfStep * CellHeight * Scale, Paper.Night);
        for (var s = 0; s < steps.Length; s++)
        {
            var figure = new Figure(library.Find(minion, steps[s])) { Mirrored = mirrored };
            for (var i = 0; i < Moments.Length; i++)
            {
                var (animation, time) = Moments[i];
                var x = (i % Columns + .5f) * CellWidth * Scale;
                var y = (s * rowsOfStep + i / Columns + 1) * CellHeight * Scale - 44;
                figure.Pose(animation, time);
                paper.Canvas.Save();
                paper.Canvas.Translate(x, y);
                paper.Canvas.Scale(Scale);
                figure.Draw(paper.Canvas);
                paper.Canvas.Restore();
                paper.Write(string.Create(CultureInfo.InvariantCulture, $"{animation} {time:0.##}"), x, y + 28, SKColors.White);
            }
        }
        return paper.Finish();
    }
}
