/*
 * Checks the pools of guild tasks and rewards, and the generators that choose from them.
 * Generators refer to tasks and rewards by position in the pools, so inserting or removing an
 * entry in a pool shifts what they point to. Check therefore examines the pools first, with
 * RewardCheck for the rewards, and then the positions in each generator.
 */
namespace Brindlefog;

sealed class GuildQuestsCheck : ISectionCheck
{
    /// <summary>The statistics that have a title.</summary>
    static readonly HashSet<string> titled =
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
        findings.Require(quests is { TasksPerQuest: > 0, XpPerQuest: > 0, QuestGeneratorConfigs.Count: > 0 }, "guilds, questsConfig",
            "tasksPerQuest and xpPerQuest must be above 0, and questGeneratorConfigs must not be empty");
        foreach (var (index, task) in quests.GlobalTaskPool.Index())
        {
            var entry = $"guilds, globalTaskPool {index}";
            // The configuration stores the statistic as text, and the comparison is exact,
            // including upper and lower case. A statistic that gets a title must also be added to
            // the set above, or its tasks are reported.
            findings.Require(titled.Contains(task.TrackedStatistic), entry,
                $"trackedStatistic must be one of {string.Join(", ", titled)}, because others have no title, but is '{task.TrackedStatistic}'");
            findings.Require(task.RequiredAmount > 0, entry, $"requiredAmount must be above 0, but is {task.RequiredAmount}");
        }

        foreach (var (index, reward) in quests.GlobalRewardPool.Index())
            RewardCheck.Check(config, findings, $"guilds, globalTaskRewardPool {index}", reward);
        foreach (var (index, reward) in quests.GlobalQuestRewardPool.Index())
            RewardCheck.Check(config, findings, $"guilds, globalQuestRewardPool {index}", reward);

        foreach (var generator in quests.QuestGeneratorConfigs)
        {
            var entry = $"guilds, questGeneratorConfigs with maxQuestID {generator.MaxQuestID}";
            findings.Require(
                AreValidIndices(generator.AllowedTasks, quests.GlobalTaskPool.Count)
                    && AreValidIndices(generator.AllowedTaskRewards, quests.GlobalRewardPool.Count)
                    && AreValidIndices(generator.AllowedQuestRewards, quests.GlobalQuestRewardPool.Count),
                entry, "allowedTasks, allowedTaskRewards and allowedQuestRewards must be positions in their pools, counted from 0, and not empty");
            // A position outside the pool becomes null here instead of throwing, because this runs
            // even if the rule above has failed.
            var statistics = generator.AllowedTasks.Select(index => quests.GlobalTaskPool.ElementAtOrDefault(index)?.TrackedStatistic).ToList();
            // Tasks at different positions can still track the same statistic: SpendGold,
            // SpinWheel, SpendGold has 3 entries but only 2 different ones, and fails. Without
            // repeats, the length of the list is also the number of different tasks to choose
            // from.
            findings.Require(statistics.Distinct().Count() == statistics.Count && statistics.Count >= quests.TasksPerQuest, entry,
                $"allowedTasks must have at least {quests.TasksPerQuest} tasks, each with a different trackedStatistic");
        }
    }

    /// <summary>
    /// For a pool of 4 entries, 0 to 3 are valid. An empty list fails, and so does any list for an
    /// empty pool.
    /// </summary>
    static bool AreValidIndices(List<int> indices, int poolSize) => indices.Count > 0 && indices.TrueForAll(index => index >= 0 && index < poolSize);
}
