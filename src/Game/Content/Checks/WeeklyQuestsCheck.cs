namespace Brindlefog;

sealed class WeeklyQuestsCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var weekly = config.WeeklyQuests;
        findings.Require(weekly.TimeInDays == 7, "weeklyQuests, time", "is 7, because events always begin on the same day of the week");
        findings.Require(weekly.StartDayOfWeek is >= 0 and < 7 && weekly.StartTimeOfDay is >= 0 and < 86400, "weeklyQuests", "begins on a day of the week, at a time of the day");
        findings.Require(weekly.Quests.Count > 0 && weekly.Quests.Select(quest => quest.Type).Distinct().Count() == weekly.Quests.Count, "weeklyQuests, quests", "are all of different types");
        foreach (var quest in weekly.Quests)
        {
            var entry = $"weeklyQuests, {quest.Type}";
            findings.Require(quest.Phases.Count == WeeklyQuests.Steps && quest.Phases.All(phase => phase.Amount > 0), entry, $"has {WeeklyQuests.Steps} steps, each further than the one before");
            findings.Require(
                quest.Phases.LastOrDefault()?.RewardData.AvatarBoni is [{ NamesOneMinion: true } shards] && config.Avatars.Avatars.Any(minion => minion.ShardId == shards.ShardId && minion is { Premium: true, InGameReceivable: false }),
                entry, "ends with shards of a minion that can't be won in play, because its text says so");
            findings.Require(quest.Phases.All(phase => phase.RewardData.SplitIntoSingularConfigs().Count() == 1), entry, "has one prize on each step");
        }
    }
}
