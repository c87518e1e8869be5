namespace Brindlefog;

/// <summary>One quest of today's list.</summary>
/// <param name="data">Its part of the save, which is changed in place.</param>
/// <param name="getNow">The game's clock, in UTC.</param>
public sealed class DailyQuest(DailyQuestData data, Func<DateTime> getNow)
{
    public DailyQuestData Data => data;

    /// <summary>The statistic that this quest counts.</summary>
    public StatisticType DailyQuestType => data.Statistic;

    public int Progress => data.Progress;

    public int Goal => data.Goal;

    public bool IsCompleted => data.CompletedTime > 0;

    /// <returns>Whether the event counted for this quest.</returns>
    public bool Track(StatisticType statistic, int amount)
    {
        if (statistic != data.Statistic || data.Progress >= data.Goal)
            return false;
        data.Progress = (int)Math.Min(data.Goal, (long)data.Progress + amount);
        if (data.Progress >= data.Goal)
            data.CompletedTime = GameTime.ToUnixTime(getNow());
        return true;
    }
}
