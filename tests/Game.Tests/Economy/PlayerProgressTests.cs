using Brindlefog.Balance;

namespace Brindlefog.Tests;

public class PlayerProgressTests
{
    const int Nibknuckle = 3;

    /// <summary>Pays as a screen does, and runs the action once that has succeeded.</summary>
    static bool Buy(TestGame world, CurrencyData price, Action deed)
    {
        var isPaid = false;
        world.Currencies.Remove(price, paid =>
        {
            isPaid = paid;
            if (paid)
                deed();
        });
        return isPaid;
    }

    [Fact]
    public void A_new_player_can_recruit_upgrade_evolve_split_and_equip_minions()
    {
        var world = new TestGame();
        world.Currencies.Reset();
        Assert.True(world.Currencies.Gold > 0);

        // The first minion, and upgrades until the money is gone.
        var minion = world.Gain(Nibknuckle, 5);
        Assert.True(minion.IsRecruitable);
        var upgrades = 0;
        while (world.Currencies.Has(minion.AttackUpgradeCosts))
        {
            var attack = minion.AttackActionAtCurrentLevel.Value;
            Assert.True(Buy(world, minion.AttackUpgradeCosts, () => minion.UpgradeAttack(1)));
            Assert.True(minion.AttackActionAtCurrentLevel.Value > attack);
            upgrades++;
        }
        Assert.InRange(upgrades, 5, 9);

        // A second one from its shards.
        var other = world.Gain(0, 4);
        Assert.False(other.IsRecruitable);
        world.Avatars.GainSpecificShard(0, 1);
        Assert.True(other.IsRecruitable);
        Assert.Equal(2, world.Avatars.NewAvatarGainedThisSession);

        // Evolution, and the skill that comes with it.
        world.Avatars.GainSpecificShard(Nibknuckle, 95);
        world.Currencies.Add(new CurrencyData { Souls = 20000, Gold = 20000, EvolutionRed = 9, EvolutionBlue = 9, EvolutionYellow = 9 });
        var health = minion.HealthValueAtCurrentLevel;
        Assert.True(minion.CanEvolve);
        Assert.True(Buy(world, minion.EvolutionUpgradeCost, () => minion.Evolve(1)));
        Assert.True(minion.HealthValueAtCurrentLevel > health);
        Assert.Null(minion.EvolutionSpecial.EvolutionSpecial1AtCurrentLevel);
        var skills = minion.EvolutionSpecial;
        Assert.True(Buy(world, skills.CalculateUnlockCost(0, 1), () => skills.SelectEvolutionSpecial1(1)));
        Assert.True(Buy(world, skills.CalculateUpgradeCost(0, 1), () => skills.UpgradeEvolutionSpecial1(1)));
        Assert.True(skills.EvolutionSpecial1AtCurrentLevel!.Value > 0);

        // Enough shards for a copy.
        world.Avatars.GainSpecificShard(Nibknuckle, 220);
        Assert.True(minion.CanSplit);
        Assert.True(Buy(world, minion.SplitCost, () => world.Avatars.Split(minion)));
        var copy = world.Avatars.AllAvatars[^1];
        Assert.Equal((Nibknuckle, 25, 300), (copy.ShardId, copy.Shards, minion.Shards));

        // An artefact found, worn, upgraded and sold.
        world.Rewards.Enqueue(new RewardConfig { ArtefactBoni = { new(Rarity.Rare, 1) } });
        world.Rewards.Update();
        world.Rewards.Reward(world.Rewards.NextArtefactRewardGeneration!.GenerateArtefact(world.Artefacts)!);
        var artefact = Assert.Single(world.Artefacts.AllArtefacts);
        var slot = minion.ArtefactSlots.First();
        Assert.True(Buy(world, slot.UnlockCost, slot.Unlock));
        world.Artefacts.AddToSlot(artefact, slot);
        Assert.Equal(artefact, Assert.Single(minion.Artefacts));
        Assert.True(Buy(world, artefact.UpgradeSoulCost, () => artefact.Upgrade(1)));
        var price = artefact.SeelPrice;
        Assert.True(world.Artefacts.Remove(artefact, minion));
        world.Currencies.Add(Currency.Soul, price);
        Assert.Empty(minion.Artefacts);

        // The squad, and all of it after a restart.
        world.Avatars.AddToActiveSquad(copy);
        world.Avatars.AddToActiveSquad(minion);
        var later = world.Restart();
        Assert.Equal([copy.Id, minion.Id], later.Avatars.RaidAvatars.Select(avatar => avatar.Id));
        Assert.Equal(minion.AttackActionAtCurrentLevel.Value, later.Avatars.AllAvatars[0].AttackActionAtCurrentLevel.Value);
        Assert.Equal((world.Currencies.Souls, 1), (later.Currencies.Souls, later.Avatars.AllAvatars[0].UnlockedArtefactSlots));
    }

    [Fact]
    public void In_the_first_hour_the_player_can_buy_something_at_least_every_three_minutes()
    {
        var player = new Player(ShippedConfiguration.Shared, seed: 1);
        player.PlayUntil(3600);
        Assert.InRange(player.Purchases[0], 0, 60);
        Assert.InRange(player.LongestWait, 0, 3 * 60);
    }
}
