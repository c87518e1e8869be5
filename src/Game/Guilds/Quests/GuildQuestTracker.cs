namespace Brindlefog;

/// <summary>
/// Collects the player's progress on the guild's quest and sends it after a second without new progress, so that a series of
/// purchases is one request. Until then it is kept in the save.
/// </summary>
public sealed class GuildQuestTracker : Model
{
    static readonly TimeSpan quiet = TimeSpan.FromSeconds(1);

    readonly GuildService guilds;
    readonly List<QuestContribution> gathered;
    readonly HashSet<StatisticType> wanted = [];
    readonly Func<DateTime> getNow;
    readonly EventTimer timer;

    public GuildQuestTracker(GuildService guilds, GuildSaveData data, StatisticTracker statistics, Func<DateTime> getNow)
    {
        (this.guilds, gathered, this.getNow) = (guilds, data.Work, getNow);
        timer = new(getNow);
        timer.OnEventOver += Flush;
        timer.Init(getNow() + quiet);
        statistics.OnTrackedEvent += Record;
        observe(guilds.QuestService, its => UpdateWanted(its.CurrentGuildQuest));
    }

    /// <summary>Call once per frame.</summary>
    public void Update() => timer.Update();

    /// <summary>Sends everything now, or later if it isn't known yet whether the player is in a guild.</summary>
    public void Flush()
    {
        if (gathered.Count == 0)
            return;
        if (!guilds.IsSynced)
        {
            timer.Init(getNow() + quiet);
            return;
        }
        var work = gathered.ToList();
        gathered.Clear();
        foreach (var done in work)
            guilds.QuestService.TrackEvent(done).Forget();
    }

    /// <summary>Called for every hit in a fight, so it has to be cheap.</summary>
    public void Record(StatisticType statistic, int amount)
    {
        if (amount <= 0 || (guilds.IsSynced && !wanted.Contains(statistic)))
            return;
        FindOrAdd(statistic).Add(amount);
        timer.Init(getNow() + quiet);
    }

    QuestContribution FindOrAdd(StatisticType statistic)
    {
        foreach (var known in gathered)
        {
            if (known.Statistic == statistic)
                return known;
        }
        var contribution = new QuestContribution(statistic);
        gathered.Add(contribution);
        return contribution;
    }

    void UpdateWanted(GuildQuest? quest)
    {
        wanted.Clear();
        foreach (var task in quest?.Tasks ?? [])
        {
            if (!task.IsFinished && Enum.TryParse<StatisticType>(task.TrackedStatistic, out var statistic))
                wanted.Add(statistic);
        }
    }
}
