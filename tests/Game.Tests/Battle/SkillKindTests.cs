/*
 * Runs each kind of skill once in a fixed scene and compares a text description of its
 * consequences with a table. Kinds unfolds the table, whose rows group the numbers of skills with
 * the same outcome, into one test case per number. The test builds the scene, wraps its avatars in
 * Unit objects that remember health and position, uses the skill and joins what the units report.
 * The Unit objects must exist before the skill is used, as they wound the avatars and keep the
 * state to compare with. Another test makes sure that the table is complete.
 */
using System.Globalization;

namespace Brindlefog.Tests;

/// <summary>
/// Uses every kind of skill in the same scene, at these positions:
/// <code>
///   A2    A1    C          E1  A3  E2    E3            E4
///   -2    -1    0          2  (2.5) 3    3.9           7
/// </code>
/// C uses it with strength 10, range 5, two targets, area 1.2 and effects of 4 seconds. C has 700 of 1000 health, A1 500 and A2 900.
/// E3 is the weakest enemy in range.
/// </summary>
public class SkillKindTests
{
    /// <summary>
    /// Numbers of <see cref="ActionType"/>, and for each affected unit its lost or gained health and its effects afterwards. Effects
    /// of strength 10 and 4 seconds are listed by name only; @ is the position to which the unit was moved.
    /// </summary>
    static readonly (string Kinds, string Outcome, float Area)[] table =
    [
        // Hits enemies in range at once.
        ("0 8 54 75 76 176 179", "melee: E1 -10; E2 -10", 1.2f),
        ("25 95 141 151 163 33 80 85 107", "E1 -10; E2 -10", 1.2f),
        ("15 114 187 193 130 138", "melee: E1 Bleed; E2 Bleed", 1.2f),
        ("99", "melee: E1 -10 Poison; E2 -10 Poison", 1.2f),
        ("31 73", "melee: E1 -10 Slow(99); E2 -10 Slow(99)", 1.2f),
        ("26 131 134 190", "E1 -10 Earthquake; E2 -10 Earthquake", 1.2f),
        ("185", "E1 -10 ElectricShock; E2 -10 ElectricShock", 1.2f),
        ("126", "E1 -10 Paralysis; E2 -10 Paralysis", 1.2f),
        ("14 74 183", "E1 -10 Stun; E2 -10 Stun", 1.2f),
        ("83 92 102 197 202", "C PowerDrainBuff PowerDrainBuff; E1 -10 PowerDrainDebuff; E2 -10 PowerDrainDebuff", 1.2f),
        ("56 79", "C ResistanceDrainBuff ResistanceDrainBuff; E1 ResistanceDrainDebuff; E2 ResistanceDrainDebuff", 1.2f),
        ("24 199 211", "E1 Slow; E2 Slow", 1.2f),
        ("30 34 62 68 122 157", "E1 Weaken; E2 Weaken", 1.2f),
        ("5 82 108 128 143 147 161", "E1 Hex; E2 Hex", 1.2f),
        ("6 65 104 164 175", "E1 Fear; E2 Fear", 1.2f),
        ("19 121 125 133", "E1 Panic; E2 Panic", 1.2f),
        ("21 69 71 129 140 159 178 186 194 215", "E1 Impale; E2 Impale", 1.2f),
        ("42 60", "melee: E2 -10 Petrify(99); E3 -10 Petrify(99)", 1.2f),
        ("20 52 72 88 132 216", "melee: E1 -10 @3.5; E2 -10 @5.5", 1.2f),
        ("41", "E1 -10; E2 -10 Attract", 1.2f),
        ("43", "E2 Splash(1s) Splash(1s); E3 Splash(1s)", 1.2f),
        ("53 154 173 180 182 192", "C +20", 1.2f),
        ("7 100 144 148 171", "A4 @2.7", 1.2f),

        // Helps allies.
        ("3 139 146 155 191 200 213", "A1 Anger; A2 Anger", 1.2f),
        ("4 67 98", "A1 Fortitude; A2 Fortitude", 1.2f),
        ("11 145 156 160", "A1 Inspiration; A2 Inspiration", 1.2f),
        ("32 64 105", "A1 Blessing; A2 Blessing", 1.2f),
        ("28", "A1 Heal; A2 Heal", 1.2f),
        ("18 119 152", "C +10; A1 +10", 1.2f),
        ("39 61 78 106", "C +100; A1 +100", 1.2f),
        ("120", "C Fortitude; A1 Fortitude Fortitude; A2 Fortitude Fortitude", 1.2f),

        // Helps the user.
        ("1 50 93 123 136 158 174 177 196 210", "C Fortitude", 1.2f),
        ("10 66 70 116 124 135 153 195", "C Anger", 1.2f),
        ("12 51 59 137", "C Haste", 1.2f),
        ("48 63 86 101 204 207", "C Agility", 1.2f),
        ("49 142 167", "C Precision", 1.2f),
        ("205", "C Blessing", 1.2f),
        ("214", "C Anger Haste", 1.2f),
        ("38 115", "C Reflect", 1.2f),
        ("40", "C Camouflage", 1.2f),

        // Projectiles that follow E1 and E2, and also hit enemies near them.
        ("9 47 57 77 90 96 112 113 127 198 209", "E1 -20; E2 -20; E3 -10", 1.2f),
        ("89", "E1 -20 Bleed Bleed; E2 -20 Bleed Bleed; E3 -10 Bleed", 1.2f),
        ("13 117 170", "E1 Burn Burn; E2 Burn Burn; E3 Burn", 1.2f),
        ("55 87 97 168 189 206", "E1 Poison Poison; E2 Poison Poison; E3 Poison", 1.2f),
        ("118", "E1 -20 Slow Slow; E2 -20 Slow Slow; E3 -10 Slow", 1.2f),
        ("169", "E1 -20 Stun Stun; E2 -20 Stun Stun; E3 -10 Stun", 1.2f),
        ("208", "E1 Fear Fear; E2 Fear Fear; E3 Fear", 1.2f),
        ("45", "E1 -20 Blind Blind; E2 -20 Blind Blind; E3 -10 Blind", 1.2f),
        ("16", "E1 -20 @0.5; E2 -10 @0.5", 1.2f),
        ("44", "E2 Stun(1s) DelayedDamage(0.3s) @1; E3 Stun(1s) DelayedDamage(0.3s) @1", 0),
        ("22 103 37", "E1 -10; E2 -20; E3 -20", 1.2f),
        ("23 162 188", "A3 Heal Heal; E1 Bleed; E2 Bleed", 1.2f),
        ("35 94 184 203", "E1 -30", 1.2f),

        // Projectiles that fly to the positions of E1 and E2.
        ("2 166 172", "E1 -10; E2 -20; E3 -10", 1.2f),
        ("27 81 111", "E1 Burn; E2 Burn Burn; E3 Burn", 1.2f),
        ("29 84", "E1 -10 Slow; E2 -20 Slow Slow; E3 -10 Slow", 1.2f),
        ("46 149 165 181 201", "E1 -10 Blind; E2 -20 Blind Blind; E3 -10 Blind", 1.2f),
        ("109", "E1 -10 Stun; E2 -20 Stun Stun; E3 -10 Stun", 1.2f),
        ("110", "E1 -10 Weaken; E2 -21 Weaken Weaken; E3 -10 Weaken", 1.2f),
        ("36 58 91 150 212", "E1 -10; E2 -10; E3 -10", 0.95f),
    ];

    public static TheoryData<ActionType, string, float> Kinds
    {
        get
        {
            var kinds = new TheoryData<ActionType, string, float>();
            // A row such as "31 73" becomes two cases with the same outcome and area, so a failure
            // names the single kind that is wrong.
            foreach (var (numbers, outcome, area) in table)
                foreach (var number in numbers.Split(' '))
                    kinds.Add((ActionType)int.Parse(number, CultureInfo.InvariantCulture), outcome, area);
            return kinds;
        }
    }

    /// <summary>
    /// Order sorts the numbers but keeps duplicates, so a number that is missing fails the test and
    /// so does one that is listed twice.
    /// </summary>
    [Fact]
    public void The_table_covers_every_ActionType_except_Flee() => Assert.Equal(
        Enum.GetValues<ActionType>().Except([ActionType.Flee]),
        Kinds.Select(row => row.Data.Item1).Order());

    [Theory, MemberData(nameof(Kinds))]
    public void Each_kind_of_skill_has_the_expected_effects_on_the_expected_units(ActionType kind, string outcome, float area)
    {
        var ground = new TestBattleground();
        var caster = ground.AddOwn(0);
        // The distances decide who is hit twice. E1 and E2 are 1 apart, E2 and E3 0.9, E1 and E3
        // 1.9. With area 1.2, projectiles at E1 and E2 both reach these two, but E3 is reached
        // just by the second: -20, -20, -10. With area 0.95, E1 and E2 are too far apart and all
        // three lose 10. E4 has the least health but stands beyond the range of 5, so a skill that
        // ignored the range would show up.
        Unit[] units =
        [
            new("C", caster, 700), new("A1", ground.AddOwn(-1), 500), new("A2", ground.AddOwn(-2), 900),
            new("A3", ground.AddOwn(2.5f, 0.5f), 1000), new("E1", ground.AddEnemy(2), 1000), new("E2", ground.AddEnemy(3), 900),
            new("E3", ground.AddEnemy(3.9f), 800), new("E4", ground.AddEnemy(7), 100),
        ];

        // Strength, range and duration are the defaults of the helper. The summoned unit gets the
        // caster's own ShardId, which the skills without a summons don't need. Projectiles have
        // landed when the call returns, so their hits are part of the outcome.
        var skill = ground.Use(caster, TestBattleground.Skill(kind, targets: 2, area: area, summonId: caster.ShardId));

        var summoned = ground.Own.Members.Skip(4).Select(minion => new Unit("A4", (BattleAvatar)minion, 1000, Vector3.Zero));
        // Units without changes return an empty text and are left out. The order of the array is
        // the order in the table: C, allies, enemies and then the summoned unit.
        var changes = string.Join("; ", units.Concat(summoned).Select(unit => unit.Describe()).Where(text => text.Length > 0));
        Assert.Equal(outcome, (skill.IsMelee ? "melee: " : "") + changes);
    }

    /// <summary>
    /// Pairs an avatar with its health and position before the skill, and describes the difference
    /// afterwards.
    /// </summary>
    sealed class Unit
    {
        readonly BattleAvatar avatar;
        readonly float health;
        readonly Vector3 position;

        public Unit(string name, BattleAvatar avatar, float health, Vector3? position = null)
        {
            Name = name;
            this.avatar = avatar;
            this.health = health;
            this.position = position ?? avatar.Position;
            // Guaranteed damage brings the avatar down to the wanted health. For a value of 1000
            // the damage is 0.
            avatar.ReceiveDamage(DamageResult.Guaranteed(avatar.Health - health));
        }

        public string Name { get; }

        public string Describe()
        {
            var parts = new List<string>();
            // Rounding hides fractions of a point, and a change that rounds to 0 isn't listed. The
            // format below writes the sign for gains too, as in "+20".
            var gain = MathF.Round(avatar.Health - health);
            if (gain != 0)
                parts.Add(gain.ToString("+0;-0", CultureInfo.InvariantCulture));
            // False sorts before true, so a stun comes first. The sort is stable, and the other
            // effects stay in the order in which the avatar holds them.
            parts.AddRange(avatar.Effects.OrderBy(effect => effect.Type != EffectType.Stun).Select(Describe));
            // Height is ignored, so a unit that merely leaves the ground doesn't count as moved. A
            // sideways movement is noticed as well, but just X is written.
            if (Vector3.Distance(position with { Z = 0 }, avatar.Position with { Z = 0 }) > 0.01f)
                parts.Add(string.Create(CultureInfo.InvariantCulture, $"@{avatar.Position.X:0.#}"));
            return parts.Count == 0 ? "" : $"{Name} {string.Join(' ', parts)}";
        }

        static string Describe(Effect effect)
        {
            var time = MathF.Round(effect.RemainingDuration, 1);
            // The arms are tried from top to bottom. Strength 10 with 3.9 s left gives "Slow",
            // with 1 s left "Stun(1s)". Another strength is written in place of the time, as in
            // "Slow(99)", so the duration of such effects isn't checked.
            return (effect.Value, time) switch
            {
                // C's own effects run on while a projectile flies.
                (10, > 3.8f and <= 4) => $"{effect.Type}",
                (10, _) => string.Create(CultureInfo.InvariantCulture, $"{effect.Type}({time}s)"),
                _ => $"{effect.Type}({effect.Value})",
            };
        }
    }
}
