using System.Globalization;

namespace Brindlefog.Balance;

/// <summary>Whoever has come far once can start over and go back there without a fight: what such a round costs, and what it pays.</summary>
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
                $"to stage {depth}: {jumps} portals; back come {portals} portals and {diamonds} diamonds, "
                + $"so it costs {(jumps - portals) * price - diamonds:0} diamonds and pays {stages.Sum(pay => pay.Currency.Souls)} souls on the road, "
                + $"{depth * config.Reset.SoulsPerRaidStage:0} for starting over, {stages.Count(pay => pay.ShardPack is not null)} packs of shards "
                + $"and {Stringonicer.MakeFancyNumberString(stages.Sum(pay => (double)pay.Currency.Gold))} gold"));
        }
    }
}
