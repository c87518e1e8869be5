/*
 * Compares the texts that describe a skill with what the skill does in a fight, and checks their
 * translations and number formats. The kinds and their fight outcomes come from SkillKindTests.
 * The regular expressions at the end sort such an outcome into damage, damage over time, healing,
 * strengthening or weakening, and valueLabels ties each of these to the label it justifies. The
 * last test goes through the shipped minions instead of test skills.
 */
using System.Text.RegularExpressions;

namespace Brindlefog.Tests;

public partial class SkillDescriptionTests
{
    /// <summary>The labels of a skill's value, and the effect in a fight that proves each of them.</summary>
    static readonly (string Key, Regex Effect)[] valueLabels =
    [
        (LC.AVATARS_SKILLS_STATS_DAMAGE, Damage()),
        (LC.AVATARS_SKILLS_STATS_DOT, DamageOverTime()),
        (LC.AVATARS_SKILLS_STATS_HEALING, Healing()),
        (LC.AVATARS_SKILLS_STATS_BUFF, Strengthening()),
        (LC.AVATARS_SKILLS_STATS_DEBUFF, Weakening()),
    ];

    /// <summary>
    /// Takes just the kind and the outcome from each row.
    /// </summary>
    public static TheoryData<ActionType, string> Kinds =>
        [.. SkillKindTests.Kinds.Select(row => (row.Data.Item1, row.Data.Item2))];

    [Theory, MemberData(nameof(Kinds))]
    public void The_label_of_a_skill_value_matches_its_actual_effect_in_a_fight(ActionType kind, string outcome)
    {
        var skill = TestBattleground.Skill(kind);
        var matching = valueLabels.Where(label => label.Effect.IsMatch(outcome)).Select(label => label.Key).ToArray();

        // Intersect drops labels that don't name the value, such as those of range or duration.
        var shown = SkillDescription.ForAction(skill, skill).SkillStatDescriptions
            .Select(row => row.Name).Intersect(valueLabels.Select(label => label.Key)).ToArray();

        // A shown label needs proof in the outcome, but not every proven label must be shown. If
        // an outcome matches both damage and damage over time, one of the two labels is enough.
        // Without any match, no value label may appear.
        Assert.Empty(shown.Except(matching));
        Assert.Equal(matching.Length > 0, shown.Length > 0);
    }

    [Theory, MemberData(nameof(Kinds))]
    public void Every_kind_of_skill_has_English_texts(ActionType kind, string _)
    {
        var description = SkillDescription.ForAction(TestBattleground.Skill(kind), TestBattleground.Skill(kind));

        // Name, description and row names are text keys, and the lookup gives null for a key
        // without an English text.
        Assert.All([description.Name, description.Description, .. description.SkillStatDescriptions.Select(row => row.Name)],
            key => Assert.NotNull(english["en", key]));
    }

    /// <summary>
    /// Range is rounded to whole metres, so 4.6 becomes "5m", while area and duration keep a
    /// decimal, as in "1.5m" and "2.5s". Bonuses in percent carry a sign, even "+0%", but a
    /// percentage heal doesn't.
    /// </summary>
    [Theory]
    [InlineData(ActionType.PrecisionShot, 12.34f, "12.3, 5m > 20, 6m")]
    [InlineData(ActionType.PrecisionShot, 45429.5f, "45,429.5, 5m > 20, 6m")]
    [InlineData(ActionType.Rend, 7.5f, "7.5/s, 2.5s, 5m, 1 > 20/s, 3s, 6m, 2")]
    [InlineData(ActionType.Fortitude, 0, "+0%, 2.5s > +20%, 3s")]
    [InlineData(ActionType.Fear, -7.5f, "-7.5%, 2.5s, 5m > +20%, 3s, 6m")]
    [InlineData(ActionType.PercentageHeal, 12, "12%, 5m > 20%, 6m")]
    [InlineData(ActionType.Barrage, 12, "12, 1.5m, 5m, 1 > 20, 2m, 6m, 2")]
    public void Skill_values_are_rounded_and_shown_with_their_units(ActionType kind, float value, string expected)
    {
        // All kinds get the same full set of numbers, and the description has to leave out those
        // that the kind doesn't use. A precision shot shows no targets, a barrage does.
        var now = TestBattleground.Skill(kind, value, range: 4.6f, targets: 1, duration: 2.5f, area: 1.5f);
        var next = TestBattleground.Skill(kind, 20, range: 6, targets: 2, duration: 3, area: 2);

        var rows = SkillDescription.ForAction(now, next).SkillStatDescriptions;

        Assert.Equal(expected, $"{string.Join(", ", rows.Select(row => row.Value))} > {string.Join(", ", rows.Select(row => row.NextValue))}");
    }

    /// <summary>"Duration 0s" would mean that the skill does nothing.</summary>
    [Fact]
    public void No_skill_of_a_shipped_minion_shows_a_value_of_0()
    {
        // Covers the default skill and every evolution skill, not only the selectable one of a
        // certain level.
        var values = from minion in ShippedConfiguration.Shared.Avatars.Avatars
                     from skill in minion.EvolutionSpecials.SelectMany(special => special.Actions).Append(minion.Special)
                     from row in SkillDescription.ForAction(skill, skill).SkillStatDescriptions
                     select $"{row.Value} for {row.Name} of {skill.EffectType}";
        Assert.DoesNotContain(values, Zero().IsMatch);
    }

    static readonly Localizer.LanguageData english = TextsFixture.ReadShippedTexts();

    /// <summary>
    /// Matches a bare zero with or without a plus, such as "0s" or "+0%". The lookahead lets "0.5s"
    /// through.
    /// </summary>
    [GeneratedRegex(@"^\+?0(?![.\d])")]
    private static partial Regex Zero();

    /// <summary>
    /// A minus directly before a digit is lost health. The names cover damage that comes in another
    /// form.
    /// </summary>
    [GeneratedRegex(@" -\d|Splash|DelayedDamage")]
    private static partial Regex Damage();

    [GeneratedRegex("Bleed|Burn|Poison")]
    private static partial Regex DamageOverTime();

    [GeneratedRegex(@" \+\d|Heal")]
    private static partial Regex Healing();

    /// <summary>
    /// DrainBuff belongs here and DrainDebuff to the weakening effects. Neither name contains the
    /// other, so they can't be confused.
    /// </summary>
    [GeneratedRegex("Anger|Fortitude|Inspiration|Blessing|Haste|Agility|Precision|Reflect|Camouflage|DrainBuff")]
    private static partial Regex Strengthening();

    // Effects in brackets have a fixed strength, whatever the value of the skill.
    [GeneratedRegex(@"(Slow|Weaken|Fear|Panic|Impale|Blind|Earthquake|ElectricShock|DrainDebuff)(?!\()")]
    private static partial Regex Weakening();
}
