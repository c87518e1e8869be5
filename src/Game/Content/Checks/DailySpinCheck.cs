namespace Brindlefog;

sealed class DailySpinCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var spin = config.DailySpin;
        var boards = spin.Rewards;
        findings.Require(boards.Count == DailySpins.SegmentCount, "dailySpin, spinRewards", $"has a prize for each of the {DailySpins.SegmentCount} boards that the wheel is drawn with");
        findings.Require(spin is { TimeToNextSpin: > 0, TimeToNextAd: > 0, NumberOfAds: > 0 }, "dailySpin", "lets the wheel rest, and offers an advertisement after it");
        findings.Require(spin is { FallbackDiamondCost: > 0, SpinAllDiamondCost: > 0 }, "dailySpin", "costs something");
        var chances = boards.Sum(reward => reward.Chance);
        foreach (var (place, reward) in boards.Index())
        {
            var entry = $"dailySpin, prize {place}";
            findings.Require(reward.Amount > 0 && Enum.IsDefined(reward.Currency), entry, "pays");
            findings.Require(reward.Chance > 0 && reward.Chance * DailySpins.Steps >= chances, entry, $"has at least one of {DailySpins.Steps} chances, or it may never come");
        }

        var pay = boards.Sum(reward => ValueOf(reward.Currency) * reward.Amount * reward.Chance) / Math.Max(1, chances);
        findings.Require(pay < Math.Min(spin.FallbackDiamondCost, ValueOf(Currency.Spin)), "dailySpin, spinRewards",
            $"pay less on average ({pay:0.#} diamonds) than a spin can be bought for");

        float ValueOf(Currency currency) => currency == Currency.Diamond ? 1 : config.Currency[currency]?.ToDiamonds ?? 0;
    }
}
