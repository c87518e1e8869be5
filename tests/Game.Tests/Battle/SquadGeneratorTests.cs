/*
 * Tests how squads are built and how the resulting fights go. The first tests take squads from a
 * TestGame: the player's own, which remember placements and get ad boosts, and those made from
 * data published by other players, which may be invalid or incomplete. The last two tests are
 * about balance: they play early stages with 40 seeds and accept a range of victories instead of
 * one fixed result.
 */
using Brindlefog.Balance;

namespace Brindlefog.Tests;

public class SquadGeneratorTests
{
    readonly TestGame game = new();

    [Fact]
    public void The_raid_squad_remembers_where_the_player_has_placed_its_units()
    {
        var tonka = game.Gain(18, 5);
        // This minion is gained but not added to the squad, so Assert.Single below also shows that
        // it stays out.
        game.Gain(3, 5);
        game.Avatars.AddToActiveSquad(tonka);
        var unit = Assert.Single(game.Avatars.RaidSquad.Members);
        Assert.Equal((18, 0), (unit.Id, unit.Placement));
        unit.Place(7);
        Assert.Equal(7, game.Avatars.RaidSquad.Members[0].Placement);
    }

    [Fact]
    public void Ad_boosts_strengthen_the_players_squad_but_not_arena_opponents()
    {
        var tonka = game.Gain(18, 5);
        game.Avatars.PvPGroup.AddEntry(tonka, 3);
        game.Avatars.UpdatePublicGameData();
        game.Ads.ExtendAllBoniALittleBit();

        var opponents = game.Avatars.SquadFromGameData(game.Save.PublicGame, isPlayer: false);
        // Both squads hold the same minion, so 1.1 against 1 comes from the ad boost alone.
        Assert.Equal((1.1f, 1), (GetAttackBonus(game.Avatars.PvPSquad), GetAttackBonus(opponents)));

        static float GetAttackBonus(ISquad squad) => ((IBattleAvatar)squad.Members[0]).StatBonusFunc().AttackBonus;
    }

    [Fact]
    public void Invalid_squad_data_from_other_players_becomes_a_valid_squad()
    {
        var published = new PublicGameData();
        Publish(new() { ShardId = 3, EvolutionLevel = 99, AttackUpgradeLevel = -7 }, -5);
        Publish(new() { ShardId = 4711 }, 3);
        Publish(new() { ShardId = 18, EvolutionSpecials = [new(9, 0, -3)] }, 0);
        // These placements lie far outside the ground, and the shard ids 3 and 18 turn up a second
        // time.
        for (var i = 0; i < 30; i++)
            Publish(new() { ShardId = i }, 5000 + i);

        var squad = game.Avatars.SquadFromGameData(published, isPlayer: false);
        Assert.Equal(Battleground.PositionSlotCount, squad.Size);
        // Sorted placements that equal the whole range mean that each slot is taken exactly once.
        Assert.Equal(Enumerable.Range(0, Battleground.PositionSlotCount), squad.Members.Select(member => member.Placement).Order());
        // Evolution level 99 has become 2 and placement -5 has become 1, as slot 0 is requested by
        // the minion with shard 18.
        Assert.Equal((3, 2, 1), (squad.Members[0].Id, ((IBattleAvatar)squad.Members[0]).EvolutionLevel, squad.Members[0].Placement));

        void Publish(AvatarData minion, int placement)
        {
            published.ArenaMinions.Add(minion);
            published.ArenaGroup.AddEntry(new AvatarGroupEntry(minion.Id, placement));
        }
    }

    /// <summary>
    /// In the first two rows no group member names a listed minion, so the squad is empty. The
    /// other two are linked by the id "a" and must give one fighter in spite of null entries or
    /// numbers at the limits of int.
    /// </summary>
    [Theory]
    [InlineData("""{"placement":null,"minions":null}""", 0)]
    [InlineData("""{"placement":{"members":[{},{},null]},"minions":[null,{"shardId":3}]}""", 0)]
    [InlineData("""{"placement":{"members":[{"avatarID":"a"}]},"minions":[{"id":"a","shardId":3,"evolutionLevel":2,"artefacts":[null,{}],"evolutionSpecials":[null,{}]}]}""", 1)]
    [InlineData("""{"placement":{"members":[{"avatarID":"a"}]},"minions":[{"id":"a","shardId":3,"attackUpgradeLevel":2147483647,"artefacts":[{"health":2147483647,"speed":-2147483648,"attack":-2147483648,"level":2147483647}]}]}""", 1)]
    public void Incomplete_or_extreme_squad_data_gives_an_empty_squad_or_one_that_can_be_fought(string record, int size)
    {
        var published = JsonSerializer.Default.Deserialize<PublicGameData>(record)!;
        var enemies = game.Avatars.SquadFromGameData(published, isPlayer: false);
        Assert.Equal(size, enemies.Size);

        game.Avatars.AddToActiveSquad(game.Gain(18, 5));
        var fight = new Battle(game.SquadGenerator.Ground, game.Avatars.RaidSquad, enemies, 20);
        fight.Start();
        // The loop covers 25 seconds, more than the 20 that the fight may last, so it must be over
        // even if neither side can win.
        for (var second = 0f; second < 25; second += 0.1f)
            fight.Update(0.1f);
        Assert.True(fight.IsOver);
    }

    /// <summary>The tutorial keeps the player's minions alive in these fights, but that should hardly ever be necessary.</summary>
    [Theory]
    [InlineData(0, "Nibknuckle")]
    [InlineData(1, "Nibknuckle", "Tonka")]
    public void The_first_two_stages_are_usually_won_without_upgrades_or_losses(int stage, params string[] names)
    {
        // Matched to the names by index: Nibknuckle gets 8 and Tonka 2. A third name would need a
        // third placement here.
        int[] placements = [8, 2];
        // At least 32 of 40 seeds, or 80 percent, must end in a victory without losses.
        Assert.InRange(Enumerable.Range(0, 40).Count(IsWonByAll), 32, 40);

        // The seed goes into the ground's random numbers and into the enemy squad, so each seed
        // stands for a fight of its own.
        bool IsWonByAll(int seed)
        {
            var ground = new Battleground(new RandomGenerator(seed));
            var squads = new SquadGenerator(game.AvatarGenerator, ground);
            var group = new AvatarGroupData();
            List<IAvatar> minions = [.. names.Select(name => game.AvatarGenerator.Generate(game.AvatarGenerator.NameToShardId(name, 0), 0, 0, 0, 0, 0, []))];
            foreach (var (index, minion) in minions.Index())
                group.AddEntry(new AvatarGroupEntry(minion.Id, placements[index]));
            var (own, enemies) = (squads.Generate(minions, group, true), squads.Generate(game.Config.Raids.MainRaid.Stages[stage], seed));
            Battleground.LineUp(own, true);
            Battleground.LineUp(enemies, false);
            var fight = new Battle(ground, own, enemies, 90);
            fight.Start();
            while (!fight.IsOver)
                fight.Update(1 / 15f);
            return fight.BattleResult.IsPlayerWinner && own.Members.All(member => !member.IsDead);
        }
    }

    /// <summary>The enemy of this stage, Gerkin, is there to make new players look at the upgrades.</summary>
    [Fact]
    public void Stage_five_is_usually_lost_until_the_player_has_bought_upgrades()
    {
        // At most 6 victories in 40 without upgrades, but at least 30 with them.
        Assert.InRange(Enumerable.Range(0, 40).Count(seed => Wins(seed, false)), 0, 6);
        Assert.InRange(Enumerable.Range(0, 40).Count(seed => Wins(seed, true)), 30, 40);

        static bool Wins(int seed, bool buysUpgrades)
        {
            var player = new Player(ShippedConfiguration.Shared, seed);
            // Stage indices start at 0, so index 4 is stage five. Fights are repeated until it is
            // reached, and nothing is spent before that.
            while (player.Raid.CurrentStageIndex < 4)
                player.Fight();
            if (buysUpgrades)
                player.Spend();
            return player.Fight();
        }
    }
}
