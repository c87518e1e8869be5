/*
 * Simulates each effect once from its start and pauses at every moment to draw it into the next
 * cell of its row. All cells share one Paper, whose snapshot is returned.
 */
using System.Globalization;

namespace FigureTool;

/// <summary>Draws each particle effect as a row of pictures, from its start to its end.</summary>
static class ParticleSheet
{
    const float CellWidth = 240, CellHeight = 240;

    /// <summary>Seconds since the start.</summary>
    static readonly float[] Moments = [.05f, .15f, .3f, .5f, .8f, 1.2f, 1.8f, 2.6f];

    /// <param name="names">Empty for all.</param>
    public static SKImage Draw(string folder, string[] names)
    {
        var library = new ParticleLibrary(folder) { WaitsForPictures = true };
        if (names.Length == 0)
            names = [.. library.Names];
        // Eight moments of 240 pixels make a sheet 1920 pixels wide.
        using var paper = new Paper(CellWidth * Moments.Length, CellHeight * names.Length, Paper.Night);
        for (var row = 0; row < names.Length; row++)
        {
            var effect = library.Create(names[row], new RandomGenerator(row));
            effect.Play();
            var time = 0f;
            for (var column = 0; column < Moments.Length; column++)
            {
                // The time carries over from column to column, so the moments must ascend. Fixed
                // steps of 1/60 s stop at the first one that reaches the moment.
                for (; time < Moments[column]; time += 1 / 60f)
                    effect.Update(1 / 60f);
                var cell = SKRect.Create(column * CellWidth, row * CellHeight, CellWidth, CellHeight);
                paper.Canvas.Save();
                // Keeps particles out of neighbouring cells. Restore lifts the clip and the scale
                // again before the caption is written.
                paper.Canvas.ClipRect(cell);
                paper.Canvas.Translate(cell.MidX, cell.MidY);
                // With fewer than four effects each is drawn larger; "victory" has a far smaller
                // scale in either case.
                paper.Canvas.Scale(names[row] == "victory" ? .12f : names.Length < 4 ? .9f : .5f);
                effect.Draw(paper.Canvas);
                paper.Canvas.Restore();
                paper.Write(string.Create(CultureInfo.InvariantCulture, $"{names[row]} {Moments[column]:0.##}"), cell.MidX, cell.Bottom - 8, SKColors.White);
            }
        }
        return paper.Finish();
    }
}
