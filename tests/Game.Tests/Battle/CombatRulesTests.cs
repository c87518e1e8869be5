/*
 * Checks single combat rules with numbers small enough to follow by hand. Some tests apply a skill
 * at once through ground.Use and then advance single units with Update, so no other unit acts in
 * between. Others add their units first, call ground.Begin and step the whole fight, usually
 * through Run. xUnit creates a new instance per test case, so the ground is not shared between
 * tests. Where a test gives no numbers, the expected results rest on units with 1000 health and
 * skills with a value of 10.
 */
namespace Brindlefog.Tests;

/// <summary>Small fights with results that were calculated by hand.</summary>
public class CombatRulesTests
{
    readonly TestBattleground ground = new();

    [Fact]
    public void A_skill_hits_after_its_cooldown_and_delay()
    {
        // The period between hits is the cooldown alone, four steps. The delay only shifts each
        // hit, so they land in steps 6, 10 and 14.
        var melee = TestBattleground.Skill(ActionType.Damage, cooldown: 1, delay: 0.25f, range: 2);
        ground.AddOwn(0, attack: melee);
        var victim = ground.AddEnemy(1, health: 100);
        var fight = ground.Begin();

        // In steps of 0.25 s: ready after the fourth, hits in the sixth, starts again in the eighth.
        var health = Enumerable.Range(1, 14).Select(_ =>
        {
            fight.Update(0.25f);
            return victim.Health;
        });

        Assert.Equal([100, 100, 100, 100, 100, 90, 90, 90, 90, 80, 80, 80, 80, 70], health);
    }

    /// <summary>
    /// The base damage is 10. A critical hit doubles it to 20, a certain evasion beats a certain
    /// critical hit, and a health bonus of 2 halves the damage to 5 instead of raising the health
    /// shown.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1, 90)]
    [InlineData(100, 0, 1, 80)]
    [InlineData(100, 100, 1, 100)]
    [InlineData(0, 0, 2, 95)]
    public void Critical_hits_evasion_and_health_bonuses_change_the_damage(float crit, float evade, float hpBonus, float expectedHealth)
    {
        ground.Bonus = new(hpBonus, 1, 1, 1);
        var victim = ground.AddEnemy(1, health: 100, evade: evade);
        ground.Use(ground.AddOwn(0, crit: crit), TestBattleground.Skill(ActionType.Damage));
        Assert.Equal(expectedHealth, victim.Health);
    }

    [Fact]
    public void Reflect_blocks_all_damage_and_returns_a_part_only_to_melee_attackers()
    {
        var attacker = ground.AddOwn(0);
        var turtle = ground.AddEnemy(1);
        turtle.ApplyEffect(Effect.Create(EffectType.Reflect, 5, 30, turtle));

        // Only this attack returns damage, 30 percent of 100. If the next two did so as well, the
        // attacker would end at 910.
        ground.Use(attacker, TestBattleground.Skill(ActionType.Damage, value: 100));
        ground.Use(attacker, TestBattleground.Skill(ActionType.PrecisionShot, value: 100));
        ground.Use(attacker, TestBattleground.Skill(ActionType.StunningHit, value: 100));

        Assert.Equal((970, 1000), (attacker.Health, turtle.Health));
    }

    [Fact]
    public void A_blinded_attacker_deals_no_damage_but_still_stuns_and_takes_reflected_damage()
    {
        var attacker = ground.AddOwn(0);
        var victim = ground.AddEnemy(1);
        attacker.ApplyEffect(Effect.Create(EffectType.Blind, 5, 1e9f, null));
        // The stunning hit comes before the victim gets Reflect, so the stun is tested without a
        // block in its way.
        ground.Use(attacker, TestBattleground.Skill(ActionType.StunningHit, value: 100));
        victim.ApplyEffect(Effect.Create(EffectType.Reflect, 5, 30, victim));
        // The returned 30 comes from the full 100 of the attack, not from the zero damage that a
        // blinded attacker deals.
        ground.Use(attacker, TestBattleground.Skill(ActionType.Damage, value: 100));
        Assert.Equal((970, 1000, true), (attacker.Health, victim.Health, victim.IsStunned));
    }

    [Fact]
    public void Healing_stops_at_full_health_and_does_not_revive_dead_units()
    {
        var healer = ground.AddOwn(0);
        var (wounded, dead) = (ground.AddOwn(1), ground.AddOwn(2));
        wounded.ReceiveDamage(DamageResult.Guaranteed(90));
        // This leaves half a point of health, which already counts as dead: a unit needs at least
        // one point to live.
        dead.ReceiveDamage(DamageResult.Guaranteed(999.5f));
        ground.Use(healer, TestBattleground.Skill(ActionType.MassHeal, value: 100, targets: 3, duration: 0.5f));
        // The value is healed per second, so 0.4 s at 100 gives 40 and raises 910 to 950.
        wounded.Update(0.4f);
        Assert.Equal(950, wounded.Health);
        wounded.Update(0.4f);
        // 500 is far more than the wounded unit lacks, so the result shows the cap at 1000. The
        // dead unit keeps its 0.5 through both heals.
        ground.Use(healer, TestBattleground.Skill(ActionType.Heal, value: 500, targets: 3));
        Assert.Equal((1000, 0.5f, true), (wounded.Health, dead.Health, dead.IsDead));
    }

    [Fact]
    public void Damage_is_lost_when_both_units_reflect_it()
    {
        var attacker = ground.AddOwn(0);
        var turtle = ground.AddEnemy(1);
        turtle.ApplyEffect(Effect.Create(EffectType.Reflect, 5, 100, turtle));
        attacker.ApplyEffect(Effect.Create(EffectType.Reflect, 5, 100, attacker));
        // The turtle sends back all 10 damage and the attacker blocks it. The returned damage is
        // not reflected again, otherwise it would bounce without end.
        ground.Use(attacker, TestBattleground.Skill(ActionType.Damage));
        Assert.Equal((1000, 1000), (attacker.Health, turtle.Health));
    }

    [Fact]
    public void A_unit_with_two_reflect_effects_takes_no_damage_until_both_have_ended()
    {
        var turtle = ground.AddEnemy(1);
        ground.AddOwn(-5);
        var fight = ground.Begin();
        turtle.ApplyEffect(Effect.Create(EffectType.Reflect, 0.9f, 30, turtle));
        turtle.ApplyEffect(Effect.Create(EffectType.Reflect, 1.95f, 30, turtle));

        // After 1.5 s the shorter effect is over and the longer one still runs. The end of the
        // first must not switch off the block that the second still needs.
        Run(fight, 15);
        turtle.ReceiveDamage(DamageResult.Guaranteed(100));
        Assert.Equal(1000, turtle.Health);
        // At 2.5 s both effects are over, so the same 100 damage now lands in full.
        Run(fight, 10);
        turtle.ReceiveDamage(DamageResult.Guaranteed(100));
        Assert.Equal(900, turtle.Health);
    }

    [Fact]
    public void A_unit_that_is_stunned_twice_cannot_move_until_both_stuns_have_ended()
    {
        var runner = ground.AddOwn(-5, speed: 1, attack: TestBattleground.Skill(ActionType.Damage, range: 1));
        ground.AddEnemy(5);
        var fight = ground.Begin();
        runner.ApplyEffect(Effect.Create(EffectType.Stun, 0.9f, 0, null));
        runner.ApplyEffect(Effect.Create(EffectType.Petrify, 1.95f, 0, null));

        // 1.9 s is just short of the longer stun, so the end of the shorter one must not have
        // freed the runner.
        Run(fight, 19);
        Assert.Equal(-5, runner.Position.X);
        Run(fight, 11);
        // The stun ends during the 20th frame, which leaves about 1 s of walking at speed 1. The
        // tolerance allows for one frame more or less.
        Assert.Equal(-4, runner.Position.X, 0.11f);
    }

    /// <summary>
    /// The power is damage per second: 0.3 s at 100 gives 30, the 0.2 s up to the eighth frame give
    /// 20, and the last 10 make 90 in total. Rounding hides small float errors in the summed time.
    /// </summary>
    [Fact]
    public void Bleeding_deals_damage_every_quarter_of_a_second_and_the_rest_at_its_end()
    {
        var victim = ground.AddOwn(0);
        victim.ApplyEffect(Effect.Create(EffectType.Bleed, 0.95f, 100, null));
        var health = Enumerable.Range(1, 10).Select(_ =>
        {
            victim.Update(0.1f);
            return MathF.Round(victim.Health);
        });
        // Damage comes when more than 0.25 s have passed: in the third, sixth and eighth frame. The rest comes at the end.
        Assert.Equal([1000, 1000, 970, 970, 970, 940, 940, 920, 920, 910], health);
    }

    [Fact]
    public void Fortitude_reduces_damage_until_it_expires()
    {
        var victim = ground.AddEnemy(1);
        var attacker = ground.AddOwn(0);
        // A power of 100 doubles the divisor of the damage, so 100 becomes 50.
        victim.ApplyEffect(Effect.Create(EffectType.Fortitude, 1, 100, victim));
        ground.Use(attacker, TestBattleground.Skill(ActionType.Damage, value: 100));
        Assert.Equal(950, victim.Health);

        // An effect lasts up to and including its duration. It is still there after exactly 1 s
        // and goes with the next bit of time.
        victim.Update(1);
        Assert.Single(victim.Effects);
        victim.Update(0.01f);
        Assert.Empty(victim.Effects);
        ground.Use(attacker, TestBattleground.Skill(ActionType.Damage, value: 100));
        Assert.Equal(850, victim.Health);
    }

    [Fact]
    public void GetOverHere_pulls_and_stuns_its_target_and_damages_it_a_moment_later()
    {
        var victim = ground.AddEnemy(4);
        // The pull is immediate, from 4 to 1, while the damage waits for a later update of the
        // victim.
        ground.Use(ground.AddOwn(0), TestBattleground.Skill(ActionType.GetOverHere, value: 50));
        Assert.Equal((1, 1000), (victim.Position.X, victim.Health));
        Assert.True(victim.IsStunned);

        victim.Update(0.31f);
        Assert.Equal(950, victim.Health);
        victim.Update(0.7f);
        Assert.False(victim.IsStunned);
    }

    [Fact]
    public void Attract_pulls_its_target_to_two_metres_from_the_attacker_even_if_it_is_stunned()
    {
        var victim = ground.AddEnemy(4);
        ground.Use(ground.AddOwn(0), TestBattleground.Skill(ActionType.Attract, duration: 1));
        // The stun comes after the pull has begun and outlasts it, so it would stop the victim
        // halfway if pulls counted as its own movement.
        victim.ApplyEffect(Effect.Create(EffectType.Stun, 5, 0, null));
        victim.Update(0.5f);
        // The wide range only demands that the victim is on its way, not that it moves evenly.
        Assert.InRange(victim.Position.X, 2.1f, 3.9f);
        victim.Update(0.5f);
        Assert.Equal(2, victim.Position.X, 0.001f);
    }

    [Fact]
    public void After_a_kill_a_chain_attack_hits_the_next_enemy_with_the_remaining_damage()
    {
        var first = ground.AddEnemy(1, health: 30);
        var second = ground.AddEnemy(3, health: 100);
        var third = ground.AddEnemy(4, health: 200);
        // Killing the first enemy uses 30 of the 100, and the other 70 leave the second with 30.
        // As the second survives, the chain ends and the third is not hit.
        ground.Use(ground.AddOwn(0), TestBattleground.Skill(ActionType.Chain, value: 100));
        Assert.Equal((true, 30, 200), (first.IsDead, second.Health, third.Health));
    }

    [Fact]
    public void A_boulder_bomb_bursts_into_fragments_that_share_its_damage()
    {
        var attacker = ground.AddOwn(0, 1);
        var victim = ground.AddEnemy(0);
        // A ring of enemies, close enough for the fragments, too far for the explosion.
        var ring = Enumerable.Range(0, 12).Select(i => i * MathF.Tau / 12)
            .Select(angle => ground.AddEnemy(MathF.Cos(angle) * 3.1f, MathF.Sin(angle) * 3.1f)).ToList();
        // The ring has to exist before the attack, and ToList creates it exactly once: a lazy
        // query would add twelve more enemies each time it is counted.
        ground.Use(attacker, TestBattleground.Skill(ActionType.BoulderBomb, value: 300, area: 3));
        Assert.Equal(700, victim.Health);
        // Three fragments share the 300, so each takes 100 from a different unit. The ring's
        // radius of 3.1 lies just outside the area of 3.
        Assert.Equal(3, ring.Count(unit => unit.Health == 900));
        Assert.Equal(9, ring.Count(unit => unit.Health == 1000));
    }

    [Fact]
    public void A_summoned_unit_gets_copies_of_its_summoners_effects_with_their_remaining_time()
    {
        var summoner = ground.AddOwn(0);
        ground.AddEnemy(4);
        summoner.ApplyEffect(Effect.Create(EffectType.Haste, 10, 50, summoner));
        // Haste has 6 of its 10 s left when the summoned unit copies it.
        summoner.Update(4);
        summoner.ApplyEffect(Effect.Create(EffectType.Reflect, 10, 0, summoner));
        ground.Use(summoner, TestBattleground.Skill(ActionType.Summon, duration: 0, area: 1, summonId: summoner.ShardId));

        var summoned = (BattleAvatar)Assert.Single(ground.Own.Members.Skip(1));
        Assert.Equal((2, 1.5f), (summoned.Position.X, summoned.SpeedBoost));
        summoned.Update(5);
        Assert.Equal(1.5f, summoner.SpeedBoost);
        // 5 + 1.1 s exceed the remaining 6, so the copy ends. With the full 10 s it would still
        // run. The summoner got no update, so its own effect must be untouched.
        summoned.Update(1.1f);
        Assert.Equal((1, 1.5f), (summoned.SpeedBoost, summoner.SpeedBoost));
    }

    [Fact]
    public void A_unit_summoned_by_a_hexed_unit_fights_its_own_squad_until_the_hex_ends()
    {
        var summoner = ground.AddOwn(0);
        ground.AddOwn(4);
        summoner.ApplyEffect(Effect.Create(EffectType.Hex, 2, 0, null));
        ground.Use(summoner, TestBattleground.Skill(ActionType.Summon, area: 1, summonId: summoner.ShardId));

        // The summoner and its ally come first in the squad, so the new unit is the third member.
        var summoned = ground.Own.Members[2];
        Assert.Same(ground.Own, summoned.CurrentEnemySquad);
        summoned.Update(2.1f);
        Assert.Same(ground.Enemies, summoned.CurrentEnemySquad);
    }

    [Fact]
    public void Resetting_a_fight_restores_full_health_and_removes_all_effects()
    {
        var unit = ground.AddOwn(0);
        ground.AddEnemy(1);
        var fight = ground.Begin();
        // The pending 800 and the 500 dealt below would together kill the unit, so a reset that
        // paid out the delayed damage before clearing it could not go unnoticed.
        unit.ApplyEffect(Effect.Create(EffectType.DelayedDamage, 9, 800, null));
        unit.ApplyEffect(Effect.Create(EffectType.Stun, 9, 0, null));
        unit.ReceiveDamage(DamageResult.Guaranteed(500));
        fight.Reset();
        Assert.Equal((1000, false, false), (unit.Health, unit.IsDead, unit.IsStunned));
        Assert.Empty(unit.Effects);
        Assert.All(unit.Actions, action => Assert.False(action.IsStarted));
    }

    /// <summary>
    /// A hit is lethal when it leaves less than one point: 49.5 of 50 would leave 0.5 and is
    /// evaded, while 49 leaves 1 and lands.
    /// </summary>
    [Theory]
    [InlineData(50, 50)]
    [InlineData(49.5f, 50)]
    [InlineData(49, 1)]
    public void Units_that_cannot_die_evade_every_lethal_hit(float damage, float expectedHealth)
    {
        ground.NobodyDies = true;
        var unit = ground.AddOwn(0, health: 50);
        unit.ReceiveDamage(DamageResult.Guaranteed(damage));
        Assert.Equal((expectedHealth, false), (unit.Health, unit.IsDead));
    }

    [Fact]
    public void A_hexed_unit_attacks_its_allies_and_is_not_attacked_itself()
    {
        var hexedUnit = ground.AddEnemy(1, attack: TestBattleground.Skill(ActionType.Damage, cooldown: 1, range: 3));
        var ally = ground.AddEnemy(2);
        var own = ground.AddOwn(0, attack: TestBattleground.Skill(ActionType.Damage, cooldown: 1, range: 3));
        var fight = ground.Begin();
        hexedUnit.ApplyEffect(Effect.Create(EffectType.Hex, 100, 0, null));
        // In 1.5 s each attacker with a cooldown of 1 s hits once. The ally takes 10 from the
        // hexed unit and 10 from the own unit, which passes over the hexed one although it is
        // nearer.
        Run(fight, 15);
        Assert.Equal((1000, 980, 1000), (hexedUnit.Health, ally.Health, own.Health));
    }

    [Fact]
    public void A_unit_at_the_edge_of_the_battleground_moves_along_it_at_full_speed()
    {
        var unit = ground.AddOwn(8, 0, speed: 1);
        // The vector is a direction. Its share along y would be 0.8, but as the edge at x = 8
        // blocks the rest, the unit covers the full distance of 1 along y.
        unit.MoveTowards(new Vector3(3, 4, 0), 1);
        Assert.Equal((8, 1), (unit.Position.X, unit.Position.Y));
        // A target outside is moved to the nearest allowed x and y, and its z is not kept.
        unit.MoveTo(new Vector3(20, -5, 3));
        Assert.Equal(new Vector3(8, -3.2f, -0.1f), unit.Position);
    }

    [Fact]
    public void A_wounded_melee_unit_retreats_only_while_its_squad_has_a_living_healer()
    {
        // Skills with a value of 0 leave health alone, so only the damage dealt by the test
        // decides who is wounded or dead.
        var fighter = ground.AddOwn(0, speed: 1, type: AvatarType.Melee, attack: TestBattleground.Skill(ActionType.Damage, value: 0, range: 1));
        var healer = ground.AddOwn(-6, special: TestBattleground.Skill(ActionType.Heal, value: 0, range: 1));
        ground.AddEnemy(2);
        var fight = ground.Begin();
        fighter.ReceiveDamage(DamageResult.Guaranteed(600));
        Run(fight, 10);
        Assert.Equal(-1, fighter.Position.X, 0.01f);
        healer.ReceiveDamage(DamageResult.Guaranteed(1000));
        // Without a healer the fighter turns round and walks 2 in 2 s, from -1 to 1, where the
        // enemy at 2 is within its range.
        Run(fight, 20);
        Assert.Equal(1, fighter.Position.X, 0.2f);
    }

    /// <summary>The attack has a range of 6, but only enemies closer than its square root draw a supporter away from allies.</summary>
    [Theory]
    [InlineData(2.5f, 0, -1)]
    [InlineData(2.4f, 1, 0)]
    public void A_supporter_moves_to_a_wounded_ally_unless_an_enemy_is_very_close(float enemy, float x, float y)
    {
        // The square root of 6 is about 2.45. An enemy at 2.5 is ignored and the supporter walks 1
        // down to its ally, while one at 2.4 draws it 1 to the right.
        var supporter = ground.AddOwn(0, speed: 1, type: AvatarType.Ranged, attack: TestBattleground.Skill(ActionType.PrecisionShot, range: 6),
            special: TestBattleground.Skill(ActionType.Heal, range: 1));
        ground.AddOwn(0, -3).ReceiveDamage(DamageResult.Guaranteed(100));
        ground.AddEnemy(enemy);
        Run(ground.Begin(), 10);
        Assert.Equal((x, y), (MathF.Round(supporter.Position.X, 3), MathF.Round(supporter.Position.Y, 3)));
    }

    /// <summary>
    /// Ten frames make one second. Summed float steps can miss a round time by a little, so an
    /// effect that should end between two frames is better given a duration such as 1.95.
    /// </summary>
    static void Run(Battle fight, int frames)
    {
        for (var i = 0; i < frames; i++)
            fight.Update(0.1f);
    }
}
