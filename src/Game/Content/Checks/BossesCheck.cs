namespace Brindlefog;

sealed class BossesCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var bosses = config.Bosses;
        findings.Require(bosses.Bosses.DistinctBy(boss => boss.Id).Count() is var count && count >= 2 && count == bosses.Bosses.Count, "bosses",
            "has at least two bosses with different ids, because they take turns");
        findings.Require(bosses is { FightDuration: > 0, CooldownMinutes: > 0, MaxKillsPerFight: > 0 }, "bosses", "has a fightDuration, cooldownMinutes and maxKillsPerFight above 0");
        findings.Require(Works(bosses.DiamondCostExpression, "Minutes", bosses.CooldownMinutes), "bosses, diamondCost", "is a formula that may use Minutes, the waiting time");

        foreach (var boss in bosses.Bosses)
        {
            var entry = $"bosses, {boss.Name} ({boss.Id})";
            findings.Require(!config.Avatars.Avatars.Any(avatar => avatar.ShardId == boss.Id), entry, "has a figure of its own, and not the id of a minion");
            findings.Require(boss is { KillsRequired: > 0, XpRewardTotal: > 0, Background: >= 0 and <= 7 }, entry, "has killsRequired and xpRewardTotal above 0, and a background from 0 to 7");
            findings.Require(Figures.Find(boss.Name).Skeleton.Name == "colossus", entry, "has a figure of that name with the build of bosses");
            findings.Require(boss.Specials.Count > 0, entry, "has at least one skill");
            foreach (var skill in boss.Specials)
                CheckSkill(config, boss, skill, $"{entry}, {skill.EffectType}", findings);
            foreach (var level in (int[])[1, bosses.MaxKillsPerFight + 1])
            {
                findings.Require(Works(boss.HealthExpression, "Level", level), entry, $"has health above 0 and within the range of numbers at level {level}");
                findings.Require(Works(boss.BoostExpression, "Level", level), entry, $"has strength above 0 and within the range of numbers at level {level}");
            }
        }
    }

    /// <summary>Servants gain ten levels with each point of the boss's boost, so they keep up only if it grows slowly.</summary>
    static void CheckSkill(ConfigData config, BossConfig boss, ActionConfig skill, string entry, Findings findings)
    {
        SkillsCheck.CheckNumbers(skill, entry, findings);
        if (!((IAction)skill).IsSummon)
            return;
        findings.Require(config.Avatars.Avatars.Any(avatar => avatar.ShardId == skill.SummonId), entry, "summons a minion that exists");
        var middle = config.Bosses.MaxKillsPerFight / 2;
        findings.Require(!Works(boss.BoostExpression, "Level", middle) || boss.BoostAt(middle) * 10L < config.Avatars.Costs.MaxLevel, entry,
            "has a boost that grows slowly enough, so that the helpers don't reach the highest level before the middle of a long fight");
    }

    static bool Works(string expression, string variable, int value)
    {
        try
        {
            return Expression.Evaluate(expression, variable, value) is >= 1 and < int.MaxValue;
        }
        catch (FormatException)
        {
            return false;
        }
    }
}
