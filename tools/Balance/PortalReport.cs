/*
 * Compares, for a row of stages up to the last one of the main raid, the portals needed to skip
 * there with the rewards of the skipped stages. It reads only the configuration and simulates no
 * player.
 */
using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>Shows what it costs and pays to reset at a stage and to return to it by portals alone.</summary>
sealed class PortalReport(ConfigData config)
{
    public void Print()
    {
        var price = config.Currency.GetConversionRateToDiamonds(Currency.Portal);
        foreach (var stage in new[] { 50, 100, 150, 200, 250, config.Raids.MainRaid.Stages.Count })
        {
            var rewards = config.Raids.MainRaid.Stages.Take(stage).Select(skipped => skipped.Rewards).ToList();
            // Rounds up, since a begun step takes a whole portal. If one portal skipped 10 stages,
            // 95 stages would need (95 + 9) / 10 = 10.
            var usedPortals = (stage + UsePortalView.VM.SKIP_LEVEL_PORTAL - 1) / UsePortalView.VM.SKIP_LEVEL_PORTAL;
            var (portals, diamonds) = (rewards.Sum(reward => reward.Currency.Portals), rewards.Sum(reward => reward.Currency.Diamonds));
            // Portals earned on the way are offset before the price applies. With 20 used, 5
            // earned, a price of 50 and 100 diamonds earned, the cost is 15 * 50 - 100 = 650. A
            // negative cost means that returning pays.
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"to stage {stage}: {usedPortals} portals; the skipped stages pay {portals} portals and {diamonds} diamonds, "
                + $"so returning costs {(usedPortals - portals) * price - diamonds:0} diamonds in all. "
                + $"It also pays {rewards.Sum(reward => reward.Currency.Souls)} souls on the road, "
                + $"{stage * config.Reset.SoulsPerRaidStage:0} for the reset, {rewards.Count(reward => reward.ShardPack is not null)} packs of shards "
                + $"and {Stringonicer.MakeFancyNumberString(rewards.Sum(reward => (double)reward.Currency.Gold))} gold"));
        }
    }
}
