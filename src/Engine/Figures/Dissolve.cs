/*
 * Compares a repeating noise tile with a threshold that rises with the amount. Draw rounds the
 * amount to a step, creates the two filters of that step on first use, then paints the glow and
 * cuts the holes with the same noise. CreateClouds makes the tile once, when the type is
 * initialised.
 */
using Engine.Chance;
using SkiaSharp;

namespace Engine.Figures;

/// <summary>Eats holes with a glowing edge into what is drawn on the current layer.</summary>
static class Dissolve
{
    const int Size = 128;
    const int Steps = 64;
    /// <summary>How far, in shares of the whole, the glow runs ahead of the hole.</summary>
    const float Edge = .2f;

    static readonly SKColor Glow = new(0xff, 0xc8, 0x3d);
    /// <summary>
    /// Static fields are initialised in the order of the text, so this must stay above the two
    /// paints that use it.
    /// </summary>
    static readonly SKShader Clouds = CreateClouds();
    /// <summary>
    /// DstIn multiplies what is already there by the noise's alpha, so anything else on the same
    /// layer within the area is cut too.
    /// </summary>
    static readonly SKPaint Holes = new() { BlendMode = SKBlendMode.DstIn, Shader = Clouds };
    /// <summary>
    /// SrcATop colours only where something is drawn, so the glow never spills outside the figure.
    /// </summary>
    static readonly SKPaint Embers = new() { BlendMode = SKBlendMode.SrcATop, Shader = Clouds, Color = Glow };
    static readonly SKColorFilter?[] HoleFilters = new SKColorFilter?[Steps + 1];
    static readonly SKColorFilter?[] EmberFilters = new SKColorFilter?[Steps + 1];

    public static void Draw(SKCanvas canvas, SKRect area, float amount)
    {
        var step = (int)MathF.Round(Math.Clamp(amount, 0, 1) * Steps);
        if (HoleFilters[step] is null)
            CreateFilters(step);
        Embers.ColorFilter = EmberFilters[step];
        Holes.ColorFilter = HoleFilters[step];
        canvas.DrawRect(area, Embers);
        canvas.DrawRect(area, Holes);
    }

    static void CreateFilters(int step)
    {
        // The edge starts outside of the clouds and ends beyond them, so that 0 is whole and 1 is gone.
        var gone = (float)step / Steps * (1 + Edge) - Edge;
        // At step 32 gone is .4: clouds up to .4 are cut and those from .45 stay whole, while the
        // glow is full up to .5 and fades out at .6.
        EmberFilters[step] = Filter(cloud => 1 - Math.Clamp((cloud - gone - Edge * .5f) / (Edge * .5f), 0, 1));
        HoleFilters[step] = Filter(cloud => Math.Clamp((cloud - gone) / (Edge * .25f), 0, 1));
    }

    static SKColorFilter Filter(Func<float, float> visible)
    {
        var alpha = new byte[256];
        var same = new byte[256];
        for (var i = 0; i < 256; i++)
            (alpha[i], same[i]) = ((byte)(visible(i / 255f) * 255), (byte)i);
        return SKColorFilter.CreateTable(alpha, same, same, same);
    }

    /// <summary>Soft noise that can be laid side by side, in which each value is as frequent as any other.</summary>
    static SKShader CreateClouds()
    {
        var random = new RandomGenerator(7);
        var heights = new float[Size * Size];
        // Adds grids of 8, 16 and 32 cells with weights 1, .5 and .25, so finer detail counts
        // less.
        for (var (cells, weight) = (8, 1f); cells <= 32; cells *= 2, weight /= 2)
        {
            var corners = new float[cells * cells];
            for (var i = 0; i < corners.Length; i++)
                corners[i] = random.Value();
            for (var i = 0; i < heights.Length; i++)
                heights[i] += weight * Between(corners, cells, (float)(i % Size) * cells / Size, (float)(i / Size) * cells / Size);
        }
        // Sorting carries the pixel indices along, so ranks[i] is the pixel with the i-th lowest
        // height. Its rank, not its height, sets the value: each of the 256 values occurs 64
        // times, and equal steps remove about equal areas.
        var ranks = Enumerable.Range(0, heights.Length).ToArray();
        Array.Sort(heights, ranks);
        var pixels = new byte[heights.Length];
        for (var i = 0; i < ranks.Length; i++)
            pixels[ranks[i]] = (byte)(i * 256L / ranks.Length);
        using var image = SKImage.FromPixelCopy(new SKImageInfo(Size, Size, SKColorType.Alpha8, SKAlphaType.Premul), pixels);
        return image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, new SKSamplingOptions(SKFilterMode.Linear), SKMatrix.CreateScale(3, 3));
    }

    static float Between(float[] corners, int cells, float x, float y)
    {
        var (column, row) = ((int)x, (int)y);
        var (right, down) = (Smooth(x - column), Smooth(y - row));
        // The remainder wraps the last cell to the first corner, which makes the tile's edges
        // meet.
        float Corner(int dx, int dy) => corners[(row + dy) % cells * cells + (column + dx) % cells];
        return float.Lerp(float.Lerp(Corner(0, 0), Corner(1, 0), right), float.Lerp(Corner(0, 1), Corner(1, 1), right), down);

        // The slope is 0 at both ends, so no creases show between cells.
        static float Smooth(float share) => share * share * (3 - 2 * share);
    }
}
