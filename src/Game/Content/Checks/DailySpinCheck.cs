/*
 * Checks the wheel of the daily spin: its number of segments, its times and costs, each segment,
 * and finally whether a spin pays less than it costs. For that last rule, all prizes are converted
 * to diamonds with the rates of the currency section.
 */
namespace Brindlefog;

sealed class DailySpinCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var spin = config.DailySpin;
        var segments = spin.Rewards;
        findings.Require(segments.Count == DailySpins.SegmentCount, "dailySpin, spinRewards",
            $"must have {DailySpins.SegmentCount} entries, one for each segment of the wheel, but has {segments.Count}");
        findings.Require(spin is { TimeToNextSpin: > 0, TimeToNextAd: > 0, NumberOfAds: > 0 }, "dailySpin",
            "timeToNextSpin, timeToNextAd and numberOfAdSpins must be above 0");
        findings.Require(spin is { FallbackDiamondCost: > 0, SpinAllDiamondCost: > 0 }, "dailySpin", "fallbackDiamondCost and spinAllDiamondCost must be above 0");
        var totalChance = segments.Sum(segment => segment.Chance);
        foreach (var (index, segment) in segments.Index())
        {
            var entry = $"dailySpin, spinRewards {index}";
            findings.Require(segment.Amount > 0 && Enum.IsDefined(segment.Currency), entry, "rewardAmount must be above 0, and spinItemID a currency");
            // Multiplying avoids a division. If DrawRange were 100 and the chances added up to
            // 500, a chance of 5 would pass and 4 would fail.
            findings.Require(segment.Chance > 0 && segment.Chance * DailySpins.DrawRange >= totalChance, entry,
                $"chance must be at least 1/{DailySpins.DrawRange} of the sum of all chances, because a segment with less may never be drawn, "
                + $"but is {segment.Chance}");
        }

        // The average is weighted by chance: 10 diamonds with chance 3 and 50 with chance 1 give
        // (30 + 50) / 4 = 20. The lower limit of 1 prevents a division by zero when there are no
        // segments.
        var averagePay = segments.Sum(segment => DiamondsFor(segment.Currency) * segment.Amount * segment.Chance) / Math.Max(1, totalChance);
        // The cheaper of the two ways to pay for a spin counts. Without a diamond rate for spins
        // the price is 0, and the rule below fails.
        var price = Math.Min(spin.FallbackDiamondCost, DiamondsFor(Currency.Spin));
        findings.Require(averagePay < price, "dailySpin, spinRewards",
            $"must pay less on average than the {price:0.#} diamonds that a spin costs, but pays {averagePay:0.#}");

        float DiamondsFor(Currency currency) => currency == Currency.Diamond ? 1 : config.Currency[currency]?.ToDiamonds ?? 0;
    }
}
