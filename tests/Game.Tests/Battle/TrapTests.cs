/*
 * Tests traps from the stock to the explosion: how they are drawn at random, placed from a shelf,
 * triggered in a fight and scaled with the raid stage. TestBattleground supplies the units and the
 * fight, and the stock field is shared by the shelf and the assertions.
 */
namespace Brindlefog.Tests;

public class TrapTests
{
    readonly TestBattleground ground = new();
    readonly TrapsData stock = new();

    [Fact]
    public void A_trap_is_triggered_by_an_enemy_in_range_hits_once_and_is_gone()
    {
        ground.AddOwn(-8);
        var victim = ground.AddEnemy(5);
        var trap = new Trap(ground.Ground, CreateConfig(TestBattleground.Skill(ActionType.Damage, value: 100, range: 1, delay: 0.15f)), 0);
        var fight = ground.Begin();
        fight.UpdateTraps([trap]);

        fight.Update(0.1f);
        Assert.Equal((false, false), (trap.IsAttackStarted, trap.IsDead));
        // At 5 the victim was outside the range of 1, at 0.5 it is inside, so the next update
        // starts the attack.
        victim.MoveTo(new(0.5f, 0, 0));
        fight.Update(0.1f);
        // A stun of 9 seconds must not hold up a trap that has been triggered.
        trap.ApplyEffect(Effect.Create(EffectType.Stun, 9, 0, null));
        Assert.Equal((true, false, 1000), (trap.IsAttackStarted, trap.IsDead, victim.Health));
        fight.Update(0.1f);
        // The delay is 0.15 seconds, so one update of 0.1 is too short and the second one brings
        // the damage: 1000 - 100 = 900.
        fight.Update(0.1f);
        Assert.Equal((true, 900), (trap.IsDead, victim.Health));
        fight.Update(5);
        Assert.Equal((900, 1), (victim.Health, fight.BattleResult.TrapUses));
    }

    /// <summary>
    /// With only a bow strength the damage grows evenly: 10 + 3 * 2 = 16, and 0 + 3 * 2 = 6 even
    /// without a base value. Stage 0 leaves the value as it is.
    /// </summary>
    [Theory]
    [InlineData(10, 0, 2, 0, 0, 10)]
    [InlineData(10, 3, 2, 0, 0, 16)]
    [InlineData(10, 2, 1, 0.5f, 0.5f, 32)]
    [InlineData(0, 3, 2, 0, 0, 6)]
    public void The_damage_of_a_trap_grows_with_the_raid_stage(float value, int stage, float bow, float multiplier, float exponent, float expected) =>
        Assert.Equal(expected, new TrapConfig
        {
            Attack = TestBattleground.Skill(ActionType.Damage, value: value),
            DamageBowStrength = bow,
            DamageMultiplier = multiplier,
            DamageExponent = exponent,
        }.ValueAt(stage));

    [Fact]
    public void Placed_traps_are_removed_from_the_stock_only_when_the_fight_starts()
    {
        stock.AddTrap(0, 2);
        var shelf = new TrapShelf(ground.Ground, CreateTraps(), 0);
        var first = shelf.Place(0, 3)!;
        Assert.NotNull(shelf.Place(0, 4));
        // Both traps in stock are placed by now, so a third cannot be had, although the stock
        // itself still says 2.
        Assert.Null(shelf.Place(0, 5));
        Assert.Equal((0, 2), (shelf.GetAmount(0), stock.GetAmountOfTrapType(0)));

        shelf.TakeBack(first);
        Assert.Equal((1, 2), (shelf.GetAmount(0), stock.GetAmountOfTrapType(0)));
        var fight = ground.Begin();
        shelf.Use(fight);
        // Only the trap that was still placed is taken from the stock, 2 - 1 = 1, and it counts as
        // used before the fight is first updated.
        Assert.Equal((1, 1, 1), (shelf.GetAmount(0), stock.GetAmountOfTrapType(0), fight.BattleResult.TrapUses));
    }

    [Fact]
    public void Generated_traps_follow_the_configured_probabilities()
    {
        var kinds = new TrapsConfig { Traps = [new() { Id = 0, Probability = 1 }, new() { Id = 1 }, new() { Id = 2, Probability = 9 }] };
        var generator = new TrapGenerator(kinds, new RandomGenerator(1));
        var counts = Enumerable.Range(0, 2000).CountBy(_ => generator.Generate().Id).ToDictionary();
        Assert.Equal([0, 2], counts.Keys.Order());
        // The weights are 1 and 9, so kind 0 should come up in 2000 * 1 / 10 = 200 cases. Kind 1
        // has no probability and must not appear.
        Assert.InRange(counts[0], 150, 250);
    }

    Traps CreateTraps() =>
        new(stock, new TrapGenerator(new() { Traps = [CreateConfig(TestBattleground.Skill(ActionType.Damage))] }, new RandomGenerator(1)));

    static TrapConfig CreateConfig(ActionConfig attack) => new() { Attack = attack };
}
