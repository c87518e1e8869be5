namespace Brindlefog;

sealed class DailySpinCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var spin = config.DailySpin;
        var segments = spin.Rewards;
        findings.Require(segments.Count == DailySpins.SegmentCount, "dailySpin, spinRewards", $"has a prize for each of the {DailySpins.SegmentCount} fields of the wheel");
        findings.Require(spin is { TimeToNextSpin: > 0, TimeToNextAd: > 0, NumberOfAds: > 0 }, "dailySpin", "has timeToNextSpin, timeToNextAd and numberOfAdSpins above 0");
        findings.Require(spin is { FallbackDiamondCost: > 0, SpinAllDiamondCost: > 0 }, "dailySpin", "has prices above 0");
        var chances = segments.Sum(reward => reward.Chance);
        foreach (var (place, reward) in segments.Index())
        {
            var entry = $"dailySpin, prize {place}";
            findings.Require(reward.Amount > 0 && Enum.IsDefined(reward.Currency), entry, "pays");
            findings.Require(reward.Chance > 0 && reward.Chance * DailySpins.Steps >= chances, entry, $"has a chance of at least 1 in {DailySpins.Steps}, otherwise it may never be drawn");
        }

        var pay = segments.Sum(reward => ValueOf(reward.Currency) * reward.Amount * reward.Chance) / Math.Max(1, chances);
        findings.Require(pay < Math.Min(spin.FallbackDiamondCost, ValueOf(Currency.Spin)), "dailySpin, spinRewards",
            $"pay less on average ({pay:0.#} diamonds) than the price of a spin");

        float ValueOf(Currency currency) => currency == Currency.Diamond ? 1 : config.Currency[currency]?.ToDiamonds ?? 0;
    }
}
