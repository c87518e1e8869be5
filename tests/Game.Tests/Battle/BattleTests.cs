namespace Brindlefog.Tests;

public class BattleTests
{
    readonly TestGround scene = new();

    [Theory]
    [InlineData(100, 0, false, false)]
    [InlineData(0, 100, true, false)]
    [InlineData(0, 0, false, false)]
    [InlineData(100, 100, false, true)]
    public void Only_who_kills_all_enemies_in_time_and_survives_has_won(
        float ownHealth, float enemyHealth, bool isPlayerDead, bool isTimeout)
    {
        var own = scene.AddOwn(-1);
        var enemy = scene.AddEnemy(1);
        var fight = scene.Begin(duration: 1);
        own.ReceiveDamage(DamageResult.Guaranteed(1000 - ownHealth));
        enemy.ReceiveDamage(DamageResult.Guaranteed(1000 - enemyHealth));
        for (var i = 0; i < 12 && !fight.IsOver; i++)
            fight.Update(0.1f);

        var result = fight.BattleResult;
        Assert.True(fight.IsOver);
        Assert.Equal((ownHealth > 0 && enemyHealth == 0, isTimeout), (result.IsPlayerWinner, result.IsTimeout));
        Assert.Equal(isPlayerDead, own.IsDead && !enemy.IsDead);
        Assert.Equal(enemyHealth == 0 ? 1 : 0, result.AvatarKills);
    }

    [Fact]
    public void Time_that_runs_out_beats_a_kill_in_the_same_frame()
    {
        scene.AddOwn(-1);
        var enemy = scene.AddEnemy(1);
        var fight = scene.Begin(duration: 0.1f);
        fight.Update(0.1f);
        enemy.ReceiveDamage(DamageResult.Guaranteed(1000));
        fight.Update(0.1f);
        Assert.False(fight.BattleResult.IsPlayerWinner);
    }

    [Fact]
    public void Speed_stretches_the_frame_for_everybody_and_for_the_clock()
    {
        var runner = scene.AddOwn(-5, speed: 1);
        scene.AddEnemy(5);
        var fight = scene.Begin(duration: 10);
        fight.Speed = 3;
        Assert.Equal(2, fight.Speed);
        fight.Update(0.1f);
        Assert.Equal((-4.8f, 9.8f), (runner.Position.X, fight.Duration));

        fight.Pause();
        fight.Update(1);
        Assert.Equal((-4.8f, 9.8f), (runner.Position.X, fight.Duration));
    }

    [Fact]
    public void A_frame_in_which_everybody_walks_and_nobody_hits_leaves_no_garbage()
    {
        for (var i = 0; i < 22; i++)
        {
            scene.AddOwn(-7, i / 4f - 3, speed: 0.1f, type: AvatarType.Ranged);
            scene.AddEnemy(7, i / 4f - 3, speed: 0.1f, type: AvatarType.Melee);
        }
        var fight = scene.Begin();
        fight.Update(0.1f);
        Assert.Equal(0, Garbage.Measure(() =>
        {
            for (var i = 0; i < 100; i++)
                fight.Update(0.1f);
        }));
    }

    [Fact]
    public void A_squad_is_as_well_as_its_members_on_average()
    {
        scene.AddOwn(0, health: 100).ReceiveDamage(DamageResult.Guaranteed(90));
        scene.AddOwn(0, health: 90);
        Assert.Equal((100, 0.55f), (scene.Own.SquadHealth, scene.Own.NormalizedSquadHealth));
    }

    [Fact]
    public void All_places_lie_on_the_ground_and_apart_from_each_other()
    {
        var places = Enumerable.Range(0, Battleground.PositionSlotCount)
            .SelectMany(place => new[] { Battleground.PlaceOf(place, true), Battleground.PlaceOf(place, false) }).ToList();
        Assert.All(places, place => Assert.Equal(Battleground.Clamp(place), place));
        Assert.All(places, place => Assert.Single(places, other => (other - place).Length() < 1));
        Assert.All(places.Index(), place => Assert.Equal(place.Index % 2 == 0, place.Item.X < 0));
    }
}
