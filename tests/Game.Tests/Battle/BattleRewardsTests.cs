/*
 * Checks the amounts that BattleRewards works out for victories and defeats in the campaign, in
 * event raids and in the arena, and that a reward is credited in full. Stage builds a raid with a
 * single stage that pays the given currencies. Its multipliers, 2 for an ad and 0.25 for a defeat,
 * are behind the expected numbers of the raid tests.
 */
namespace Brindlefog.Tests;

public class BattleRewardsTests
{
    readonly TestGame game = new();

    [Fact]
    public void Main_raid_stages_pay_gold_with_bonuses_and_a_part_of_it_after_a_defeat()
    {
        game.GoldBoost = 50;
        var (raids, stage) = Stage(new() { Gold = 105, Souls = 3 });
        var boni = new CurrencyBoni(new(), game.Ads, game);

        var won = BattleRewards.ForCampaignVictory(raids, stage, game.Avatars, boni, maxStageIndex: 0);
        // 105 gold plus 50 % is 157.5, cut to 157, while souls get no bonus. The ad doubles the
        // gold, so the additional reward is another 157.
        Assert.Equal((157, 3, 157), (won.Gold, won.Souls, won.AdditionalReward!.Gold));
        won.Upgrade();
        // The second call must add nothing: 157 + 157 is 314, not 471.
        won.Upgrade();
        Assert.Equal((314, 3), (won.Gold, won.Souls));

        var lost = BattleRewards.ForCampaignDefeat(raids, stage, boni);
        // A quarter of the 157 gold is 39.25, cut to 39.
        Assert.Equal((39, 0, 39, -1), (lost.Gold, lost.Souls, lost.AdditionalReward!.Gold, lost.ShardID));
    }

    [Fact]
    public void Event_raids_pay_at_least_one_trophy_even_after_a_defeat()
    {
        var (raids, stage) = Stage(new() { Trophies = 3 });
        var won = BattleRewards.ForEventVictory(raids, stage, game.Avatars, maxStageIndex: 0);
        Assert.Equal((3, 3), (won.Trophies, won.AdditionalReward!.Trophies));
        // A quarter of 3 trophies is 0.75, which would be cut to 0 without the minimum of 1.
        Assert.Equal(1, BattleRewards.ForEventDefeat(raids, stage).Trophies);
    }

    [Fact]
    public void Gold_rewards_beyond_32_bits_are_credited_in_full()
    {
        var (raids, stage) = Stage(new() { Gold = 1L << 40 });
        var won = BattleRewards.ForCampaignVictory(raids, stage, game.Avatars, new(new(), game.Ads, game), maxStageIndex: 0);
        won.ShardID = 7;
        won.ShardAmount = 5;
        var previousGold = game.Save.Currency.Gold;
        game.Rewards.Reward(won);
        Assert.Equal(previousGold + (1L << 40), game.Save.Currency.Gold);
        // The save count of 1 shows that gold and shards are stored together in one save.
        Assert.Equal((7, 5, 1), (game.Avatars.AllAvatars[0].ShardId, game.Avatars.AllAvatars[0].Shards, game.SaveCount));
    }

    [Fact]
    public void An_arena_defeat_pays_no_gold_and_only_a_part_of_the_trophies()
    {
        var match = new RewardConfig { CurrencyBoni = [new(Currency.Gold, 40), new(Currency.Trophy, 10, 5)] };
        var won = BattleRewards.ForPvPVictory(match, score: 20, adMultiplier: 3);
        // 10 and 5 trophies make 15. A multiplier of 3 means two more times that amount, so the ad
        // adds 30.
        Assert.Equal((40, 15, 20, 30), (won.Gold, won.Trophies, won.Score, won.AdditionalReward!.Trophies));
        var lost = BattleRewards.ForPvPDefeat(match, score: 5, defeatMultiplier: 0.5f, adMultiplier: 3);
        // Half of 15 is cut to 7 before the ad multiplier applies, hence 14 and not 15.
        Assert.Equal((0, 7, 5, 14), (lost.Gold, lost.Trophies, lost.Score, lost.AdditionalReward!.Trophies));
    }

    (Raids, RaidStage) Stage(CurrencyData currencies)
    {
        var config = new RaidsConfig
        {
            GeneralConfig = new() { CoinMultiplierAd = 2, CoinMultiplierLost = 0.25f },
            MainRaid = new() { Stages = [new() { Level = 1, Rewards = new() { Currency = currencies } }] },
        };
        var raids = new Raids(config, new(), new RaidGenerator(config, game.SquadGenerator), () => DateTime.UtcNow);
        return (raids, raids.MainRaid.CurrentStage);
    }
}
