/*
 * Joins a task's fixed config with its replaceable progress. Score and IsFinished are computed on
 * each read, so they follow SyncData and new contributions at once.
 */
namespace Brindlefog.Guilds;

public sealed class GuildQuestTask<TReward>(GuildQuestTaskConfig<TReward> config, GuildQuestTaskData data)
{
    GuildQuestTaskData data = data;

    public int TaskID => data.TaskID;

    public string TrackedStatistic => config.TrackedStatistic;

    public int RequiredScore => config.RequiredAmount;

    public int CurrentScore => data.TotalScore;

    public bool IsFinished => CurrentScore >= RequiredScore;

    public TReward Reward => config.Reward;

    /// <summary>
    /// Keeps the given object itself, so later increments change it too.
    /// </summary>
    public void SyncData(GuildQuestTaskData newData) => data = newData;

    public void IncrementTrackedScore(string userId, int amount) => data.IncrementTrackedScore(userId, amount);
}
