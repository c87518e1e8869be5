/*
 * Lays out a grid with three cells for each minion, one per evolution step, and returns it as an
 * image. Draw first derives the scale from the number of minions, and sizes cells and paper from
 * it. It then draws each figure with its own transform and writes a caption below. Small sheets
 * use the scale of the battlefield, and black ones show only silhouettes.
 */
namespace FigureTool;

/// <summary>Draws minions side by side in their three evolution steps.</summary>
static class Sheet
{
    /// <summary>Pixels per unit on the battlefield in a window 1280 wide, where a figure of 310 units is 127 pixels high.</summary>
    const float FightScale = .41f;
    const float Width = 1920;
    const float CellWidth = 430, CellHeight = 460;

    public static SKImage Draw(FigureLibrary library, IReadOnlyList<string> minions, bool black, bool small)
    {
        // Four minions get two per row, so the scale is 1920 / 6 / 430 = 0.74. With one per row it
        // would be 1.49 and is capped at 1.2.
        var minionsPerRow = small ? 3 : minions.Count > 3 ? 2 : 1;
        var scale = small ? FightScale : Math.Min(Width / (minionsPerRow * 3) / CellWidth, 1.2f);
        var (width, height) = (CellWidth * scale, CellHeight * scale + 26);
        // Rounds up: 5 minions at 2 per row need 3 rows.
        var rows = (minions.Count + minionsPerRow - 1) / minionsPerRow;
        using var paper = new Paper(width * 3 * minionsPerRow, height * rows, black ? SKColors.White : Paper.Night);
        // SrcIn keeps the alpha of the layer and replaces its colours with black.
        using var silhouette = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(SKColors.Black, SKBlendMode.SrcIn) };
        for (var i = 0; i < minions.Count; i++)
        {
            for (var step = 0; step < 3; step++)
            {
                var x = (i % minionsPerRow * 3 + step + .5f) * width;
                var y = (i / minionsPerRow + 1) * height - 26 - 24 * scale;
                var figure = new Figure(library.Find(minions[i], step));
                if (black)
                {
                    // The silhouette paint would blacken the shadow, too, and blur the shape of
                    // the figure.
                    figure.SetPart("shadow", null);
                    paper.Canvas.SaveLayer(silhouette);
                }
                else
                {
                    paper.Canvas.Save();
                }
                paper.Canvas.Translate(x, y);
                paper.Canvas.Scale(small ? scale : scale * LookRules.SheetScaleOf(figure.Look));
                figure.Draw(paper.Canvas);
                // This also merges the silhouette layer, so the caption must come after it to keep
                // its own colour.
                paper.Canvas.Restore();
                var caption = small ? $"{minions[i]} {step}" : $"{minions[i]} {step}: {Proportions.Of(library, figure.Look)}";
                paper.Write(caption, x, y + 24 * scale + 16, black ? SKColors.Gray : SKColors.White);
            }
        }
        return paper.Finish();
    }
}
