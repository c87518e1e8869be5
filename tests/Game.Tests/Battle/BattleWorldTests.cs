/*
 * Checks the world that shows a fight: it must not influence the fight, must leave nothing behind,
 * and must react to clicks and turn its units correctly. RandomFights creates the fights from a
 * seed, and a TestStage that draws no frames moves the graphics on. Fight and stage advance
 * separately, so a test that wants both to move has to call Update on the one and Step on the
 * other.
 */
using Brindlefog.Balance;

namespace Brindlefog.Tests;

public class BattleWorldTests
{
    readonly RandomFights fights = new(ShippedConfiguration.Shared.Avatars, withStrangers: false);

    [Fact]
    public void A_fight_runs_identically_with_and_without_its_graphics()
    {
        for (var seed = 0; seed < 4; seed++)
            Assert.Equal(Fight(seed, isWatched: false), Fight(seed, isWatched: true));
    }

    [Fact]
    public void No_units_or_nodes_are_left_after_ten_fights_in_the_same_world()
    {
        using var stage = new TestStage { DrawsFrames = false };
        var world = stage.Show(new BattleWorld(Backgrounds.CAVE));
        // The world may have children of its own, so the end is compared with this count and not
        // with zero.
        var empty = world.Children.Count;
        for (var seed = 0; seed < 10; seed++)
        {
            var battle = fights.Begin(seed, squadSize: 6);
            world.Show(battle);
            // 240 frames are 8 s of fighting, whether or not the fight is over by then, and the
            // next Show has to replace it either way.
            for (var frame = 0; frame < 240; frame++)
            {
                battle.Update(1 / 30f);
                stage.Step();
            }
        }
        world.Clear();
        stage.Step(2);
        Assert.Equal((empty, 0), (world.Children.Count, world.Units.Count));
    }

    /// <summary>
    /// The point of each click is converted from world coordinates just before it, so it fits the
    /// view at the start as well as after 4 s.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    public void Clicking_on_or_near_the_players_minion_during_a_fight_cheers_it_on_once(double cameraSeconds)
    {
        using var stage = new TestStage { DrawsFrames = false };
        var world = stage.Show(new BattleWorld(Backgrounds.CAVE));
        var battle = fights.Begin(3, squadSize: 1);
        battle.Pause();
        world.Show(battle);
        stage.Step(2);
        stage.Wait(cameraSeconds);
        var (own, enemy) = (battle.OwnSquad.Members[0], battle.EnemySquad.Members[0]);

        // The fight is still paused, so even a click that is near enough does nothing.
        Click(own, .9f);
        Assert.Empty(own.Effects);
        battle.Resume();
        // 1.3 below the minion is too far away, while .9 still counts. A click on the enemy has no
        // effect either.
        Click(own, 1.3f);
        Click(enemy, 0);
        Assert.Empty(own.Effects.Concat(enemy.Effects));
        Click(own, .9f);
        // The second valid click must not add another effect.
        Click(own, 0);
        Assert.Equal(EffectType.Cheering, Assert.Single(own.Effects).Type);

        void Click(ISquadMember unit, float offsetBelow) => stage.Click(world.WorldToCanvas(new(unit.Position.X, unit.Position.Y - offsetBelow)));
    }

    /// <summary>
    /// The enemy stands on the right and the unit is told to look left. At 1.5 the enemy is within
    /// reach and wins, giving 1. At 6 the direction of movement wins, giving -1.
    /// </summary>
    [Theory]
    [InlineData(1.5f, 1)]
    [InlineData(6, -1)]
    public void A_retreating_unit_faces_an_enemy_within_reach_and_otherwise_the_direction_of_its_movement(float distance, float direction)
    {
        using var stage = new TestStage { DrawsFrames = false };
        var world = stage.Show(new BattleWorld(Backgrounds.CAVE));
        var battle = fights.Begin(3, squadSize: 1);
        battle.Pause();
        world.Show(battle);
        var (own, enemy) = (battle.OwnSquad.Members[0], battle.EnemySquad.Members[0]);
        own.MoveTo(Vector3.Zero);
        enemy.MoveTo(new(distance, 0, 0));
        own.LookInDirection(-Vector2.UnitX);
        stage.Wait(1);
        Assert.Equal(direction, world.Find(own)!.LookDirection);
    }

    [Fact]
    public void Every_sound_that_a_skill_uses_exists()
    {
        using var player = new SoundPlayer(Path.Combine(AppContext.BaseDirectory, "content", "sounds"), isAudible: false);
        // Splitting at the quotes yields the strings of the JSON and the text between them.
        // Separators contain a colon too, but don't start with a capital letter, so only the sound
        // names remain.
        var soundNames = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", "battle", "skills.json"))
            .Split('"').Where(word => word.Contains(':') && char.IsUpper(word[0]));
        Assert.All(soundNames.Distinct(), name => Assert.True(player.Has(name), name));
    }

    /// <summary>The health of all units in every frame.</summary>
    List<float> Fight(int seed, bool isWatched)
    {
        using var stage = new TestStage { DrawsFrames = false };
        var battle = fights.Begin(seed, squadSize: 8);
        if (isWatched)
            stage.Show(new BattleWorld(Backgrounds.LAVA)).Show(battle);
        var health = new List<float>();
        while (!battle.IsOver)
        {
            battle.Update(1 / 30f);
            // The stage advances by the same time even if it shows nothing, so the two runs differ
            // only in the world.
            stage.Step(1, 1 / 30d);
            health.AddRange(battle.OwnSquad.Members.Concat(battle.EnemySquad.Members).Select(member => member.Health));
        }
        return health;
    }
}
