namespace Brindlefog;

/// <summary>
/// What minions could do before the player started over, they learn again together. The lowest levels come first, which cost
/// least, and it goes as far as the gold does. Nothing happens until <see cref="Perform"/> is called, by whoever has paid.
/// </summary>
public sealed class CatchUp
{
    readonly Stat[] stats;

    public CatchUp(IEnumerable<IAvatar> minions, AvatarCostConfig costs, long gold)
    {
        stats = [.. minions.SelectMany(StatsOf).Where(stat => stat.Level < stat.Before)];
        foreach (var (level, cost) in costs.Levels.Index())
        {
            foreach (var stat in stats.Where(stat => stat.Level + stat.Gain == level && level < stat.Before))
            {
                if (cost.NormalUpgradeCost is not { Currency: Currency.Gold, Amount: var price } || price > gold - Price)
                    return;
                Price += price;
                stat.Gain++;
            }
        }
    }

    /// <summary>In gold; 0 when there is nothing to catch up on, or not even enough for a single step.</summary>
    public long Price { get; }

    public void Perform()
    {
        foreach (var stat in stats.Where(stat => stat.Gain > 0))
            stat.Raise(stat.Gain);
    }

    static Stat[] StatsOf(IAvatar minion) =>
    [
        new(minion.HealthUpgradeLevel, minion.MaxReachedHealthUpgradeLevel, minion.UpgradeHealth),
        new(minion.AttackUpgradeLevel, minion.MaxReachedAttackUpgradeLevel, minion.UpgradeAttack),
        new(minion.SpeedUpgradeLevel, minion.MaxReachedSpeedUpgradeLevel, minion.UpgradeSpeed),
        new(minion.SpecialUpgradeLevel, minion.MaxReachedSpecialUpgradeLevel, minion.UpgradeSpecial),
    ];

    sealed record Stat(int Level, int Before, Action<int> Raise)
    {
        public int Gain { get; set; }
    }
}
