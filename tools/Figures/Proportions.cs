using System.Globalization;

namespace FigureTool;

/// <summary>The size of a figure at rest, and which part of it, from 0 to 1, has the colour of its faction.</summary>
readonly record struct Proportions(float Width, float Height, float OwnColor)
{
    const int Pixels = 200;

    /// <summary>The hues of a faction in degrees, including shades and cloth.</summary>
    static readonly Dictionary<string, (float From, float To)> Hues = new()
    {
        ["greenskins"] = (75, 165),
        ["demons"] = (-10, 17),
        ["beasts"] = (22, 41),
        ["elementals"] = (185, 222),
        ["undead"] = (250, 275),
    };

    public static Proportions Of(FigureLibrary library, FigureLook look)
    {
        var faction = library.Factions.First(f => f.Value.Contains(look.Name)).Key;
        var ownColor = Hues.TryGetValue(faction, out var hues) ? CalculateFraction(look, hues.From, hues.To) : 1;
        return new(look.Bounds.Width, look.Bounds.Height, ownColor);
    }

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"{Width:0} x {Height:0}, {100 * OwnColor:0} %");

    /// <summary>The fraction of the opaque area, without outlines, that has one of these hues.</summary>
    static float CalculateFraction(FigureLook look, float from, float to)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Pixels, Pixels))!;
        surface.Canvas.Concat(look.Fit(SKRect.Create(Pixels, Pixels)));
        var figure = new Figure(look);
        figure.SetPart("shadow", null);
        figure.Draw(surface.Canvas);
        using var pixels = surface.PeekPixels();
        var (total, matching) = (0, 0);
        for (var i = 0; i < Pixels * Pixels; i++)
        {
            var color = pixels.GetPixelColor(i % Pixels, i / Pixels);
            color.ToHsv(out var hue, out var saturation, out var value);
            if (color.Alpha < 200 || value < 30)
                continue;
            total++;
            if (saturation > 8 && (hue >= from && hue <= to || hue - 360 >= from))
                matching++;
        }
        return (float)matching / Math.Max(total, 1);
    }
}
