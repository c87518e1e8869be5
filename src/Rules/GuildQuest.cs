namespace Brindlefog.Guilds;

/// <summary>A quest and how far the guild has come with it.</summary>
public sealed class GuildQuest<TReward>(GuildQuestData data, GuildQuestConfig<TReward> config)
{
    public long QuestID { get; } = data.QuestID;

    public IReadOnlyList<GuildQuestTask<TReward>> Tasks { get; } =
        [.. config.Tasks.Select(task => new GuildQuestTask<TReward>(task, Progress(data, task.TaskID)))];

    public long RewardGuildXP => config.RewardGuildXP;

    public TReward? Reward => config.Reward;

    public bool IsFinished => Tasks.All(task => task.IsFinished);

    /// <summary>What the new data lack is gone.</summary>
    public void SyncData(GuildQuestData newData)
    {
        foreach (var task in Tasks)
            task.SyncData(Progress(newData, task.TaskID));
    }

    public GuildQuestTask<TReward>? GetTask(int taskId) => Tasks.FirstOrDefault(task => task.TaskID == taskId);

    /// <summary>Where something that a player did counts: the first task about it that isn't finished.</summary>
    public GuildQuestTask<TReward>? TaskFor(string statistic) =>
        Tasks.FirstOrDefault(task => task.TrackedStatistic == statistic && !task.IsFinished);

    static GuildQuestTaskData Progress(GuildQuestData data, int taskId) => data.TaskData.Find(task => task.TaskID == taskId) ?? new(taskId);
}
