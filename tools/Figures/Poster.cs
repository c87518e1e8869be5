/*
 * Paints the background, one light per faction and the title, then five rows of figures from top
 * to bottom, so that lower rows overlap upper ones. GetPair picks two minions of each faction for
 * a row, and DrawRow spreads all ten over the width.
 */
namespace FigureTool;

/// <summary>Draws all minions as a crowd at night. Each faction is a column with a light of its own, and all look to the middle.</summary>
static class Poster
{
    /// <summary>
    /// Each row takes two minions of a faction, so five rows show each one once if the faction has
    /// ten.
    /// </summary>
    const int Width = 1600, Height = 1010, Margin = 16, Rows = 5;
    const float FirstGroundY = 318, RowHeight = 167, Scale = .46f;

    /// <summary>In the order of the spectrum, so that neighbouring lights blend well.</summary>
    static readonly (string Faction, SKColor Color)[] Columns =
    [
        ("greenskins", new(0x7c, 0xc5, 0x43)), ("beasts", new(0xe0, 0x9a, 0x3c)), ("demons", new(0xe5, 0x53, 0x3d)),
        ("undead", new(0xa9, 0x8b, 0xe0)), ("elementals", new(0x3f, 0xbb, 0xe8)),
    ];

    public static SKImage Draw(FigureLibrary library, string content)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height))!;
        var canvas = surface.Canvas;
        canvas.Clear(new SKColor(0x2a, 0x1f, 0x47));
        for (var column = 0; column < Columns.Length; column++)
        {
            // The centres are 320 pixels apart, at 160, 480 and so on. The radius of 430 lets
            // neighbouring lights overlap.
            var center = new SKPoint((column + .5f) * Width / Columns.Length, Height * .62f);
            var color = Columns[column].Color;
            using var light = new SKPaint
            {
                Shader = SKShader.CreateRadialGradient(center, 430, [color.WithAlpha(130), color.WithAlpha(0)], SKShaderTileMode.Clamp),
            };
            canvas.DrawPaint(light);
        }

        var title = Picture.FromSvg(File.ReadAllText(Path.Combine(content, "art", "title.svg")))!;
        title.Paint(canvas, SKRect.Create((Width - 520) / 2, 2, 520, 164));
        // The last row stands at 318 + 4 * 167 = 986, just above the lower edge at 1010.
        for (var row = 0; row < Rows; row++)
            DrawRow(canvas, [.. Columns.SelectMany(column => GetPair(library, column.Faction, row))], FirstGroundY + row * RowHeight);
        return surface.Snapshot();
    }

    /// <summary>A wide minion and a slim one, so that all rows are equally full.</summary>
    static FigureLook[] GetPair(FigureLibrary library, string faction, int row)
    {
        var looks = library.Factions[faction].Select(name => library.Find(name, 1)).OrderBy(look => look.Bounds.Width).ToArray();
        // Row 0 takes the slimmest and the widest, row 1 the second of each, and so on. The sides
        // alternate, so that wide figures don't stand above each other.
        return row % 2 == 0 ? [looks[row], looks[^(row + 1)]] : [looks[^(row + 1)], looks[row]];
    }

    static void DrawRow(SKCanvas canvas, FigureLook[] looks, float groundY)
    {
        // The gap becomes negative if the figures are wider than the row, and they overlap evenly:
        // widths of 3600 units take 1656 of 1568 pixels, so each gap is about -10.
        var gap = (Width - 2 * Margin - looks.Sum(look => look.Bounds.Width) * Scale) / (looks.Length - 1);
        var x = (float)Margin;
        foreach (var look in looks)
        {
            var width = look.Bounds.Width * Scale;
            var figure = new Figure(look) { Mirrored = x + width / 2 > Width / 2 };
            canvas.Save();
            // Puts the visible left edge at x. Mirroring swaps the sides, so Right then gives the
            // distance from that edge to the origin: with bounds from -100 to 150, the origin is
            // at x + 46, or x + 69 if mirrored.
            canvas.Translate(x + (figure.Mirrored ? look.Bounds.Right : -look.Bounds.Left) * Scale, groundY);
            canvas.Scale(Scale);
            figure.Draw(canvas);
            canvas.Restore();
            x += width + gap;
        }
    }
}
