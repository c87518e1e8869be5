/*
 * Guards the rules of a fight in two ways. RunFight plays one fight with fixed squads, seed and
 * frame time, writes down each hit as text, and the result must equal the record. A second test
 * runs many random fights and collects the problems that RandomFights.Check reports. Since chance
 * depends on the order of draws, even a harmless reordering in the rules can change the record.
 */
using System.Globalization;
using Brindlefog.Balance;

namespace Brindlefog.Tests;

public class RecordedFightTests
{
    /// <summary>Time, victim and damage of every hit. After an intended change of the rules, copy the test's output here.</summary>
    const string Recorded = """
        2.6A12 2.6X12 2.8A13 3.9A12 3.9Xevaded 4.1Z12 4.1C12 4.2X25 4.2Z25 4.4A13
        4.7Z13 5.2Aevaded 5.4Z12 5.4C12 5.6Aevaded 5.6X12 5.8A1.9 6.1A13 6.1A2.1 6.2Z20
        6.3A1.9 6.6Aevaded 6.8A1.9 6.9Z13 6.9X12 7.0A12 7.1A2.1 7.2A20 7.3Z12 7.3A1.9
        7.6A2.1 7.8A1.9 8.1A2.1 8.2C12 8.3C24 8.3C13 8.3A1.9 8.5X26 8.6X12 8.6A2.1
        8.8A1.9 9.1A2.1 9.3A1.9 9.4A0 9.5C12 9.6C12 9.9X12 10.0C13 10.9C12 11.2X12
        11.6C12 11.6C13 12.5Z8.6 12.9C12 13.3C13 13.3Z14.3 14.3C20 14.3Z12 15.5C13 16.6Z13
        18.2Z50 18.9A13 20.3A13 21.1Aevaded 22.8A13 24.2A13 24.8Y25 25.8A13 27.7A26 28.5A20
        30.2Y13 30.3B13 30.7Y13 31.9B13 32.3Y13 33.5B13 34.0Y13
        """;

    [Fact]
    public void A_fight_with_fixed_squads_seed_and_frame_times_matches_the_recorded_hits()
    {
        var fight = RunFight();
        // The literal takes its line breaks from the source file, which therefore has to use plain
        // line feeds like RunFight's output.
        Assert.True(fight == Recorded, $"The hits differ from the recorded ones. If the rules were changed on purpose, replace the record by:\n{fight}\n");
    }

    [Fact]
    public void Random_fights_keep_all_units_on_the_battleground_with_valid_health()
    {
        var fights = new RandomFights(ShippedConfiguration.Shared.Avatars, withStrangers: true);
        // Check returns null for a valid fight, and OfType drops the nulls. What remains are the
        // descriptions of problems, which Assert.Empty prints. The fights run in parallel on one
        // shared RandomFights.
        Assert.Empty(Enumerable.Range(0, 300).AsParallel().Select(fights.Check).OfType<string>());
    }

    static string RunFight()
    {
        var ground = new TestBattleground();
        var melee = TestBattleground.Skill(ActionType.Damage, value: 12, range: 1.3f, cooldown: 1.2f, delay: 0.25f);
        var shot = TestBattleground.Skill(ActionType.PrecisionShot, value: 13, range: 5.5f, cooldown: 1.5f, delay: 0.35f);
        var swing = TestBattleground.Skill(ActionType.Roundhouse, value: 25, targets: 3, range: 2, cooldown: 4);
        var stun = TestBattleground.Skill(ActionType.StunningHit, value: 20, range: 2, duration: 1.5f, cooldown: 6);
        var boulder = TestBattleground.Skill(ActionType.BoulderBomb, value: 20, area: 3, cooldown: 6);
        // Position, attack, special, health, speed, critical chance, evasion and type.
        ground.AddOwn(-4, 1, melee, swing, 110, 1.4f, 30, 20, AvatarType.Melee);
        ground.AddOwn(-6, -1, shot, TestBattleground.Skill(ActionType.Heal, value: 30, cooldown: 5), 70, 1.1f, 12, 6, AvatarType.Ranged);
        ground.AddOwn(-4, -1, melee, stun, 200, 0.9f);
        ground.AddEnemy(4, 1, melee, TestBattleground.Skill(ActionType.Rend, value: 8, range: 2, cooldown: 5), 120, 1.5f, 15, 10, AvatarType.Melee);
        ground.AddEnemy(6, 0, shot, boulder, 75, 1, 10, 10, AvatarType.Ranged);
        // This is unit Z. Its shield divides damage by 1.4, which is why the record has 12 / 1.4 =
        // 8.6 and 20 / 1.4 = 14.3.
        ground.AddEnemy(4, -1, melee, TestBattleground.Skill(ActionType.Fortitude, value: 40, cooldown: 8), 190, 1);

        var fight = ground.Begin(60);
        var frame = 0;
        var hits = new List<string>();
        // Own units come first and get the letters A to C, enemies X to Z, so the order of the
        // calls above decides the names.
        foreach (var (index, unit) in ground.Own.Members.Concat(ground.Enemies.Members).Index())
            unit.PropertyChanged += (_, change) =>
            {
                if (change.PropertyName == "ReceiveDamage")
                    hits.Add(Format("ABCXYZ"[index], ((VMPropertyChangedEventArgs)change).Get<DamageTakenNotification>(1)));
            };
        // The handlers read this counter during Update, before it is increased, so hits in the
        // first update have time 0.0.
        for (; !fight.IsOver; frame++)
            fight.Update(1 / 30f);
        return string.Join('\n', hits.Chunk(10).Select(line => string.Join(' ', line)));

        // The invariant culture keeps the decimal point on every system. A miss takes precedence
        // over an evasion, and amounts have at most one decimal.
        string Format(char victim, DamageTakenNotification damage) => string.Create(CultureInfo.InvariantCulture,
            $"{frame / 30f:0.0}{victim}{(damage.Missed ? "miss" : damage.Evaded ? "evaded" : $"{damage.Amount:0.#}")}");
    }
}
