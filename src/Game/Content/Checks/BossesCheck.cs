/*
 * Checks the settings that all bosses share, then each boss with its figure, formulas and skills.
 * Formulas are not analysed but tried out: HasPositiveResult evaluates them with sample values,
 * and treats an invalid one like a bad result. CheckSkill applies the general rules for skills,
 * and further ones to skills that summon helpers.
 */
namespace Brindlefog;

sealed class BossesCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var bosses = config.Bosses;
        // The ids must be different as well, so two entries with the same id are not enough.
        findings.Require(bosses.Bosses.Count >= 2 && bosses.Bosses.DistinctBy(boss => boss.Id).Count() == bosses.Bosses.Count, "bosses",
            "must have at least two bosses with different ids, because they take turns");
        findings.Require(bosses is { FightDuration: > 0, CooldownMinutes: > 0, MaxKillsPerFight: > 0 }, "bosses",
            "fightDuration, cooldownMinutes and maxKillsPerFight must be above 0");
        // Tried with the whole cooldown as Minutes.
        findings.Require(HasPositiveResult(bosses.DiamondCostExpression, "Minutes", bosses.CooldownMinutes), "bosses, diamondCost",
            $"must be a formula of Minutes with a result from 1 to 2 billion, but is '{bosses.DiamondCostExpression}'");

        foreach (var boss in bosses.Bosses)
        {
            var entry = $"bosses, {boss.Name} ({boss.Id})";
            findings.Require(!config.Avatars.Avatars.Any(avatar => avatar.ShardId == boss.Id), entry, "id must not be the shardId of a minion");
            findings.Require(boss is { KillsRequired: > 0, XpRewardTotal: > 0 } && Enum.IsDefined((Backgrounds)boss.Background), entry,
                "killsRequired and xpRewardTotal must be above 0, and background from 0 to 7");
            findings.Require(Figures.Find(boss.Name).Skeleton.Name == "colossus", entry, "name must be a figure in content/figures with the skeleton colossus");
            findings.Require(boss.Specials.Count > 0, entry, "specials must not be empty");
            foreach (var skill in boss.Specials)
                CheckSkill(config, boss, skill, $"{entry}, {skill.EffectType}", findings);
            // A boss begins at level 1 and gains a level with each kill.
            foreach (var level in (int[])[1, bosses.MaxKillsPerFight + 1])
            {
                // Tried at the first and the last level only: if 50 kills are possible, at 1 and
                // 51. This covers the levels between them as long as the formula only rises or
                // only falls.
                findings.Require(HasPositiveResult(boss.HealthExpression, "Level", level), entry,
                    $"health must be a formula of Level with a result from 1 to 2 billion, but isn't at level {level}: '{boss.HealthExpression}'");
                findings.Require(HasPositiveResult(boss.BoostExpression, "Level", level), entry,
                    $"boost must be a formula of Level with a result from 1 to 2 billion, but isn't at level {level}: '{boss.BoostExpression}'");
            }
        }
    }

    static void CheckSkill(ConfigData config, BossConfig boss, ActionConfig skill, string entry, Findings findings)
    {
        SkillsCheck.CheckNumbers(skill, entry, findings);
        // The remaining rules concern the summoned minion, so other skills are done.
        if (!((IAction)skill).IsSummon)
            return;
        findings.Require(config.Avatars.Avatars.Any(avatar => avatar.ShardId == skill.SummonId), entry,
            $"summonId must be the shardId of a minion, but is {skill.SummonId}");
        // Otherwise the summoned helpers would have the highest level before the middle of a long fight, and no longer keep up with the boss.
        var middle = config.Bosses.MaxKillsPerFight / 2;
        // The first condition keeps BoostAt from running on a formula without a usable result,
        // which is not this rule's concern. If the highest level is 100, a boost of 9 passes with
        // 90, and 10 fails with 100. The factor is a long, so that a huge boost can't overflow an
        // int.
        findings.Require(
            !HasPositiveResult(boss.BoostExpression, "Level", middle) || boss.BoostAt(middle) * 10L < config.Avatars.Costs.MaxLevel, entry,
            $"boost must be below {config.Avatars.Costs.MaxLevel / 10f} at level {middle}, because each point gives the summoned helpers ten levels");
    }

    /// <summary>Whether the formula is valid and its result is a positive 32-bit integer.</summary>
    static bool HasPositiveResult(string expression, string variable, int value)
    {
        try
        {
            // Both limits matter: 0.5 is positive but fails, and so does int.MaxValue itself.
            return Expression.Evaluate(expression, variable, value) is >= 1 and < int.MaxValue;
        }
        catch (FormatException)
        {
            // An invalid formula counts as a bad result, so the caller adds a finding with its
            // text and the other checks still run.
            return false;
        }
    }
}
