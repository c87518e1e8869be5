namespace Brindlefog;

sealed class BossesCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var bosses = config.Bosses;
        findings.Require(bosses.Bosses.DistinctBy(boss => boss.Id).Count() is var count && count >= 2 && count == bosses.Bosses.Count, "bosses",
            "are two or more with ids of their own: after one comes another");
        findings.Require(bosses is { FightDuration: > 0, CooldownMinutes: > 0, MaxKillsPerFight: > 0 }, "bosses", "have a length of the fight, a wait and most kills above 0");
        findings.Require(Works(bosses.DiamondCostExpression, "Minutes", bosses.CooldownMinutes), "bosses, diamondCost", "is a formula by the Minutes to wait");

        foreach (var boss in bosses.Bosses)
        {
            var entry = $"bosses, {boss.Name} ({boss.Id})";
            findings.Require(!config.Avatars.Avatars.Any(avatar => avatar.ShardId == boss.Id), entry, "has a figure of its own: the id is a minion's");
            findings.Require(boss is { KillsRequired: > 0, XpRewardTotal: > 0, Background: >= 0 and <= 7 }, entry, "needs kills, pays experience and stands before one of the backgrounds 0 to 7");
            findings.Require(Figures.Find(boss.Name).Skeleton.Name == "colossus", entry, "has a figure of that name, as large as a boss");
            findings.Require(boss.Specials.Count > 0, entry, "can do something");
            foreach (var skill in boss.Specials)
                CheckSkill(config, boss, skill, $"{entry}, {skill.EffectType}", findings);
            foreach (var level in (int[])[1, bosses.MaxKillsPerFight + 1])
            {
                findings.Require(Works(boss.HealthExpression, "Level", level), entry, $"has health above 0 and within the numbers at level {level}");
                findings.Require(Works(boss.BoostExpression, "Level", level), entry, $"has strength above 0 and within the numbers at level {level}");
            }
        }
    }

    /// <summary>Servants gain ten levels with each point of the boss's boost, so they keep up only if it grows slowly.</summary>
    static void CheckSkill(ConfigData config, BossConfig boss, ActionConfig skill, string entry, Findings findings)
    {
        SkillsCheck.CheckNumbers(skill, entry, findings);
        if (!((IAction)skill).IsSummon)
            return;
        findings.Require(config.Avatars.Avatars.Any(avatar => avatar.ShardId == skill.SummonId), entry, "calls a minion that there is");
        var middle = config.Bosses.MaxKillsPerFight / 2;
        findings.Require(!Works(boss.BoostExpression, "Level", middle) || boss.BoostAt(middle) * 10L < config.Avatars.Costs.MaxLevel, entry,
            "calls servants who still become stronger in the middle of a long fight: the boost grows too fast for them");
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
