/*
 * Checks how a boss gains levels, takes damage, uses skills and summons minions. xUnit creates a
 * new instance for each test case, so no units or bonuses in the shared ground carry over. Most
 * tests build a boss from formula strings with CreateBoss, hurt it with Damage and compare its
 * health and level. Time passes only when Fight, or in one test a Battle, sends updates, and Fight
 * gives the boss its squads before the first one.
 */
using Brindlefog.Guilds;

namespace Brindlefog.Tests;

public class BossTests
{
    /// <summary>
    /// An eighth has an exact binary form, so summing steps adds no rounding error: 1.5 s is
    /// exactly 12 steps.
    /// </summary>
    const float Step = .125f;

    readonly TestBattleground ground = new();

    [Fact]
    public void A_boss_gains_at_most_one_level_per_hit_and_then_has_full_health_again()
    {
        var boss = CreateBoss("100 * Level", "Level");
        Damage(boss, 40);
        Assert.Equal((60, 1), (boss.Health, boss.Level));
        Damage(boss, 60);
        Assert.Equal((200, 200, 2, 2, false), (boss.Health, boss.MaxHealth, boss.Level, boss.Boost, boss.IsDead));
        // Damage beyond the remaining health is dropped, so even 1e9 against 200 health costs one
        // level and not several.
        Damage(boss, 1e9f);
        Assert.Equal((300, 3), (boss.Health, boss.Level));

        var squad = new Squad([boss], isBossSquad: true);
        Damage(boss, 75);
        Assert.Equal((225, .75f, false), (squad.SquadHealth, squad.NormalizedSquadHealth, squad.IsDead));
        // Kills count the levels gained, from 1 to 3, although the boss itself is still alive.
        Assert.Equal(2, new Battle.Result(ground.Own, squad, 0, isTimeout: true).BossKills);
    }

    /// <summary>
    /// The first formula yields 0 at level 1 and -5 at level 2. With the minimum of one, a single
    /// point of damage ends level 1, and level 2 starts with one health again.
    /// </summary>
    [Theory]
    [InlineData("5 - 5 * Level")]
    [InlineData("1 / 0 - 1 / 0")]
    [InlineData("-7")]
    public void A_boss_has_at_least_one_health_whatever_its_formula_yields(string health)
    {
        var boss = CreateBoss(health, "1");
        Damage(boss, 1);
        Assert.Equal((1, 1, 2), (boss.Health, boss.MaxHealth, boss.Level));
    }

    [Fact]
    public void Effects_of_the_same_type_count_once_on_a_boss_and_cannot_stop_its_attacks()
    {
        var boss = CreateBoss("1000", "10", TestBattleground.Skill(ActionType.Damage, value: 5, range: 9, cooldown: 1));
        foreach (var effect in new[] { EffectType.Impale, EffectType.Impale, EffectType.Weaken, EffectType.Stun, EffectType.Hex })
            boss.ApplyEffect(Effect.Create(effect, 50, 100, null));
        // Five effects go in but four are kept, as the second Impale adds no entry.
        Assert.Equal((4, .25f, false), (boss.Effects.Count, boss.DamageReduction, boss.IsHexed));
        // Incoming damage is divided by DamageReduction: 10 / .25 = 40, which leaves 960.
        Damage(boss, 10);
        Assert.Equal(960, boss.Health);

        var victim = ground.AddOwn(0, health: 1000);
        // One use fits into this time: value 5 times boost 10 is 50, and half of that is 25. A
        // stun that worked would leave the victim at 1000.
        Fight(boss, seconds: 1.5f);
        // Weakened, the boss deals half its damage.
        Assert.Equal(975, victim.Health);
    }

    [Fact]
    public void A_boss_that_starts_again_has_full_health_even_if_an_effect_still_had_to_deal_damage()
    {
        var boss = CreateBoss("1000", "1");
        boss.ApplyEffect(Effect.Create(EffectType.DelayedDamage, 5, 30, null));
        // The 30 damage is still pending here. If clearing the effect paid it out after the
        // refill, health would be 970.
        boss.Resurrect();
        Assert.Equal((1000, 0), (boss.Health, boss.Effects.Count));
    }

    [Fact]
    public void Camouflage_protects_a_boss_only_from_ranged_attacks()
    {
        var boss = CreateBoss("1000", "1");
        boss.ApplyEffect(Effect.Create(EffectType.Camouflage, 50, 100, null));
        var notifications = new List<DamageTakenNotification>();
        boss.DamageTaken += (_, damage) => notifications.Add(damage);
        var own = ground.AddOwn(0);
        // CreateBoss does not put the boss into a squad, so it gets its squads here and joins the
        // enemies before the skills look for a target.
        boss.InitializeSquads(ground.Enemies, ground.Own);
        ground.Enemies.Add(boss);
        ground.Use(own, TestBattleground.Skill(ActionType.PrecisionShot, value: 10, range: 9));
        ground.Use(own, TestBattleground.Skill(ActionType.Damage, value: 10, range: 9));
        boss.ReceiveDamage(new DamageResult(null, 10, IsHit: false, IsCritical: false, 2));
        Assert.Equal([(0, true, false), (10, false, false), (0, false, true)], notifications.Select(damage => (damage.Amount, damage.Evaded, damage.Missed)));
    }

    /// <summary>After a skill the boss pauses for a quarter of the skill's cooldown, then uses the first skill that is ready.</summary>
    [Fact]
    public void A_boss_pauses_after_each_skill_before_it_uses_the_next_one()
    {
        var boss = CreateBoss("1000", "1",
            TestBattleground.Skill(ActionType.Roundhouse, value: 1, range: 9, cooldown: 2),
            TestBattleground.Skill(ActionType.Damage, value: 1, range: 9, cooldown: 2));
        ground.AddOwn(0);
        var usedSkills = new List<(ActionType, int)>();
        var step = 0;
        // The lambda reads step at the moment of the hit, so the variable has to live outside the
        // loop.
        boss.OnHitAction += (kind, _) => usedSkills.Add((kind, step));
        for (; step < 30; step++)
            Fight(boss, seconds: Step);
        Assert.Equal([ActionType.Roundhouse, ActionType.Damage], usedSkills.Select(skill => skill.Item1));
        // A quarter of the 2 s cooldown is .5 s, or four steps of .125 s.
        Assert.Equal(4, usedSkills[1].Item2 - usedSkills[0].Item2);
    }

    [Fact]
    public void The_normal_attack_of_a_boss_is_recognized_wherever_it_is_among_its_skills()
    {
        var boss = CreateBoss("1000", "1", TestBattleground.Skill(ActionType.RollingThunder), TestBattleground.Skill(ActionType.Damage));
        Assert.Same(boss.Actions[1], boss.NormalAttack);
        Assert.All(ShippedConfiguration.Shared.Bosses.Bosses, config =>
            Assert.NotNull(new Boss(new(), config, 1, ground.Ground).NormalAttack));
    }

    [Fact]
    public void A_boss_summons_one_minion_per_level_and_they_do_not_change_the_squads_health()
    {
        var config = ShippedConfiguration.Shared;
        var minions = new AvatarGenerator(config.Avatars, new ArtefactGenerator(config.Artefacts));
        var squad = new BossGenerator(config.Bosses, minions, new SquadGenerator(minions, ground.Ground)).GenerateSquad(
            CreateConfig("1000", "4", TestBattleground.Skill(ActionType.Summon, range: 20, area: 1, targets: 5, cooldown: 1, summonId: 3)), 1);
        var boss = (Boss)squad.Boss!;
        // A million health each keeps targets alive for the whole five seconds.
        for (var i = 0; i < 9; i++)
            ground.AddOwn(-7, health: 1e6f);
        // The first hit ends level 1, the second leaves 750 of 1000 at level 2. That level limits
        // the summons to two, although the skill allows five targets.
        Damage(boss, 1000);
        Damage(boss, 250);

        var fight = new Battle(ground.Ground, ground.Own, squad, 60);
        fight.Start();
        for (var i = 0; i < 50; i++)
            fight.Update(.1f);
        Assert.Equal((3, 2, .75f), (squad.Size, boss.Summons, squad.NormalizedSquadHealth));
        var minion = (IBattleAvatar)squad.Members[1];
        var expected = minions.Generate(3, 0, 40, 40, 40, 40, []);
        Assert.Equal(((int)expected.HealthValueAtCurrentLevel, false), (minion.MaxHealth, minion.IsPlayer));
    }

    [Fact]
    public void A_boss_never_has_more_than_one_summoned_minion_above_its_level()
    {
        // The delegate replaces the minion generator. At level 1 the limit is two, so three of the
        // five calls must add nothing.
        var boss = new Boss(new(), CreateConfig("1000", "1"), 1, ground.Ground, (_, _, _, _) => ground.AddEnemy(3));
        for (var i = 0; i < 5; i++)
            boss.Summon(shardId: 3, evolutionLevel: 0, _ => 0, summonPosition: default);
        Assert.Equal(2, boss.Summons);
    }

    static BossConfig<ActionConfig> CreateConfig(string health, string boost, params ActionConfig[] skills) =>
        new() { HealthExpression = health, BoostExpression = boost, Specials = [.. skills] };

    Boss CreateBoss(string health, string boost, params ActionConfig[] skills) =>
        new(new() { MaxKillsPerFight = 12 }, CreateConfig(health, boost, skills), 1, ground.Ground);

    /// <summary>
    /// Even guaranteed damage goes through ReceiveDamage, so effects on the boss still scale it.
    /// </summary>
    static void Damage(Boss boss, float damage) => boss.ReceiveDamage(DamageResult.Guaranteed(damage));

    /// <summary>
    /// Callers may advance a fight one step per call: the squads are set again each time, while
    /// cooldowns have to carry over between calls.
    /// </summary>
    void Fight(Boss boss, float seconds)
    {
        boss.InitializeSquads(ground.Enemies, ground.Own);
        for (var time = 0f; time < seconds; time += Step)
        {
            boss.Update(Step);
            boss.UpdateBehaviour(Step);
        }
    }
}
