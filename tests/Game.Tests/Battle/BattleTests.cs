/*
 * Checks the rules of a fight without any screen: who wins, how time and speed count, how squad
 * health is averaged and where units stand. Tests add units to a TestBattleground, call Begin and
 * then move the fight on themselves with Update, in steps of fixed length. Where the outcome
 * matters, damage is dealt directly to a unit.
 */
namespace Brindlefog.Tests;

public class BattleTests
{
    readonly TestBattleground ground = new();

    /// <summary>
    /// Only the first row is a victory. If both sides die the player has lost, and if both live the
    /// time limit decides against him.
    /// </summary>
    [Theory]
    [InlineData(100, 0, false)]
    [InlineData(0, 100, false)]
    [InlineData(0, 0, false)]
    [InlineData(100, 100, true)]
    public void The_player_wins_only_by_killing_all_enemies_in_time_and_surviving(float ownHealth, float enemyHealth, bool isTimeout)
    {
        var own = ground.AddOwn(-1);
        var enemy = ground.AddEnemy(1);
        var fight = ground.Begin(duration: 1);
        // Units start with 1000 health, so damage of 1000 minus the wanted value leaves just that:
        // for 100 it is 900.
        own.ReceiveDamage(DamageResult.Guaranteed(1000 - ownHealth));
        enemy.ReceiveDamage(DamageResult.Guaranteed(1000 - enemyHealth));
        // 12 steps of 0.1 s go past the duration of 1 s with some room for rounding, and the bound
        // keeps a fight that never ends from hanging the test.
        for (var i = 0; i < 12 && !fight.IsOver; i++)
            fight.Update(0.1f);

        var result = fight.BattleResult;
        Assert.True(fight.IsOver);
        Assert.Equal((ownHealth > 0 && enemyHealth == 0, isTimeout), (result.IsPlayerWinner, result.IsTimeout));
        Assert.Equal((ownHealth == 0, enemyHealth == 0), (own.IsDead, enemy.IsDead));
        Assert.Equal(enemyHealth == 0 ? 1 : 0, result.AvatarKills);
    }

    [Fact]
    public void A_kill_in_the_frame_in_which_time_runs_out_does_not_win_the_fight()
    {
        ground.AddOwn(-1);
        var enemy = ground.AddEnemy(1);
        var fight = ground.Begin(duration: 0.1f);
        // This step uses up the whole duration, so the kill that follows comes too late, although
        // the enemy is dead when the fight is judged.
        fight.Update(0.1f);
        enemy.ReceiveDamage(DamageResult.Guaranteed(1000));
        fight.Update(0.1f);
        Assert.False(fight.BattleResult.IsPlayerWinner);
    }

    [Fact]
    public void Fight_speed_applies_to_units_and_the_timer_and_is_limited_to_double()
    {
        var runner = ground.AddOwn(-5, speed: 1);
        ground.AddEnemy(5);
        var fight = ground.Begin(duration: 10);
        fight.Speed = 3;
        Assert.Equal(2, fight.Speed);
        fight.Update(0.1f);
        // At double speed 0.1 s counts as 0.2 s: the runner gets from -5 to -4.8 and the timer
        // from 10 to 9.8.
        Assert.Equal((-4.8f, 9.8f), (runner.Position.X, fight.Duration));

        fight.Pause();
        fight.Update(1);
        Assert.Equal((-4.8f, 9.8f), (runner.Position.X, fight.Duration));
    }

    [Fact]
    public void Frames_without_hits_allocate_no_memory()
    {
        // Fills every place on both sides. The lines start 14 apart and walk at speed 0.1, so they
        // hardly get closer while memory is measured.
        for (var i = 0; i < Battleground.PositionSlotCount; i++)
        {
            ground.AddOwn(-7, i / 4f - 3, speed: 0.1f, type: AvatarType.Ranged);
            ground.AddEnemy(7, i / 4f - 3, speed: 0.1f, type: AvatarType.Melee);
        }
        var fight = ground.Begin();
        // One step before the measurement keeps allocations that happen only at the start out of
        // it.
        fight.Update(0.1f);
        Assert.Equal(0, Allocations.Measure(() =>
        {
            for (var i = 0; i < 100; i++)
                fight.Update(0.1f);
        }));
    }

    [Fact]
    public void The_health_of_a_squad_is_the_average_of_its_members_health_percentages()
    {
        ground.AddOwn(0, health: 100).ReceiveDamage(DamageResult.Guaranteed(90));
        ground.AddOwn(0, health: 90);
        // 10 of 100 is 10 % and 90 of 90 is 100 %, on average 0.55. Dividing the sums, 100 by 190,
        // would give about 0.53.
        Assert.Equal((100, 0.55f), (ground.Own.SquadHealth, ground.Own.NormalizedSquadHealth));
    }

    [Fact]
    public void All_squad_positions_are_inside_the_battleground_and_do_not_overlap()
    {
        // Own and enemy positions alternate in this list. The last check relies on it: even
        // indexes must lie on the left half, odd ones must not.
        var positions = Enumerable.Range(0, Battleground.PositionSlotCount)
            .SelectMany(placement => new[] { Battleground.GetUnitPosition(placement, true), Battleground.GetUnitPosition(placement, false) }).ToList();
        Assert.All(positions, position => Assert.Equal(Battleground.Clamp(position), position));
        // The only position closer than 1 to a position may be that position itself.
        Assert.All(positions, position => Assert.Single(positions, other => (other - position).Length() < 1));
        Assert.All(positions.Index(), position => Assert.Equal(position.Index % 2 == 0, position.Item.X < 0));
    }
}
