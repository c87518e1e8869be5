namespace Brindlefog;

/// <summary>
/// Collects the player's progress on the guild's quest and sends it after a second without new progress, so that a series of
/// purchases is one request. Until then it is kept in the save.
/// </summary>
public sealed class GuildQuestTracker : Model
{
    static readonly TimeSpan sendDelay = TimeSpan.FromSeconds(1);

    readonly GuildService guilds;
    readonly List<QuestContribution> unsent;
    readonly HashSet<StatisticType> trackedStatistics = [];
    readonly Func<DateTime> getNow;
    readonly EventTimer timer;

    public GuildQuestTracker(GuildService guilds, GuildSaveData data, StatisticTracker statistics, Func<DateTime> getNow)
    {
        (this.guilds, unsent, this.getNow) = (guilds, data.UnsentContributions, getNow);
        timer = new(getNow);
        timer.OnEventOver += Flush;
        // Sends what is left in the save from the last session.
        timer.Init(getNow() + sendDelay);
        statistics.OnTrackedEvent += Record;
        observe(guilds.QuestService, its => UpdateTrackedStatistics(its.CurrentGuildQuest));
    }

    /// <summary>Call once per frame.</summary>
    public void Update() => timer.Update();

    /// <summary>Sends everything now, or later if it isn't known yet whether the player is in a guild.</summary>
    public void Flush()
    {
        if (unsent.Count == 0)
            return;
        if (!guilds.IsSynced)
        {
            timer.Init(getNow() + sendDelay);
            return;
        }
        var contributions = unsent.ToList();
        unsent.Clear();
        foreach (var contribution in contributions)
            guilds.QuestService.TrackEvent(contribution).Forget();
    }

    /// <summary>Called for every hit in a fight, so it has to be cheap. Before the first sync it records everything, because the quest isn't known yet.</summary>
    public void Record(StatisticType statistic, int amount)
    {
        if (amount <= 0 || (guilds.IsSynced && !trackedStatistics.Contains(statistic)))
            return;
        FindOrAdd(statistic).Add(amount);
        timer.Init(getNow() + sendDelay);
    }

    QuestContribution FindOrAdd(StatisticType statistic)
    {
        foreach (var contribution in unsent)
        {
            if (contribution.Statistic == statistic)
                return contribution;
        }
        var added = new QuestContribution(statistic);
        unsent.Add(added);
        return added;
    }

    void UpdateTrackedStatistics(GuildQuest? quest)
    {
        trackedStatistics.Clear();
        foreach (var task in quest?.Tasks ?? [])
        {
            if (!task.IsFinished && Enum.TryParse<StatisticType>(task.TrackedStatistic, out var statistic))
                trackedStatistics.Add(statistic);
        }
    }
}
