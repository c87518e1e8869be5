/*
 * Rounds the amounts to hundredths and looks the filter up by these and the colours. Create works
 * from the key alone, so a cached filter fits every request with that key.
 */
namespace Engine;

/// <summary>Combines tint, fill and petrification into one cached colour filter.</summary>
static class FigureColorFilters
{
    static readonly BoundedCache<(SKColor Tint, SKColor Fill, byte FillStep, byte StoneStep), SKColorFilter?> cache = new(2000);

    public static SKColorFilter? Get(SKColor tint, SKColor fill, float fillAmount, float petrified)
    {
        var (fillStep, stoneStep) = ((byte)MathF.Round(fillAmount * 100), (byte)MathF.Round(petrified * 100));
        return cache.Get((tint.WithAlpha(255), fillStep == 0 ? default : fill, fillStep, stoneStep), Create);
    }

    static SKColorFilter? Create((SKColor Tint, SKColor Fill, byte FillStep, byte StoneStep) key) => Compose(
        Compose(ColorFilters.Stone(key.StoneStep / 100f), ColorFilters.Tint(key.Tint)),
        ColorFilters.Fill(key.Fill, key.FillStep / 100f));

    /// <summary>
    /// CreateCompose takes the outer filter first, so second is applied to the result of first.
    /// Null stands for no change.
    /// </summary>
    static SKColorFilter? Compose(SKColorFilter? first, SKColorFilter? second) =>
        first is null ? second : second is null ? first : SKColorFilter.CreateCompose(second, first);
}
