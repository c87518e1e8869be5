namespace Brindlefog.Guilds;

/// <summary>A quest with the guild's progress.</summary>
public sealed class GuildQuest<TReward>(GuildQuestData data, GuildQuestConfig<TReward> config)
{
    public long QuestID { get; } = data.QuestID;

    public IReadOnlyList<GuildQuestTask<TReward>> Tasks { get; } =
        [.. config.Tasks.Select(task => new GuildQuestTask<TReward>(task, GetTaskData(data, task.TaskID)))];

    public long RewardGuildXP => config.RewardGuildXP;

    public TReward? Reward => config.Reward;

    public bool IsFinished => Tasks.All(task => task.IsFinished);

    /// <summary>Replaces the progress. A task that is missing in the new data starts at 0.</summary>
    public void SyncData(GuildQuestData newData)
    {
        foreach (var task in Tasks)
            task.SyncData(GetTaskData(newData, task.TaskID));
    }

    public GuildQuestTask<TReward>? GetTask(int taskId) => Tasks.FirstOrDefault(task => task.TaskID == taskId);

    /// <summary>The first unfinished task that counts this statistic.</summary>
    public GuildQuestTask<TReward>? TaskFor(string statistic) =>
        Tasks.FirstOrDefault(task => task.TrackedStatistic == statistic && !task.IsFinished);

    static GuildQuestTaskData GetTaskData(GuildQuestData data, int taskId) => data.TaskData.Find(task => task.TaskID == taskId) ?? new(taskId);
}
