using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>What it costs and pays to reset after coming far, and to go back there by portals alone.</summary>
sealed class PortalReport(ConfigData config)
{
    public void Print()
    {
        var price = config.Currency.GetConversionRateToDiamonds(Currency.Portal);
        foreach (var depth in new[] { 50, 100, 150, 200, 250, config.Raids.MainRaid.Stages.Count })
        {
            var stages = config.Raids.MainRaid.Stages.Take(depth).Select(stage => stage.Rewards).ToList();
            var jumps = (depth + UsePortalView.VM.SKIP_LEVEL_PORTAL - 1) / UsePortalView.VM.SKIP_LEVEL_PORTAL;
            var (portals, diamonds) = (stages.Sum(pay => pay.Currency.Portals), stages.Sum(pay => pay.Currency.Diamonds));
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"to stage {depth}: {jumps} portals; the skipped stages pay {portals} portals and {diamonds} diamonds, "
                + $"so the way costs {(jumps - portals) * price - diamonds:0} diamonds in all. It also pays {stages.Sum(pay => pay.Currency.Souls)} souls on the road, "
                + $"{depth * config.Reset.SoulsPerRaidStage:0} for the reset, {stages.Count(pay => pay.ShardPack is not null)} packs of shards "
                + $"and {Stringonicer.MakeFancyNumberString(stages.Sum(pay => (double)pay.Currency.Gold))} gold"));
        }
    }
}
