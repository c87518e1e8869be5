/*
 * Builds tiny scenes with a TestGround, lets units use skills or receive effects, and compares
 * health, position and state with expected values. Some tests trigger single skills through
 * scene.Use and pass time by updating one unit; others call scene.Begin and advance the whole
 * fight, mostly in the frames of Run. Unless a test says otherwise, units have 1000 health and a
 * plain blow has strength 10. Many steps end just before or just after an effect runs out, so a
 * different step length can change the result. xUnit gives each test case its own instance and so
 * its own scene.
 */
namespace Brindlefog.Tests;

/// <summary>Small fights with results that were calculated by hand.</summary>
public class DuelTests
{
    readonly TestGround scene = new();

    [Fact]
    public void A_skill_cools_down_winds_up_and_hits_by_the_clock()
    {
        var blow = TestGround.Skill(ActionType.Damage, cooldown: 1, delay: 0.25f, range: 2);
        scene.AddOwn(0, attack: blow);
        var victim = scene.AddEnemy(1, health: 100);
        var fight = scene.Begin();

        // In steps of 0.25 s: ready after the fourth, hits in the sixth, starts again in the eighth.
        var health = Enumerable.Range(1, 14).Select(_ =>
        {
            // The query is lazy: the fight moves on while Assert.Equal reads the sequence, one
            // step for each element.
            fight.Update(0.25f);
            return victim.Health;
        });

        // The cooldown runs from the start of a blow, not from its hit. Hits are therefore 4 steps
        // apart (6, 10, 14), and the delay of one step isn't added.
        Assert.Equal([100, 100, 100, 100, 100, 90, 90, 90, 90, 80, 80, 80, 80, 70], health);
    }

    [Theory]
    [InlineData(0, 0, 1, 90)]
    [InlineData(100, 0, 1, 80)]
    [InlineData(100, 100, 1, 100)]
    [InlineData(0, 0, 2, 95)]
    public void A_blow_can_be_critical_evaded_or_soaked_up(float crit, float evade, float hpBonus, float healthLeft)
    {
        scene.Bonus = new(hpBonus, 1, 1, 1);
        var victim = scene.AddEnemy(1, health: 100, evade: evade);
        scene.Use(scene.AddOwn(0, crit: crit), TestGround.Skill(ActionType.Damage));
        // A critical hit doubles the strength of 10 and leaves 80, but evasion wins over it. A
        // health bonus of 2 halves the loss to 5 and does not change the health of 100 itself.
        Assert.Equal(healthLeft, victim.Health);
    }

    [Fact]
    public void A_shell_sends_melee_blows_back_and_nothing_else()
    {
        var attacker = scene.AddOwn(0);
        var turtle = scene.AddEnemy(1);
        turtle.ApplyEffect(Effect.Create(EffectType.Reflect, 5, 30, turtle));

        scene.Use(attacker, TestGround.Skill(ActionType.Damage, value: 100));
        scene.Use(attacker, TestGround.Skill(ActionType.PrecisionShot, value: 100));
        scene.Use(attacker, TestGround.Skill(ActionType.StunningHit, value: 100));

        // The plain blow sends 30 back, as the strength of the effect says. The other two skills
        // cost the attacker nothing, but the shell keeps their damage from the turtle as well.
        Assert.Equal((970, 1000), (attacker.Health, turtle.Health));
    }

    [Fact]
    public void Who_is_blind_misses_but_still_stuns_and_still_gets_the_blow_back()
    {
        var attacker = scene.AddOwn(0);
        var victim = scene.AddEnemy(1);
        attacker.ApplyEffect(Effect.Create(EffectType.Blind, 5, 1e9f, null));
        scene.Use(attacker, TestGround.Skill(ActionType.StunningHit, value: 100));
        // The shell comes after the stunning hit, so that the victim's full health after that hit
        // can only be due to the miss. The next blow then shows that a miss is still answered with
        // 30 damage.
        victim.ApplyEffect(Effect.Create(EffectType.Reflect, 5, 30, victim));
        scene.Use(attacker, TestGround.Skill(ActionType.Damage, value: 100));
        Assert.Equal((970, 1000, true), (attacker.Health, victim.Health, victim.IsStunned));
    }

    [Fact]
    public void Healing_fills_up_and_does_not_raise_the_dead()
    {
        var healer = scene.AddOwn(0);
        var (wounded, dead) = (scene.AddOwn(1), scene.AddOwn(2));
        wounded.ReceiveDamage(DamageResult.Guaranteed(90));
        // This leaves 0.5 health, and a unit with less than 1 counts as dead.
        dead.ReceiveDamage(DamageResult.Guaranteed(999.5f));
        scene.Use(healer, TestGround.Skill(ActionType.MassHeal, value: 100, targets: 3, duration: 0.5f));
        wounded.Update(0.4f);
        // The mass heal works over time with 100 per second: 1000 - 90 + 0.4 * 100 = 950.
        Assert.Equal(950, wounded.Health);
        wounded.Update(0.4f);
        scene.Use(healer, TestGround.Skill(ActionType.Heal, value: 500, targets: 3));
        // The second heal would go far beyond 1000 and is cut off there. The dead unit keeps its
        // 0.5 although both heals have a target to spare for it.
        Assert.Equal((1000, 0.5f, true), (wounded.Health, dead.Health, dead.IsDead));
    }

    [Fact]
    public void Damage_is_lost_when_both_units_reflect_it()
    {
        var attacker = scene.AddOwn(0);
        var turtle = scene.AddEnemy(1);
        turtle.ApplyEffect(Effect.Create(EffectType.Reflect, 5, 100, turtle));
        attacker.ApplyEffect(Effect.Create(EffectType.Reflect, 5, 100, attacker));
        scene.Use(attacker, TestGround.Skill(ActionType.Damage));
        // The reflected damage meets the attacker's own shell and ends there. It must not be
        // thrown back again, or the two shells would pass it on without end.
        Assert.Equal((1000, 1000), (attacker.Health, turtle.Health));
    }

    [Fact]
    public void Who_is_in_two_shells_is_safe_until_the_second_opens()
    {
        var turtle = scene.AddEnemy(1);
        scene.AddOwn(-5);
        var fight = scene.Begin();
        turtle.ApplyEffect(Effect.Create(EffectType.Reflect, 0.9f, 30, turtle));
        turtle.ApplyEffect(Effect.Create(EffectType.Reflect, 1.95f, 30, turtle));

        Run(fight, 15);
        turtle.ReceiveDamage(DamageResult.Guaranteed(100));
        // After 1.5 s the first effect is over. Its end must not remove the protection that the
        // second one still gives until 1.95 s, even against guaranteed damage.
        Assert.Equal(1000, turtle.Health);
        Run(fight, 10);
        turtle.ReceiveDamage(DamageResult.Guaranteed(100));
        Assert.Equal(900, turtle.Health);
    }

    [Fact]
    public void Who_is_stunned_twice_stands_still_until_the_second_stun_ends()
    {
        var runner = scene.AddOwn(-5, speed: 1, attack: TestGround.Skill(ActionType.Damage, range: 1));
        scene.AddEnemy(5);
        var fight = scene.Begin();
        runner.ApplyEffect(Effect.Create(EffectType.Stun, 0.9f, 0, null));
        runner.ApplyEffect(Effect.Create(EffectType.Petrify, 1.95f, 0, null));

        // After 1.9 s the stun has been over for a second, while the petrification has 0.05 s
        // left.
        Run(fight, 19);
        Assert.Equal(-5, runner.Position.X);
        Run(fight, 11);
        // From about 2 s on the runner is free and covers 1 unit in the last second. The tolerance
        // is slightly more than the way of one frame.
        Assert.Equal(-4, runner.Position.X, 0.11f);
    }

    [Fact]
    public void Bleeding_comes_in_quarters_of_a_second_and_leaves_nothing_out()
    {
        var victim = scene.AddOwn(0);
        victim.ApplyEffect(Effect.Create(EffectType.Bleed, 0.95f, 100, null));
        var health = Enumerable.Range(1, 10).Select(_ =>
        {
            victim.Update(0.1f);
            // Rounding removes the small errors that come from adding up steps of 0.1f. A strength
            // of 100 means 100 per second, so 0.3 s cost 30 and 0.2 s cost 20.
            return MathF.Round(victim.Health);
        });
        // Damage comes when more than 0.25 s have passed: in the third, sixth and eighth frame. The rest comes at the end.
        Assert.Equal([1000, 1000, 970, 970, 970, 940, 940, 920, 920, 910], health);
    }

    [Fact]
    public void A_shield_halves_the_damage_as_long_as_it_lasts()
    {
        var victim = scene.AddEnemy(1);
        var attacker = scene.AddOwn(0);
        victim.ApplyEffect(Effect.Create(EffectType.Fortitude, 1, 100, victim));
        scene.Use(attacker, TestGround.Skill(ActionType.Damage, value: 100));
        Assert.Equal(950, victim.Health);

        victim.Update(1);
        // An effect is still there when exactly its duration has passed. It takes a little more
        // time to remove it.
        Assert.Single(victim.Effects);
        victim.Update(0.01f);
        Assert.Empty(victim.Effects);
        scene.Use(attacker, TestGround.Skill(ActionType.Damage, value: 100));
        Assert.Equal(850, victim.Health);
    }

    [Fact]
    public void A_hook_drags_its_victim_here_and_hurts_it_a_moment_later()
    {
        var victim = scene.AddEnemy(4);
        scene.Use(scene.AddOwn(0), TestGround.Skill(ActionType.GetOverHere, value: 50));
        // The victim lands one step before the attacker at once, but its damage waits as an effect
        // for 0.3 s and the stun lasts 1 s. The two updates below pass both limits by 0.01 s.
        Assert.Equal((1, 1000), (victim.Position.X, victim.Health));
        Assert.True(victim.IsStunned);

        victim.Update(0.31f);
        Assert.Equal(950, victim.Health);
        victim.Update(0.7f);
        Assert.False(victim.IsStunned);
    }

    [Fact]
    public void An_attracted_unit_slides_to_two_steps_before_its_attacker_even_when_stunned()
    {
        var victim = scene.AddEnemy(4);
        scene.Use(scene.AddOwn(0), TestGround.Skill(ActionType.Attract, duration: 1));
        victim.ApplyEffect(Effect.Create(EffectType.Stun, 5, 0, null));
        victim.Update(0.5f);
        // Halfway through, the victim must be on its way, neither still at 4 nor already at 2. The
        // stun applied after the skill must not stop this movement.
        Assert.InRange(victim.Position.X, 2.1f, 3.9f);
        victim.Update(0.5f);
        Assert.Equal(2, victim.Position.X, 0.001f);
    }

    [Fact]
    public void A_chain_jumps_from_the_dead_with_what_is_left_of_its_strength()
    {
        var first = scene.AddEnemy(1, health: 30);
        var second = scene.AddEnemy(3, health: 100);
        var third = scene.AddEnemy(4, health: 200);
        scene.Use(scene.AddOwn(0), TestGround.Skill(ActionType.Chain, value: 100));
        // The first enemy absorbs only its 30 health, so 70 go on to the second: 100 - 70 = 30. It
        // survives, which ends the chain before the third.
        Assert.Equal((true, 30, 200), (first.IsDead, second.Health, third.Health));
    }

    [Fact]
    public void A_boulder_bursts_into_shards_that_share_its_strength()
    {
        var attacker = scene.AddOwn(0, 1);
        var victim = scene.AddEnemy(0);
        // A ring of enemies, close enough for the shards, too far for the explosion.
        var ring = Enumerable.Range(0, 12).Select(i => i * MathF.Tau / 12)
            .Select(angle => scene.AddEnemy(MathF.Cos(angle) * 3.1f, MathF.Sin(angle) * 3.1f)).ToList();
        scene.Use(attacker, TestGround.Skill(ActionType.BoulderBomb, value: 300, area: 3));
        Assert.Equal(700, victim.Health);
        // Three shards divide the strength of 300, so each takes 100. The ring's radius of 3.1 is
        // just outside the explosion's area of 3, which leaves the other nine unharmed.
        Assert.Equal(3, ring.Count(unit => unit.Health == 900));
        Assert.Equal(9, ring.Count(unit => unit.Health == 1000));
    }

    [Fact]
    public void A_helper_gets_effects_of_its_own_with_the_time_that_is_left()
    {
        var summoner = scene.AddOwn(0);
        scene.AddEnemy(4);
        summoner.ApplyEffect(Effect.Create(EffectType.Haste, 10, 50, summoner));
        summoner.Update(4);
        summoner.ApplyEffect(Effect.Create(EffectType.Reflect, 10, 0, summoner));
        scene.Use(summoner, TestGround.Skill(ActionType.Summon, duration: 0, area: 1, summonId: summoner.ShardId));

        var helper = (BattleAvatar)Assert.Single(scene.Own.Members.Skip(1));
        Assert.Equal((2, 1.5f), (helper.Position.X, helper.SpeedBoost));
        // Updating the helper alone shows that its Haste is a separate object: it has 10 - 4 = 6 s
        // left and ends after 5 + 1.1 s, while the summoner keeps its own.
        helper.Update(5);
        Assert.Equal(1.5f, summoner.SpeedBoost);
        helper.Update(1.1f);
        Assert.Equal((1, 1.5f), (helper.SpeedBoost, summoner.SpeedBoost));
    }

    [Fact]
    public void A_helper_of_a_hexed_unit_is_hexed_as_long_and_then_fights_for_its_squad()
    {
        var summoner = scene.AddOwn(0);
        scene.AddOwn(4);
        summoner.ApplyEffect(Effect.Create(EffectType.Hex, 2, 0, null));
        scene.Use(summoner, TestGround.Skill(ActionType.Summon, area: 1, summonId: summoner.ShardId));

        var helper = scene.Own.Members[2];
        // The helper takes over the Hex and regards its own squad as the enemy. After 2.1 s the
        // Hex of 2 s is over and the sides are as usual.
        Assert.Same(scene.Own, helper.CurrentEnemySquad);
        helper.Update(2.1f);
        Assert.Same(scene.Enemies, helper.CurrentEnemySquad);
    }

    [Fact]
    public void Who_is_raised_from_the_dead_is_whole_whatever_it_died_of()
    {
        var unit = scene.AddOwn(0);
        scene.AddEnemy(1);
        var fight = scene.Begin();
        unit.ApplyEffect(Effect.Create(EffectType.DelayedDamage, 9, 800, null));
        unit.ApplyEffect(Effect.Create(EffectType.Stun, 9, 0, null));
        unit.ReceiveDamage(DamageResult.Guaranteed(500));
        // The unit has 500 health here and 800 damage still pending. Reset has to drop the effect
        // without letting it strike, or the damage would exceed what is left.
        fight.Reset();
        Assert.Equal((1000, false, false), (unit.Health, unit.IsDead, unit.IsStunned));
        Assert.Empty(unit.Effects);
        Assert.All(unit.Actions, action => Assert.False(action.IsStarted));
    }

    [Theory]
    [InlineData(50, 50)]
    [InlineData(49.5f, 50)]
    [InlineData(49, 1)]
    public void Who_may_not_die_keeps_at_least_one_health(float damage, float healthLeft)
    {
        scene.NobodyDies = true;
        var unit = scene.AddOwn(0, health: 50);
        unit.ReceiveDamage(DamageResult.Guaranteed(damage));
        // Damage that would leave less than 1, as 49.5 does, ends with the full 50 health. With
        // 49, exactly 1 is left and the unit simply keeps it.
        Assert.Equal((healthLeft, false), (unit.Health, unit.IsDead));
    }

    [Fact]
    public void Who_is_hexed_fights_its_friends_and_is_nobodys_target()
    {
        var traitor = scene.AddEnemy(1, attack: TestGround.Skill(ActionType.Damage, cooldown: 1, range: 3));
        var friend = scene.AddEnemy(2);
        var own = scene.AddOwn(0, attack: TestGround.Skill(ActionType.Damage, cooldown: 1, range: 3));
        var fight = scene.Begin();
        traitor.ApplyEffect(Effect.Create(EffectType.Hex, 100, 0, null));
        Run(fight, 15);
        // In 1.5 s the traitor and the own unit strike once each, and both hit the friend: 1000 -
        // 2 * 10 = 980. The traitor stands nearer to the own unit but isn't chosen.
        Assert.Equal((1000, 980, 1000), (traitor.Health, friend.Health, own.Health));
    }

    [Fact]
    public void At_a_wall_a_unit_goes_along_it_as_fast_as_before()
    {
        var unit = scene.AddOwn(8, 0, speed: 1);
        unit.MoveTowards(new Vector3(3, 4, 0), 1);
        // The vector is a direction of length 5, so a step of 1 would be (0.6, 0.8). X is stopped
        // at 8, and Y gets the whole step of 1 instead of 0.8.
        Assert.Equal((8, 1), (unit.Position.X, unit.Position.Y));
        unit.MoveTo(new Vector3(20, -5, 3));
        // A target outside the battleground is brought back to its border on each axis separately.
        Assert.Equal(new Vector3(8, -3.2f, -0.1f), unit.Position);
    }

    [Fact]
    public void A_wounded_fighter_keeps_away_only_while_a_healer_lives()
    {
        var fighter = scene.AddOwn(0, speed: 1, type: AvatarType.Melee, attack: TestGround.Skill(ActionType.Damage, value: 0, range: 1));
        var healer = scene.AddOwn(-6, special: TestGround.Skill(ActionType.Heal, value: 0, range: 1));
        scene.AddEnemy(2);
        var fight = scene.Begin();
        fighter.ReceiveDamage(DamageResult.Guaranteed(600));
        Run(fight, 10);
        // With 400 of 1000 health the fighter walks away from the enemy for 1 s. Both skills have
        // strength 0, so no blow or heal changes its state meanwhile.
        Assert.Equal(-1, fighter.Position.X, 0.01f);
        healer.ReceiveDamage(DamageResult.Guaranteed(1000));
        Run(fight, 20);
        // Without a healer it turns round and walks from -1 to 1, where the enemy at 2 is within
        // its range of 1.
        Assert.Equal(1, fighter.Position.X, 0.2f);
    }

    /// <summary>The attack has a range of 6, but only enemies closer than its square root draw a supporter away from friends.</summary>
    [Theory]
    [InlineData(2.5f, 0, -1)]
    [InlineData(2.4f, 1, 0)]
    public void A_supporter_stands_by_its_friends_until_an_enemy_comes_really_close(float enemy, float x, float y)
    {
        var supporter = scene.AddOwn(0, speed: 1, type: AvatarType.Ranged, attack: TestGround.Skill(ActionType.PrecisionShot, range: 6),
            special: TestGround.Skill(ActionType.Heal, range: 1));
        scene.AddOwn(0, -3).ReceiveDamage(DamageResult.Guaranteed(100));
        scene.AddEnemy(enemy);
        Run(scene.Begin(), 10);
        // The square root of 6 is about 2.45. An enemy at 2.5 is ignored and the supporter walks
        // down to its wounded friend; one at 2.4 makes it walk towards the enemy.
        Assert.Equal((x, y), (MathF.Round(supporter.Position.X, 3), MathF.Round(supporter.Position.Y, 3)));
    }

    /// <summary>
    /// Ten frames make one second. Durations such as 1.95 s end between two frames, so that
    /// rounding errors in the sum can't move the end to another frame.
    /// </summary>
    static void Run(Battle fight, int frames)
    {
        for (var i = 0; i < frames; i++)
            fight.Update(0.1f);
    }
}
