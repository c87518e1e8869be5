/*
 * Tests the reward queue without its dialogs. `Enqueue` stores rewards, `Update` makes them
 * available through the `Next` properties, and `Reward` credits them and removes them from the
 * queue. `TakeAll` repeats this until nothing is offered and returns a text for each reward, so a
 * test can compare contents and order in one list. `Shards` and `Pack` build the avatar entries,
 * and `Restart` creates a second game from the save to show what was kept.
 */
namespace Brindlefog.Tests;

public class RewardsTests
{
    /// <summary>
    /// Names one particular minion. A weight of zero means that the entry is not part of a draw but
    /// given in any case.
    /// </summary>
    static RewardAvatarConfig Shards(int shardId, int amount, int weight = 0) =>
        new(Rarity.Common, AvatarFaction.All, AvatarType.All, amount, shardId, weight);

    /// <summary>
    /// Names no minion, so one of the given rarity is chosen when the reward is generated.
    /// </summary>
    static RewardAvatarConfig Pack(Rarity rarity, int amount, int weight = 0) =>
        new(rarity, AvatarFaction.All, AvatarType.All, amount, weight: weight);

    static T Deserialize<T>(string text) => JsonSerializer.Default.Deserialize<T>(text)!;

    /// <summary>
    /// Enqueues as a purchase: it may carry a bonus and boosted gold, and it is not forced through
    /// during a fight.
    /// </summary>
    static void Buy(TestGame game, RewardConfig item, RewardConfig? bonus = null, bool boost = false) =>
        game.Rewards.Enqueue(item, bonus, forceReward: false, applyResetGoldBonus: boost);

    /// <summary>Takes all rewards as the dialogs do, and lists them.</summary>
    internal static List<string> TakeAll(TestGame game)
    {
        var taken = new List<string>();
        // `Update` runs before each check, so that waiting rewards can move up before the loop
        // decides that it is done.
        for (game.Rewards.Update(); game.Rewards.AnyNextRewards; game.Rewards.Update())
        {
            var rewards = game.Rewards;
            // The order of these branches is the order in the returned list, on which the expected
            // lists of the tests depend: currency, shards, artefacts, stones, traps, ad-free time,
            // profile, pass.
            if (rewards.NextCurrencyReward is { } currency)
                Take(currency, rewards.Reward);
            else if (rewards.NextShardRewardGeneration is { } shard)
                Take(shard.GenerateShard(game.Avatars)!, rewards.Reward);
            else if (rewards.NextArtefactRewardGeneration is { } artefact)
                Take(artefact.GenerateArtefact(game.Artefacts)!, rewards.Reward);
            else if (rewards.NextEvolutionStoneReward is { } stone)
                Take(stone.GenerateEvolutionStone(), rewards.Reward);
            else if (rewards.NextTrapReward is { } trap)
                Take(trap, rewards.Reward);
            else if (rewards.NextAdFreeReward is { } adFree)
                Take(adFree, rewards.Reward);
            else if (rewards.NextProfileReward is { } profile)
                Take(profile, rewards.Reward);
            else
                Take(rewards.NextPassReward!, rewards.Reward);
        }
        return taken;

        void Take<T>(T reward, Action<T> credit)
        {
            // The text is made before crediting. The colour of a stone is random, so stones are
            // listed without it.
            taken.Add(reward switch
            {
                ShardData shard => $"{shard.Amount} shards of {shard.ShardId}",
                ArtefactData artefact => $"{artefact.Rarity} artefact",
                CurrencyData currency => currency.JustEvolutionStones ? "stones" : $"{currency.Gold}G {currency.Diamonds}D",
                _ => reward!.GetType().Name,
            });
            credit(reward);
            // A second click must not credit it again.
            credit(reward);
        }
    }

    [Fact]
    public void Queued_rewards_survive_a_restart_and_are_given_once_in_order()
    {
        var game = new TestGame();
        // Enqueued this way, the artefact entry with 3 gives a single artefact, while in a
        // purchase an entry with 2 gives two.
        game.Rewards.Enqueue(new RewardConfig
        {
            CurrencyBoni = { new(Currency.Gold, 100, 20) },
            AvatarBoni = { Shards(3, 5) },
            ArtefactBoni = { new(Rarity.Epic, 3) },
            AdFreeBoni = { new(60) },
            ProfileBoni = { new([1, 2], [3]) },
            PassBoni = { new([PassType.SOUL, PassType.PORTAL]) },
            TrapBoni = { new(3, 2) },
            EvolutionStoneBoni = { new(EvolutionStoneType.All, 6) },
        });
        // Turns the configuration into offers before the restart, so these must be in the save as
        // well.
        game.Rewards.Update();

        var later = game.Restart();
        Assert.Equal(
            [
                "120G 0D", "5 shards of 3", "Epic artefact", "stones",
                "RewardTrapConfig", "RewardAdFreeTimeConfig", "RewardProfileConfig", "RewardPassConfig",
            ],
            TakeAll(later));
        Assert.Equal([PassType.SOUL, PassType.PORTAL], later.Save.Achievements.OwnedPasses);
        Assert.InRange(later.Ads.RemainingAdsFreeDuration.TotalSeconds, 1, 60);
        Assert.Equal(2, later.Save.Traps.GetAmountOfTrapType(3));
        Assert.Equal([1, 2], later.Save.Profile.UnlockedProfilePictures);
        Assert.Equal([3], later.Save.Profile.UnlockedProfileFrames);
        var balance = later.Save.Currency;
        // Eight saves match the eight rewards taken, although `TakeAll` credits each of them
        // twice: the second call must not save either.
        Assert.Equal((120, 6, 1, 8),
            (balance.Gold, balance.EvolutionBlue + balance.EvolutionRed + balance.EvolutionYellow, later.Artefacts.ArtefactCount, later.SaveCount));
        // Taken rewards must have left the save too, or another restart would give them again.
        Assert.Empty(TakeAll(later.Restart()));
    }

    [Fact]
    public void A_purchase_gives_one_of_the_weighted_rewards_or_all_if_none_has_a_weight()
    {
        var game = new TestGame { GoldBoost = 50 };
        Buy(game, new()
        {
            CurrencyBoni = { new(Currency.Gold, 100), new(Currency.Diamond, 5) },
            AvatarBoni = { Shards(3, 1), Shards(4, 2), Pack(Rarity.Epic, 3) },
            ArtefactBoni = { new(Rarity.Common, 2), new(Rarity.Epic, 1) },
        }, boost: true);
        var taken = TakeAll(game);
        // No entry has a weight, so all are given, and the currencies are merged into one reward.
        // The boost of 50 percent turns 100 gold into 150 and leaves the diamonds alone.
        Assert.Equal(["150G 5D", "1 shards of 3", "2 shards of 4"], taken[..3]);
        Assert.StartsWith("3 shards of ", taken[3]);
        Assert.Equal(Rarity.Epic, game.Avatars.AllAvatars[^1].Rarity);
        Assert.Equal(["Common artefact", "Common artefact", "Epic artefact"], taken[4..]);

        // With weights 1 and 3 exactly one of the two entries is drawn. The bonus comes on top of
        // it, and first in the list because it is currency.
        Buy(game,
            new() { AvatarBoni = { Shards(3, 50, weight: 1), Shards(4, 5, weight: 3) } },
            bonus: new() { CurrencyBoni = { new(Currency.Gold, 7) } });
        taken = TakeAll(game);
        Assert.Equal("7G 0D", taken[0]);
        Assert.Contains(taken[1], (string[])["50 shards of 3", "5 shards of 4"]);
    }

    [Fact]
    public void Rewards_wait_for_the_end_of_a_fight_unless_they_are_forced()
    {
        var game = new TestGame();
        game.Views.NavigateTo(new FakeViews.Fight());
        game.Rewards.Enqueue(new CurrencyData(Currency.Gold, 1));
        game.Rewards.Update();
        Assert.False(game.Rewards.AnyNextRewards);
        // A forced reward also releases the gold that was already waiting. The gold queued
        // afterwards waits again, so forcing does not open the queue for the rest of the fight.
        game.Rewards.Enqueue(new() { TrapBoni = { new(1, 1) } }, null, forceReward: true, applyResetGoldBonus: false);
        Assert.Equal(["1G 0D", "RewardTrapConfig"], TakeAll(game));
        game.Rewards.Enqueue(new CurrencyData(Currency.Gold, 1));
        game.Rewards.Update();
        Assert.False(game.Rewards.AnyNextRewards);
    }

    /// <summary>Its own configuration, because the results may never change: players have such seeds in their saves.</summary>
    const string SmallConfiguration = """
        {
          "avatars": { "avatars": [
            { "shardId": 0, "rarity": 1, "faction": 1, "type": 1, "ingameReceivable": true },
            { "shardId": 1, "rarity": 1, "faction": 2, "type": 2, "ingameReceivable": true },
            { "shardId": 2, "rarity": 2, "faction": 4, "type": 4, "ingameReceivable": true },
            { "shardId": 3, "rarity": 2, "faction": 8, "type": 1, "ingameReceivable": true } ] },
          "artefacts": {
            "rarities": [
              { "rarity": 1, "name": "plain", "factor": 1.5, "probability": 5 },
              { "rarity": 2, "name": "fine", "factor": 2, "probability": 5 } ],
            "prefixes": [ { "name": "red", "healthMax": 20 }, { "name": "blue", "speedMax": 20 } ],
            "suffixes": [ { "name": "of old", "attackMax": 20 }, { "name": "of late", "specialMax": 20 } ],
            "bases": [ { "name": "hat", "healthMin": 5, "healthMax": 9 }, { "name": "sock", "specialMin": 5, "specialMax": 9 } ] }
        }
        """;

    /// <summary>
    /// The artefact is written as its name followed by health, speed, attack and special. Negative
    /// seeds and the largest integer are included because saves may hold any of them.
    /// </summary>
    [Theory]
    [InlineData(1, "plain;blue;sock;of late 0 19 0 22", "10 of 0", "EvolutionYellow")]
    [InlineData(-7, "fine;red;sock;of old 10 0 16 10", "20 of 2", "EvolutionYellow")]
    [InlineData(-77, "plain;red;sock;of late 9 0 0 7", "10 of 1", "EvolutionBlue")]
    [InlineData(int.MaxValue, "plain;blue;hat;of old 13 30 7 0", "10 of 1", "EvolutionYellow")]
    public void A_saved_seed_gives_the_same_rewards_as_in_earlier_versions(int seed, string artefact, string shards, string stone)
    {
        var game = new TestGame(config: Deserialize<ConfigData>(SmallConfiguration));
        var generated = game.Artefacts.GenerateRandomArtefact(seed)!;
        // Read from text, as out of a save, so the property names are covered too. Only the
        // interpolated first piece needs doubled braces.
        var minion = Deserialize<ShardRewardGenerationData>($"{{ \"seed\": {seed}, \"possibleRewards\": [ "
            + "{ \"rarity\": 1, \"faction\": 31, \"type\": 7, \"amount\": 10, \"weight\": 1 }, "
            + "{ \"rarity\": 2, \"faction\": 31, \"type\": 7, \"amount\": 20, \"weight\": 1 } ] }").GenerateShard(game.Avatars)!;
        var stones = Deserialize<EvolutionStoneRewardGenerationData>($"{{ \"seed\": {seed}, \"rewardConfig\": {{ \"amount\": 1 }} }}");

        Assert.Equal(artefact, $"{generated.Name} {generated.Health} {generated.Speed} {generated.Attack} {generated.Special}");
        Assert.Equal((shards, stone), ($"{minion.Amount} of {minion.ShardId}", stones.GenerateEvolutionStone().ToCurrency().ToString()));
    }

    [Fact]
    public void An_offered_reward_stays_the_same_after_a_restart_until_the_player_rerolls_it()
    {
        var game = new TestGame();
        // The weights make this a draw of one pack. The pack enqueued below stands behind it in
        // the queue.
        Buy(game, new()
        {
            AvatarBoni = { Pack(Rarity.Common, 1, weight: 1), Pack(Rarity.Rare, 2, weight: 1), Pack(Rarity.Epic, 3, weight: 1) },
            EvolutionStoneBoni = { new(EvolutionStoneType.All, 1) },
        });
        game.Rewards.Enqueue(new RewardConfig { AvatarBoni = { Pack(Rarity.All, 4) } });
        game.Rewards.Update();
        var offer = game.Rewards.NextShardRewardGeneration!;
        var shown = offer.GenerateShard(game.Avatars)!;
        for (var i = 0; i < 3; i++)
        {
            var later = game.Restart();
            later.Rewards.Update();
            var again = later.Rewards.NextShardRewardGeneration!.GenerateShard(later.Avatars)!;
            Assert.Equal((shown.ShardId, shown.Amount), (again.ShardId, again.Amount));
            // The reward behind the offered one must survive the restart unchanged as well, and
            // rerolling the first must not affect it.
            Assert.Equal(
                game.Save.Rewards.ShardRewards[1].GenerateShard(game.Avatars)!.ShardId,
                later.Save.Rewards.ShardRewards[1].GenerateShard(later.Avatars)!.ShardId);

            // Lowering the number of rerolls makes the same offer generate another minion, and the
            // one shown before is passed along because it must not come up again. Three rounds
            // take the number from 3 to 0.
            game.Rewards.SetNextShardRewardRerolls(offer.Rerolls - 1);
            var next = offer.GenerateShard(game.Avatars, shown)!;
            Assert.NotEqual(shown.ShardId, next.ShardId);
            shown = next;
        }
        Assert.Equal((0, 3), (offer.Rerolls, offer.StartRerolls));

        // Takes the shard rewards one after another until the stone is offered. Index 0 is the
        // next one in the saved list, since a credited reward leaves it.
        game.Rewards.Reward(shown);
        game.Rewards.Reward(game.Save.Rewards.ShardRewards[0].GenerateShard(game.Avatars)!);
        game.Rewards.Update();
        game.Rewards.Reward(game.Save.Rewards.ShardRewards[0].GenerateShard(game.Avatars)!);
        game.Rewards.Update();
        var stones = game.Rewards.NextEvolutionStoneReward!;
        var colour = stones.GenerateEvolutionStone().ToCurrency();
        // The number of rerolls decides the colour here too, although no earlier stone is passed
        // in.
        game.Rewards.SetNextEvolutionStoneRewardRerolls(0);
        Assert.NotEqual(colour, stones.GenerateEvolutionStone().ToCurrency());
    }

    [Fact]
    public void Shards_of_a_removed_minion_are_replaced_by_others_and_do_not_block_the_queue()
    {
        // No minion has the ids 998 and 999. Each of the three purchases and rewards must still
        // give its 7, 8 or 9 shards, to other minions.
        var game = new TestGame();
        Buy(game, new() { AvatarBoni = { Shards(999, 7) } });
        Buy(game, new() { AvatarBoni = { Shards(998, 8, weight: 1), Shards(999, 8, weight: 1) } });
        game.Rewards.Enqueue(new RewardConfig { AvatarBoni = { new(Rarity.Epic, AvatarFaction.Beasts, AvatarType.Tank, 9, 999) } });

        Assert.Equal(3, TakeAll(game).Count);
        Assert.Equal(7 + 8 + 9, game.Avatars.AllAvatars.Sum(avatar => avatar.Shards));
        // A replacement keeps to the rarity that the entry asks for.
        Assert.Contains(game.Avatars.AllAvatars, avatar => avatar is { Rarity: Rarity.Epic, Shards: >= 9 });
    }

    [Fact]
    public void A_reward_that_consists_only_of_trophies_is_credited()
    {
        var game = new TestGame();
        game.Rewards.Enqueue(JsonSerializer.Default.Deserialize<RewardConfig>("""{"currency":[{"currency":7,"amount":10}]}""")!);
        // The returned list is ignored, because its text names only gold and diamonds. Trophies
        // alone must still count as a reward that can be offered and credited.
        TakeAll(game);
        Assert.Equal(10, game.Currencies.Trophies);
    }

    [Fact]
    public void A_reward_that_cannot_be_generated_is_skipped_without_reseeding_the_shared_random()
    {
        var game = new TestGame();
        game.Rewards.Enqueue(new RewardConfig
        {
            AvatarBoni = { Shards(3, 5) },
            ArtefactBoni = { new(Rarity.Epic, 1) },
            TrapBoni = { new(1, 1) },
            PassBoni = { new([PassType.SOUL]) },
        });
        // Notes the first value after seeding and seeds again. If the restart or the update seeded
        // the shared generator or drew from it, the last assertion would get another value.
        RandomGenerator.Shared.Seed(5);
        var next = RandomGenerator.Shared.Value();
        RandomGenerator.Shared.Seed(5);

        // An empty configuration has no minions or artefacts, so those two rewards can't be
        // generated. The pass must be offered all the same.
        var empty = game.Restart(new ConfigData());
        empty.Rewards.Update();

        Assert.NotNull(empty.Rewards.NextPassReward);
        Assert.Equal(next, RandomGenerator.Shared.Value());
    }

    [Fact]
    public void Boosted_gold_is_rounded_down_and_does_not_overflow()
    {
        var game = new TestGame { GoldBoost = 50 };
        // 3 * 1.5 = 4.5 becomes 4, and the largest value stays as it is instead of wrapping round.
        Assert.Equal([150, 4, long.MaxValue], new[] { 100, 3, long.MaxValue }.Select(game.Rewards.ApplyGoldBoost));
        // Amount and bonus together are 4,294,967,294, and half as much again is about 6.44
        // billion, so both the sum and the boost need more than 32 bits.
        Buy(game, new() { CurrencyBoni = { new(Currency.Gold, int.MaxValue, int.MaxValue) } }, boost: true);
        TakeAll(game);
        Assert.InRange(game.Currencies.Gold, 6_400_000_000, 6_500_000_000);
    }

    [Fact]
    public void Entries_are_drawn_by_weight_and_SurpriseMe_adds_all_entries_without_a_weight()
    {
        // The last number is the weight: traps 1 and 3 take part in the draw with 3 to 1, traps 0
        // and 2 do not.
        RewardTrapConfig[] traps = [new(0, 1, 0), new(1, 1, 3), new(2, 1, 0), new(3, 1, 1)];
        var drawn = Enumerable.Range(0, 4000).Select(_ => Assert.Single(Rewards.randomWeighted(traps)).ID).CountBy(id => id).ToDictionary();
        Assert.Equal([1, 3], drawn.Keys.Order());
        // Three quarters of 4000 draws are 3000, and the margin of 200 allows for chance.
        Assert.InRange(drawn[1], 2800, 3200);
        // The drawn entry comes first and is skipped, and those without a weight follow in their
        // given order.
        Assert.Equal([0, 2], Rewards.SurpriseMe(traps).Skip(1).Select(trap => trap.ID));
        Assert.Empty(Rewards.randomWeighted<RewardTrapConfig>(null));
    }
}
