namespace Brindlefog;

/// <summary>
/// The main raid, and the event raid of the day. Event periods are counted from the release of the game, so that everybody plays
/// the same one at the same time. Within a period everybody starts again from the first stage every few hours.
/// </summary>
public sealed class Raids : ViewModel, IFightWitness
{
    /// <summary>Decides who the enemies of the main raid are, for everybody and for ever.</summary>
    public const int MAIN_RAID_SEED = 420;

    /// <summary>What runs where none is configured, so that the rest of the game goes on.</summary>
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
        mainRaid = BuildMainRaid();
        eventRaid = BuildEventRaid();
    }

    /// <summary>How the player's squad does in a fight, blow by blow.</summary>
    public event Action<float>? OnPlayerCausedDamage;

    /// <summary>Told besides the damage itself.</summary>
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

    /// <summary>A key of the texts.</summary>
    public string? NextEventName { get; private set => setProperty(ref field, value); }

    public float MaxFightDuration => config.GeneralConfig.MaxFightDuration;

    public float CoinMultiplierLostBattle => config.GeneralConfig.CoinMultiplierLost;

    public float CoinMultiplierAd => config.GeneralConfig.CoinMultiplierAd;

    public bool IsEventRaidEnabled => config.GeneralConfig.IsEventRaidEnabled;

    /// <summary>The number of the present period; below 0 on a clock that stands before the release.</summary>
    public int CurrentEventId => (int)Math.Floor((getNow() - GameTime.ReleaseDate).TotalSeconds / eventDuration);

    /// <summary>The place of the present raid in the list of event raids.</summary>
    public int ActiveRaidId => (CurrentEventId % eventRaids.Count + eventRaids.Count) % eventRaids.Count;

    public int NextRaidId => (ActiveRaidId + 1) % eventRaids.Count;

    public DateTime ActiveEventStart => data.ActiveEventStart;

    public DateTime ActiveEventReset => data.ActiveEventReset;

    public DateTime ActiveEventEnd => data.ActiveEventEnd;

    public DateTime StartTimeForEvent(int eventId) => GameTime.ReleaseDate.AddSeconds((long)eventId * eventDuration);

    public void Update(float deltaTime)
    {
        var now = getNow();
        RemainingEventRaidTimeInSeconds = (data.ActiveEventEnd - now).TotalSeconds;
        // One that hasn't begun, or that ends far ahead, was saved under a wrong clock: nobody else plays it.
        if (RemainingEventRaidTimeInSeconds <= 0 || RemainingEventRaidTimeInSeconds > 2.0 * eventDuration || data.ActiveEventStart > now)
        {
            RemoveEventRecords();
            EventRaid = BuildEventRaid();
        }

        RemainingEventRaidResetTimeInSeconds = (data.ActiveEventReset - now).TotalSeconds;
        if (RemainingEventRaidResetTimeInSeconds > 0)
            return;
        var missed = Math.Floor(-RemainingEventRaidResetTimeInSeconds / resetInterval) + 1;
        data.ActiveEventReset = data.ActiveEventReset.AddSeconds(missed * resetInterval);
        EventRaid.Reset();
    }

    /// <summary>The main raid starts again. How far the player ever came stays.</summary>
    public void Reset() => MainRaid.Reset();

    public IReadOnlyList<RankedEventReward>? RewardsForRaid(int raidId) =>
        config.EventRaids.FirstOrDefault(raid => raid.Id == raidId)?.Rewards;

    /// <param name="raidId">The place of the raid in the list of event raids.</param>
    public RankedEventReward? RewardForRaidAndRank(int raidId, int rank) =>
        config.EventRaids.ElementAtOrDefault(raidId)?.Rewards.FirstOrDefault(reward => reward.Covers(rank));

    public void PlayerCausedDamage(float damage) => OnPlayerCausedDamage?.Invoke(damage);

    public void PlayerCriticalCausedDamage(float damage) => OnPlayerCriticalCausedDamage?.Invoke(damage);

    public void PlayerEvaded() => OnPlayerEvaded?.Invoke();

    Raid BuildMainRaid()
    {
        var record = data.Raids.Find(IsMainRaid);
        if (record is null)
            data.Raids.Add(record = RaidGenerator.GenerateNewRaidData(config.MainRaid, MAIN_RAID_SEED));
        record.Seed = MAIN_RAID_SEED;
        return generator.Generate(config.MainRaid, record);
    }

    Raid BuildEventRaid()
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
