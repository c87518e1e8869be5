/*
 * Calculates what a fight pays, with one factory method for each kind of fight and outcome. The
 * victory methods for raids share ForVictory, while event defeats and PvP fights build on
 * ForTrophies. Each factory also prepares the advertisement's share as a second, nested reward
 * that holds only the extra amount. Upgrade later adds that share to the totals, once at most.
 */
using System.Globalization;
using static Brindlefog.Framework.OverflowUtility;

namespace Brindlefog;

/// <summary>
/// The reward for a fight. The rewards for victory and defeat are both created before the fight, and the matching one is paid
/// right after it. <see cref="AdditionalReward"/> is added if the player watches an advertisement.
/// </summary>
public sealed class BattleRewards : ViewModel
{
    public long Gold { get; set; }

    public long Diamonds { get; set; }

    public long Souls { get; set; }

    public long Portals { get; set; }

    public long Trophies { get; set; }

    /// <summary>Points for a ranking, not a currency.</summary>
    public long Score { get; set; }

    /// <summary>The minion whose shards are won; -1 for none.</summary>
    public int ShardID { get; set; } = -1;

    public int ShardAmount { get; set; }

    public BattleRewards? AdditionalReward { get; set; }

    /// <summary>The total reward with the advertisement, relative to the usual one.</summary>
    public float AdditionalRewardFactor { get; init; }

    /// <summary>
    /// Empty if there is nothing to gain from an advertisement.
    /// </summary>
    public string AdditionalRewardText =>
        AdditionalReward is null ? "" : Localizer.LocalizeFormatted(LC.BATTLERESULT_GOLD, AdditionalRewardFactor);

    public bool IsUpgraded { get; private set; }

    /// <summary>
    /// Builds a new object on each read, so changing it doesn't change the reward. Score and shards
    /// aren't part of it.
    /// </summary>
    public CurrencyData Currencies => new()
    {
        Gold = Gold,
        Diamonds = Diamonds,
        Souls = Souls,
        Portals = Portals,
        Trophies = Trophies,
    };

    /// <summary>A victory in the main raid. Bonuses only apply to gold.</summary>
    public static BattleRewards ForCampaignVictory(
        Raids raids, RaidStage stage, Avatars avatars, CurrencyBoni currencyBoni, int maxStageIndex)
    {
        var rewards = ForVictory(raids, stage, avatars, maxStageIndex);
        // Replaces the plain gold from ForVictory and has to come before the next line, which
        // derives the advertisement's share from the boosted amount. With 100 gold, a bonus of 1.5
        // and an advertisement factor of 2, the reward is 150 and the share another 150.
        rewards.Gold = MultiplyFloored(stage.CurrencyReward.Gold, currencyBoni.TotalBonus(Currency.Gold));
        rewards.AdditionalReward = new() { Gold = GetAdBonus(raids.CoinMultiplierAd, rewards.Gold) };
        return rewards;
    }

    public static BattleRewards ForCampaignDefeat(Raids raids, RaidStage stage, CurrencyBoni currencyBoni)
    {
        // Both factors are multiplied first, so the amount is rounded down only once. Only gold is
        // paid; ShardID stays -1.
        var gold = MultiplyFloored(stage.CurrencyReward.Gold, currencyBoni.TotalBonus(Currency.Gold) * raids.CoinMultiplierLostBattle);
        return new()
        {
            Gold = gold,
            AdditionalRewardFactor = raids.CoinMultiplierAd,
            AdditionalReward = new() { Gold = GetAdBonus(raids.CoinMultiplierAd, gold) },
        };
    }

    public static BattleRewards ForEventVictory(Raids raids, RaidStage stage, Avatars avatars, int maxStageIndex)
    {
        var rewards = ForVictory(raids, stage, avatars, maxStageIndex);
        // An event's advertisement raises only the trophies. The other currencies are paid once,
        // without a bonus.
        rewards.AdditionalReward = new() { Trophies = GetAdBonus(raids.CoinMultiplierAd, rewards.Trophies) };
        return rewards;
    }

    /// <summary>Pays at least one trophy.</summary>
    public static BattleRewards ForEventDefeat(Raids raids, RaidStage stage) => ForTrophies(
        Math.Max(1, MultiplyFloored(stage.CurrencyReward.Trophies, raids.CoinMultiplierLostBattle)), score: 0, raids.CoinMultiplierAd);

    public static BattleRewards ForPvPVictory(RewardConfig matchReward, long score, float adMultiplier)
    {
        // Rolled once, and all currencies are taken from this result. A second roll could give
        // amounts that don't belong together.
        var currencies = RollCurrencies(matchReward);
        // The advertisement's share covers the trophies alone, as the other currencies are filled
        // in afterwards.
        var rewards = ForTrophies(currencies.Trophies, score, adMultiplier);
        (rewards.Gold, rewards.Diamonds, rewards.Souls, rewards.Portals) = (currencies.Gold, currencies.Diamonds, currencies.Souls, currencies.Portals);
        return rewards;
    }

    /// <summary>
    /// Only the trophies of the roll are kept. Unlike an event defeat there is no minimum, so 5
    /// trophies at 0.1 become 0.
    /// </summary>
    public static BattleRewards ForPvPDefeat(RewardConfig matchReward, long score, float defeatMultiplier, float adMultiplier) =>
        ForTrophies(MultiplyFloored(RollCurrencies(matchReward).Trophies, defeatMultiplier), score, adMultiplier);

    /// <summary>Adds the <see cref="AdditionalReward"/>. Further calls do nothing.</summary>
    public void Upgrade()
    {
        if (IsUpgraded || AdditionalReward is not { } additional)
            return;
        // Set before the amounts change, so that a repeated call stops at the check above.
        IsUpgraded = true;
        // A saturated sum stays at the limit of long instead of wrapping around to a negative
        // amount.
        Gold = AddSaturated(Gold, additional.Gold);
        Diamonds = AddSaturated(Diamonds, additional.Diamonds);
        Souls = AddSaturated(Souls, additional.Souls);
        Portals = AddSaturated(Portals, additional.Portals);
        Trophies = AddSaturated(Trophies, additional.Trophies);
        Score = AddSaturated(Score, additional.Score);
        // ShardID is left alone, so extra shards count for the same minion.
        ShardAmount += additional.ShardAmount;
        // The amounts are plain properties that raise nothing themselves. This single notification
        // comes last, when all totals are final.
        onPropertyChanged(nameof(Upgrade));
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"Rewards G {Gold} D {Diamonds} S {Souls} P {Portals} T {Trophies} SC {Score} SA {ShardID} x {ShardAmount}");

    /// <summary>
    /// Leaves AdditionalReward null, because the callers decide which currency the advertisement
    /// raises.
    /// </summary>
    static BattleRewards ForVictory(Raids raids, RaidStage stage, Avatars avatars, int maxStageIndex)
    {
        var pack = stage.GetShardPackReward(maxStageIndex);
        // Without a minion the reward has ShardID -1 and no shards. Reading the pack's amount
        // below relies on a minion being returned only when there is a pack.
        var avatar = avatars.GetRandomAvatarForPack(pack);
        var currencies = stage.CurrencyReward;
        return new()
        {
            Gold = currencies.Gold,
            Diamonds = currencies.Diamonds,
            Souls = currencies.Souls,
            Portals = currencies.Portals,
            Trophies = currencies.Trophies,
            Score = stage.ScoreReward,
            ShardID = avatar?.ShardId ?? -1,
            ShardAmount = avatar is null ? 0 : pack!.Amount,
            AdditionalRewardFactor = raids.CoinMultiplierAd,
        };
    }

    static BattleRewards ForTrophies(long trophies, long score, float adMultiplier) => new()
    {
        Trophies = trophies,
        Score = score,
        AdditionalRewardFactor = adMultiplier,
        AdditionalReward = new() { Trophies = GetAdBonus(adMultiplier, trophies) },
    };

    static CurrencyData RollCurrencies(RewardConfig matchReward)
    {
        var sum = new CurrencyData();
        // The roll can give several entries, and those for the same currency add up.
        foreach (var entry in Rewards.SurpriseMe(matchReward.CurrencyBoni))
            sum.Increment(entry.Currency, entry.TotalAmount);
        return sum;
    }

    /// <summary>
    /// Subtracts 1 because the base amount is already in the main reward. At a factor of 1.5, 5
    /// trophies give 2 more, rounded down from 2.5, so the total is 7.
    /// </summary>
    static long GetAdBonus(float adMultiplier, long amount) => MultiplyFloored(amount, adMultiplier - 1);
}
