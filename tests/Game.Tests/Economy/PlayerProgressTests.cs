/*
 * Checks that what a player owns and earns is enough to make progress. The first test leads one
 * minion through upgrades, evolution, a skill, a split, an artefact and a restart, and each stage
 * uses the shards and money the earlier ones left, so the order of its steps matters. `Buy` pays
 * for each step there and runs it only if the payment succeeds. The second test leaves the buying
 * to a simulated player and checks the times between purchases.
 */
using Brindlefog.Balance;

namespace Brindlefog.Tests;

public class PlayerProgressTests
{
    const int Nibknuckle = 3;

    /// <summary>Pays as a screen does, and runs the action once that has succeeded.</summary>
    static bool Buy(TestGame game, CurrencyData price, Action action)
    {
        // Stays false unless the callback has run before `Remove` returns, so the assertions on
        // `Buy` also rely on an immediate answer.
        var isPaid = false;
        game.Currencies.Remove(price, paid =>
        {
            isPaid = paid;
            if (paid)
                action();
        });
        return isPaid;
    }

    [Fact]
    public void A_new_player_can_recruit_upgrade_evolve_split_and_equip_minions()
    {
        var game = new TestGame();
        game.Currencies.Reset();
        Assert.True(game.Currencies.Gold > 0);

        // The first minion, and upgrades until the money is gone.
        var minion = game.Gain(Nibknuckle, 5);
        Assert.True(minion.IsRecruitable);
        var upgrades = 0;
        // The costs are read again in each round because an upgrade changes them. The loop ends
        // when the next one is beyond the balance, which has to happen after five to nine
        // upgrades.
        while (game.Currencies.Has(minion.AttackUpgradeCosts))
        {
            var attack = minion.AttackActionAtCurrentLevel.Value;
            Assert.True(Buy(game, minion.AttackUpgradeCosts, () => minion.UpgradeAttack(1)));
            Assert.True(minion.AttackActionAtCurrentLevel.Value > attack);
            upgrades++;
        }
        Assert.InRange(upgrades, 5, 9);

        // A second one from its shards.
        var other = game.Gain(0, 4);
        // Four shards are one short: the fifth, added next, makes the minion recruitable.
        Assert.False(other.IsRecruitable);
        game.Avatars.GainSpecificShard(0, 1);
        Assert.True(other.IsRecruitable);
        Assert.Equal(2, game.Avatars.NewAvatarGainedThisSession);

        // Evolution, and the skill that comes with it.
        game.Avatars.GainSpecificShard(Nibknuckle, 95);
        game.Currencies.Add(new CurrencyData { Souls = 20000, Gold = 20000, EvolutionRed = 9, EvolutionBlue = 9, EvolutionYellow = 9 });
        var health = minion.HealthValueAtCurrentLevel;
        Assert.True(minion.CanEvolve);
        Assert.True(Buy(game, minion.EvolutionUpgradeCost, () => minion.Evolve(1)));
        Assert.True(minion.HealthValueAtCurrentLevel > health);
        // Evolving alone gives no skill. It has to be unlocked by selecting it, and only then can
        // it be upgraded.
        Assert.Null(minion.EvolutionSpecial.EvolutionSpecial1AtCurrentLevel);
        var skills = minion.EvolutionSpecial;
        Assert.True(Buy(game, skills.CalculateUnlockCost(0, 1), () => skills.SelectEvolutionSpecial1(1)));
        Assert.True(Buy(game, skills.CalculateUpgradeCost(0, 1), () => skills.UpgradeEvolutionSpecial1(1)));
        Assert.True(skills.EvolutionSpecial1AtCurrentLevel!.Value > 0);

        // Enough shards for a copy.
        game.Avatars.GainSpecificShard(Nibknuckle, 220);
        Assert.True(minion.CanSplit);
        Assert.True(Buy(game, minion.SplitCost, () => game.Avatars.Split(minion)));
        // A split appends the copy to the end of the list. Of the 5 + 95 + 220 = 320 shards given
        // to the minion, 300 remain, and the copy starts with 25.
        var copy = game.Avatars.AllAvatars[^1];
        Assert.Equal((Nibknuckle, 25, 300), (copy.ShardId, copy.Shards, minion.Shards));

        // An artefact found, worn, upgraded and sold.
        game.Rewards.Enqueue(new RewardConfig { ArtefactBoni = { new(Rarity.Rare, 1) } });
        // `Update` turns the queued configuration into an offer, from which the artefact is
        // generated and then credited.
        game.Rewards.Update();
        game.Rewards.Reward(game.Rewards.NextArtefactRewardGeneration!.GenerateArtefact(game.Artefacts)!);
        var artefact = Assert.Single(game.Artefacts.AllArtefacts);
        var slot = minion.ArtefactSlots.First();
        Assert.True(Buy(game, slot.UnlockCost, slot.Unlock));
        game.Artefacts.AddToSlot(artefact, slot);
        Assert.Equal(artefact, Assert.Single(minion.Artefacts));
        Assert.True(Buy(game, artefact.UpgradeSoulCost, () => artefact.Upgrade(1)));
        // Removing the artefact pays nothing by itself, so the price is read first and credited
        // separately.
        var price = artefact.SeelPrice;
        Assert.True(game.Artefacts.Remove(artefact, minion));
        game.Currencies.Add(Currency.Soul, price);
        Assert.Empty(minion.Artefacts);

        // The squad, and all of it after a restart.
        game.Avatars.AddToActiveSquad(copy);
        game.Avatars.AddToActiveSquad(minion);
        var later = game.Restart();
        // The restarted game has its own objects, so ids are compared. The copy joined first and
        // therefore leads the squad.
        Assert.Equal([copy.Id, minion.Id], later.Avatars.RaidAvatars.Select(avatar => avatar.Id));
        Assert.Equal(minion.AttackActionAtCurrentLevel.Value, later.Avatars.AllAvatars[0].AttackActionAtCurrentLevel.Value);
        Assert.Equal((game.Currencies.Souls, 1), (later.Currencies.Souls, later.Avatars.AllAvatars[0].UnlockedArtefactSlots));
    }

    [Fact]
    public void In_the_first_hour_the_player_can_buy_something_at_least_every_three_minutes()
    {
        // A fixed seed makes the simulated hour repeatable. The first purchase must come within a
        // minute, and no wait may exceed 180 seconds.
        var player = new Player(ShippedConfiguration.Shared, seed: 1);
        player.PlayUntil(3600);
        Assert.InRange(player.PurchaseTimes[0], 0, 60);
        Assert.InRange(player.LongestWait, 0, 3 * 60);
    }
}
