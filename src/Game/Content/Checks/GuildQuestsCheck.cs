namespace Brindlefog;

sealed class GuildQuestsCheck : ISectionCheck
{
    /// <summary>The statistics that have a title.</summary>
    static readonly HashSet<string> told =
    [
        nameof(StatisticType.CollectArtefact), nameof(StatisticType.CollectAvatarShard), nameof(StatisticType.CollectResetSoul),
        nameof(StatisticType.CompleteTavernMission), nameof(StatisticType.SpendGold), nameof(StatisticType.SpinWheel),
        nameof(StatisticType.UpgradeArtefact), nameof(StatisticType.UpgradeDungeon), nameof(StatisticType.UpgradeMinion),
        nameof(StatisticType.UsePortal), nameof(StatisticType.WonEventRaidBattle), nameof(StatisticType.WonMainRaidBattle),
        nameof(StatisticType.WonPVPBattle),
    ];

    public void Check(ConfigData config, Findings findings)
    {
        var quests = config.Guilds.QuestsConfig;
        findings.Require(quests is { TasksPerQuest: > 0, XpPerQuest: > 0, QuestGeneratorConfigs.Count: > 0 }, "guilds, questsConfig", "has quests with tasks that pay experience");
        foreach (var (index, task) in quests.GlobalTaskPool.Index())
            findings.Require(told.Contains(task.TrackedStatistic) && task.RequiredAmount > 0, $"guilds, task {index}", "counts something that has a title");

        foreach (var reward in quests.GlobalRewardPool.Concat(quests.GlobalQuestRewardPool))
            RewardCheck.Check(config, findings, "guilds, rewards of quests", reward);

        foreach (var allowed in quests.QuestGeneratorConfigs)
        {
            var entry = $"guilds, quests up to {allowed.MaxQuestID}";
            findings.Require(
                IsWithin(allowed.AllowedTasks, quests.GlobalTaskPool.Count) && IsWithin(allowed.AllowedTaskRewards, quests.GlobalRewardPool.Count)
                    && IsWithin(allowed.AllowedQuestRewards, quests.GlobalQuestRewardPool.Count),
                entry, "refer to entries of the pools");
            var statistics = allowed.AllowedTasks.Select(index => quests.GlobalTaskPool.ElementAtOrDefault(index)?.TrackedStatistic).ToList();
            findings.Require(statistics.Distinct().Count() == statistics.Count && statistics.Count >= quests.TasksPerQuest, entry, "have enough tasks, each about a different statistic");
        }
    }

    static bool IsWithin(List<int> places, int count) => places.Count > 0 && places.TrueForAll(place => place >= 0 && place < count);
}
