/*
 * Pairs the localization key of a stat with one formatter, which is applied to the skill at its
 * current level and at the next. The constructor is private, so instances come from the static
 * factories, which each pick the key and the formatter. No text is stored: Value and NextValue run
 * the formatter at every read, with the culture that the localizer has by then.
 */
namespace Brindlefog;

/// <summary>A value of a skill at this level and the next. There is a factory method for each kind of value.</summary>
public sealed class SkillStatDescription : ISkillStatDescription
{
    readonly IAction current, next;
    readonly Func<IAction, string> value;

    SkillStatDescription(string name, IAction current, IAction next, Func<IAction, string> value)
    {
        Name = name;
        (this.current, this.next, this.value) = (current, next, value);
    }

    public string Name { get; }

    public string Value => value(current);

    /// <summary>
    /// The next action must not be null when this is read, because each formatter reads a property
    /// of it.
    /// </summary>
    public string NextValue => value(next);

    public static SkillStatDescription ForDamage(IAction current, IAction next) =>
        new(LC.AVATARS_SKILLS_STATS_DAMAGE, current, next, FormatAmount);

    public static SkillStatDescription ForDamageOverTime(IAction current, IAction next) =>
        new(LC.AVATARS_SKILLS_STATS_DOT, current, next, static skill => $"{FormatAmount(skill)}/{Localizer.L(LC.TIME_SECONDS_SHORT)}");

    public static SkillStatDescription ForHeal(IAction current, IAction next) =>
        new(LC.AVATARS_SKILLS_STATS_HEALING, current, next, FormatAmount);

    /// <summary>In percent of the target's full health.</summary>
    public static SkillStatDescription ForPercentageHeal(IAction current, IAction next) =>
        new(LC.AVATARS_SKILLS_STATS_HEALING, current, next, static skill => FormatPercent(skill));

    /// <summary>
    /// Shows at most two decimals and drops trailing zeros, so 2.50 gives "2.5" and 3 gives "3",
    /// followed by the unit.
    /// </summary>
    public static SkillStatDescription ForDuration(IAction current, IAction next) =>
        new(LC.AVATARS_SKILLS_STATS_DURATION, current, next, static skill => Format("{0:0.##}{1}", skill.Duration, Localizer.L(LC.TIME_SECONDS_SHORT)));

    /// <summary>
    /// Rounds to whole metres: 7.6 gives "8m".
    /// </summary>
    public static SkillStatDescription ForRange(IAction current, IAction next) =>
        new(LC.AVATARS_SKILLS_STATS_RANGE, current, next, static skill => Format("{0:0}m", skill.Range));

    /// <summary>
    /// Keeps one decimal if there is one: 2.5 gives "2.5m", 3 gives "3m".
    /// </summary>
    public static SkillStatDescription ForArea(IAction current, IAction next) =>
        new(LC.AVATARS_SKILLS_STATS_AREA, current, next, static skill => Format("{0:0.#}m", skill.Area));

    public static SkillStatDescription ForTargets(IAction current, IAction next) =>
        new(LC.AVATARS_SKILLS_STATS_TARGETS, current, next, static skill => Format("{0:0}", skill.Targets));

    public static SkillStatDescription ForBuff(IAction current, IAction next) =>
        new(LC.AVATARS_SKILLS_STATS_BUFF, current, next, static skill => FormatPercent(skill, showPlus: true));

    public static SkillStatDescription ForDebuff(IAction current, IAction next) =>
        new(LC.AVATARS_SKILLS_STATS_DEBUFF, current, next, static skill => FormatPercent(skill, showPlus: true));

    static string FormatAmount(IAction skill) => Stringonicer.MakePreciseNumberString(skill.Value, "#,##0.#");

    static string FormatPercent(IAction skill, bool showPlus = false) => Stringonicer.MakePercentString(skill.Value, showPlus, "0.#");

    /// <summary>
    /// A format without {1} simply ignores the unit, so callers may leave it out.
    /// </summary>
    static string Format(string format, float value, string unit = "") => string.Format(Localizer.Culture, format, value, unit);
}
