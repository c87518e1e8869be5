/*
 * Adds an index and a reward to a task from the pool, so that a pool entry which is drawn twice
 * for one quest still gives two tasks with separate progress.
 */
namespace Brindlefog.Guilds;

public sealed class GuildQuestTaskConfig<TReward> : StatisticBasedTaskConfig
{
    public GuildQuestTaskConfig(int taskId, StatisticBasedTaskConfig task, TReward reward)
        : this(taskId, task.TrackedStatistic, task.RequiredAmount, reward) { }

    public GuildQuestTaskConfig(int taskId, string trackedStatistic, int requiredAmount, TReward reward)
    {
        TaskID = taskId;
        TrackedStatistic = trackedStatistic;
        RequiredAmount = requiredAmount;
        Reward = reward;
    }

    /// <summary>The index of the task in its quest.</summary>
    public int TaskID { get; }

    public TReward Reward { get; }
}
