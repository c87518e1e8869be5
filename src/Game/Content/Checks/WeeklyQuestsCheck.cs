/*
 * Checks the time frame of the weekly quests first, then each quest with its phases. The last
 * phase has a rule of its own, because its reward is compared with the minions in config.Avatars.
 */
namespace Brindlefog;

sealed class WeeklyQuestsCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var weekly = config.WeeklyQuests;
        findings.Require(weekly.TimeInDays == 7, "weeklyQuests, time",
            $"must be 7 days, because events always begin on the same day of the week, but is {weekly.TimeInDays}");
        findings.Require(weekly.StartDayOfWeek is >= 0 and < 7 && weekly.StartTimeOfDay is >= 0 and < 86400, "weeklyQuests",
            "day must be between 0 (Sunday) and 6, and week, the seconds after midnight, between 0 and 86399");
        // Distinct drops repeated types, so the counts differ as soon as two quests share one.
        findings.Require(weekly.Quests.Count > 0 && weekly.Quests.Select(quest => quest.Type).Distinct().Count() == weekly.Quests.Count,
            "weeklyQuests, quests", "must not be empty, and must have a different type for each entry");
        foreach (var quest in weekly.Quests)
        {
            var entry = $"weeklyQuests, {quest.Type}";
            // The key pahses is misspelt in the configuration, too.
            findings.Require(quest.Phases.Count == WeeklyQuests.Steps && quest.Phases.All(phase => phase.Amount > 0), entry,
                $"pahses must have {WeeklyQuests.Steps} entries, each with an amount above 0");
            // The list pattern accepts only a single entry in AvatarBoni. Without phases,
            // LastOrDefault gives null, which matches no list pattern, so the quest fails the
            // check instead of causing an exception. The minion is found through the ShardId that
            // it shares with the reward.
            findings.Require(
                quest.Phases.LastOrDefault()?.RewardData.AvatarBoni is [{ NamesOneMinion: true } shards]
                    && config.Avatars.Avatars.Any(minion => minion.ShardId == shards.ShardId && minion is { Premium: true, InGameReceivable: false }),
                entry, "the last reward must be shards of a minion with premium and without ingameReceivable, because the text says that it can't be won");
            findings.Require(quest.Phases.All(phase => phase.RewardData.SplitIntoSingularConfigs().Count() == 1), entry,
                "must have exactly one reward in each of pahses");
        }
    }
}
