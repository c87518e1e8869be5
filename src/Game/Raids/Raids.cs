namespace Brindlefog;

/// <summary>
/// The main raid and the running event raid. Events are counted from the game's release date, so that all players have the same
/// one at the same time. During an event, the raid restarts from the first stage at regular intervals.
/// </summary>
public sealed class Raids : ViewModel, IDamageObserver
{
    /// <summary>Determines the enemies of the main raid for all players, so it must never change.</summary>
    public const int MAIN_RAID_SEED = 420;

    /// <summary>Used if no event raid is configured, so that the rest of the game still works.</summary>
    static readonly RaidConfig noEvent = new() { Id = -1 };

    readonly RaidsConfig config;
    readonly IReadOnlyList<RaidConfig> eventRaids;
    readonly int eventDuration, resetInterval;
    readonly RaidsData data;
    readonly RaidGenerator generator;
    readonly Func<DateTime> getNow;
    Raid mainRaid, eventRaid;

    /// <param name="getNow">The game's clock, in UTC.</param>
    public Raids(RaidsConfig config, RaidsData data, RaidGenerator generator, Func<DateTime> getNow)
    {
        this.config = config;
        this.data = data;
        this.generator = generator;
        this.getNow = getNow;
        eventRaids = config.EventRaids.Count > 0 ? config.EventRaids : [noEvent];
        eventDuration = Math.Max(1, config.GeneralConfig.EventRaidDuration);
        resetInterval = Math.Max(1, config.GeneralConfig.EventRaidResetDuration);
        mainRaid = CreateMainRaid();
        eventRaid = CreateEventRaid();
    }

    public event Action<float>? OnPlayerCausedDamage;

    /// <summary>Raised in addition to <see cref="OnPlayerCausedDamage"/>.</summary>
    public event Action<float>? OnPlayerCriticalCausedDamage;

    public event Action? OnPlayerEvaded;

    public Raid MainRaid
    {
        get => mainRaid;
        private set => setProperty(ref mainRaid, value);
    }

    public Raid EventRaid
    {
        get => eventRaid;
        private set => setProperty(ref eventRaid, value);
    }

    public double RemainingEventRaidTimeInSeconds { get; private set => setProperty(ref field, value); }

    public double RemainingEventRaidResetTimeInSeconds { get; private set => setProperty(ref field, value); }

    /// <summary>A localization key.</summary>
    public string? NextEventName { get; private set => setProperty(ref field, value); }

    public float MaxFightDuration => config.GeneralConfig.MaxFightDuration;

    public float CoinMultiplierLostBattle => config.GeneralConfig.CoinMultiplierLost;

    public float CoinMultiplierAd => config.GeneralConfig.CoinMultiplierAd;

    public bool IsEventRaidEnabled => config.GeneralConfig.IsEventRaidEnabled;

    /// <summary>The number of the running event; negative if the clock is before the release date.</summary>
    public int CurrentEventId => (int)Math.Floor((getNow() - GameTime.ReleaseDate).TotalSeconds / eventDuration);

    /// <summary>The index of the running raid in the list of event raids.</summary>
    public int ActiveRaidId => (CurrentEventId % eventRaids.Count + eventRaids.Count) % eventRaids.Count;

    /// <summary>The index of the raid that follows it.</summary>
    public int NextRaidId => (ActiveRaidId + 1) % eventRaids.Count;

    public DateTime ActiveEventStart => data.ActiveEventStart;

    /// <summary>When the event raid next restarts from its first stage.</summary>
    public DateTime ActiveEventReset => data.ActiveEventReset;

    public DateTime ActiveEventEnd => data.ActiveEventEnd;

    public DateTime StartTimeForEvent(int eventId) => GameTime.ReleaseDate.AddSeconds((long)eventId * eventDuration);

    /// <param name="deltaTime">Not used, because the clock decides.</param>
    public void Update(float deltaTime)
    {
        var now = getNow();
        RemainingEventRaidTimeInSeconds = (data.ActiveEventEnd - now).TotalSeconds;
        // An event that hasn't started yet or ends too late was saved with a wrong clock. Replace it by the one that all others
        // play.
        if (RemainingEventRaidTimeInSeconds <= 0 || RemainingEventRaidTimeInSeconds > 2.0 * eventDuration || data.ActiveEventStart > now)
        {
            RemoveEventRecords();
            EventRaid = CreateEventRaid();
        }

        RemainingEventRaidResetTimeInSeconds = (data.ActiveEventReset - now).TotalSeconds;
        if (RemainingEventRaidResetTimeInSeconds > 0)
            return;
        var missedResets = Math.Floor(-RemainingEventRaidResetTimeInSeconds / resetInterval) + 1;
        data.ActiveEventReset = data.ActiveEventReset.AddSeconds(missedResets * resetInterval);
        EventRaid.Reset();
    }

    /// <summary>Restarts the main raid. Its <see cref="Raid.MaxStageIndex"/> stays.</summary>
    public void Reset() => MainRaid.Reset();

    public IReadOnlyList<RankedEventReward>? RewardsForRaid(int configId) =>
        config.EventRaids.FirstOrDefault(raid => raid.Id == configId)?.Rewards;

    /// <param name="raidIndex">Like <see cref="ActiveRaidId"/>.</param>
    public RankedEventReward? RewardForRaidAndRank(int raidIndex, int rank) =>
        config.EventRaids.ElementAtOrDefault(raidIndex)?.Rewards.FirstOrDefault(reward => reward.Covers(rank));

    public void PlayerCausedDamage(float damage) => OnPlayerCausedDamage?.Invoke(damage);

    public void PlayerCriticalCausedDamage(float damage) => OnPlayerCriticalCausedDamage?.Invoke(damage);

    public void PlayerEvaded() => OnPlayerEvaded?.Invoke();

    Raid CreateMainRaid()
    {
        var record = data.Raids.Find(IsMainRaid);
        if (record is null)
            data.Raids.Add(record = RaidGenerator.GenerateNewRaidData(config.MainRaid, MAIN_RAID_SEED));
        record.Seed = MAIN_RAID_SEED;
        return generator.Generate(config.MainRaid, record);
    }

    Raid CreateEventRaid()
    {
        var raid = eventRaids[ActiveRaidId];
        var record = data.Raids.Find(record => !IsMainRaid(record));
        if (record is null || record.ConfigId != raid.Id)
        {
            RemoveEventRecords();
            data.Raids.Add(record = RaidGenerator.GenerateNewRaidData(raid, CurrentEventId));
            data.ActiveEventStart = StartTimeForEvent(CurrentEventId);
            data.ActiveEventReset = data.ActiveEventStart.AddSeconds(resetInterval);
            data.ActiveEventEnd = StartTimeForEvent(CurrentEventId + 1);
        }
        NextEventName = eventRaids[NextRaidId].Name;
        return generator.Generate(raid, record);
    }

    void RemoveEventRecords() => data.Raids.RemoveAll(record => !IsMainRaid(record));

    bool IsMainRaid(RaidData record) => record.ConfigId == config.MainRaid.Id;
}
