/*
 * Builds one colour matrix per combination of tint, fill and stone, and keeps it for reuse. Get
 * rounds both amounts to steps and computes the matrix from the rounded values, so equal keys mean
 * equal filters. Lookup, clearing and adding happen under one lock.
 */
using SkiaSharp;

namespace Engine.Figures;

/// <summary>Colour filters for figures that are tinted, flash or turn to stone. They are kept, in small steps, so that a flash allocates nothing the second time.</summary>
static class ColorEffects
{
    const int Steps = 32;
    const int Most = 2000;

    static readonly Dictionary<(uint Tint, uint Fill, int FillStep, int StoneStep), SKColorFilter> Filters = [];

    public static SKColorFilter? Get(SKColor tint, SKColor fill, float fillAmount, float petrified)
    {
        // An amount of .51 becomes step 16, the same as .5, and shares its filter.
        var (fillStep, stoneStep) = ((int)MathF.Round(fillAmount * Steps), (int)MathF.Round(petrified * Steps));
        // Alpha plays no part in the matrix, so a fading tint must not create new entries.
        tint = tint.WithAlpha(255);
        if (tint == SKColors.White && fillStep == 0 && stoneStep == 0)
            return null;
        // A fill colour without an amount changes nothing, so all of them share the key 0.
        var key = ((uint)tint, fillStep == 0 ? 0 : (uint)fill, fillStep, stoneStep);
        lock (Filters)
        {
            if (Filters.TryGetValue(key, out var filter))
                return filter;
            if (Filters.Count >= Most)
                Filters.Clear();
            filter = SKColorFilter.CreateColorMatrix(Matrix(tint, fill, (float)fillStep / Steps, (float)stoneStep / Steps));
            Filters.Add(key, filter);
            return filter;
        }
    }

    /// <summary>First the tint, then stone, then the fill colour on top of all.</summary>
    static float[] Matrix(SKColor tint, SKColor fill, float fillAmount, float stone)
    {
        ReadOnlySpan<float> light = [.3f, .59f, .11f];
        ReadOnlySpan<float> rock = [.92f, .95f, 1.08f];
        ReadOnlySpan<float> tints = [tint.Red / 255f, tint.Green / 255f, tint.Blue / 255f];
        ReadOnlySpan<float> fills = [fill.Red / 255f, fill.Green / 255f, fill.Blue / 255f];
        var matrix = new float[20];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var colour = row == column ? 1 - stone : 0;
                // Stone mixes each channel with the pixel's brightness. White at full stone
                // without tint or fill gets .92 * .8 + .08 = .816 in red.
                matrix[row * 5 + column] = (colour + stone * rock[row] * light[column] * .8f) * tints[column] * (1 - fillAmount);
            }
            matrix[row * 5 + 4] = stone * .08f * (1 - fillAmount) + fills[row] * fillAmount;
        }
        // Row 3, column 3 passes alpha through unchanged.
        matrix[18] = 1;
        return matrix;
    }
}
