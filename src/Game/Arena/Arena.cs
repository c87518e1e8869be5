namespace Brindlefog;

/// <summary>
/// Fights against other players' squads, in seasons and five leagues. Seasons and tickets depend on the clock, everything else on
/// the server. A request without an answer is repeated later, and changes nothing until then. Screens observe the arena:
/// <code>
/// observe(arena, its => Rank = its.OwnEntry?.Rank ?? 0);
/// </code>
/// </summary>
public sealed partial class Arena : ViewModel, IDamageObserver
{
    /// <summary>
    /// The index of the highest league; 0 is the lowest. Players see the reverse, see <see cref="GetLeagueDisplayNumber"/>.
    /// </summary>
    public const int HighestLeague = 4;

    /// <summary>Seconds between two attempts to enter a new season.</summary>
    const double RetryInterval = 10;

    readonly ArenaConfig config;
    readonly ArenaData data;
    readonly PalomirBackend backend;
    readonly PlayerProfile player;
    readonly Avatars avatars;
    readonly Func<DateTime> getNow;
    readonly Currencies currencies;
    readonly Rewards rewards;
    readonly ProfileConfig profileConfig;
    readonly Func<bool> isBanned;
    readonly Action save;

    double secondsUntilRetry;
    bool isPerformingLeagueUpdate, isSyncing;

    /// <param name="profileConfig">Contains the names for generated opponents.</param>
    public Arena(
        ArenaConfig config, ArenaData data, ProfileConfig profileConfig, PlayerProfile player, Avatars avatars, Currencies currencies, Rewards rewards,
        FeatureDependencies dependencies)
    {
        (this.config, this.data, this.profileConfig, this.player, this.avatars) = (config, data, profileConfig, player, avatars);
        (this.currencies, this.rewards) = (currencies, rewards);
        (backend, getNow, isBanned, save) = (dependencies.Backend, dependencies.Now, dependencies.Bans.CheckIfBannedFromSocialFeatures, dependencies.Save);
        Ticket = new(Currency.Ticket, currencies, data.Ticket, save);
    }

    public event Action<float>? OnPlayerCausedDamage;

    /// <summary>Raised in addition to <see cref="OnPlayerCausedDamage"/>.</summary>
    public event Action<float>? OnPlayerCriticalCausedDamage;

    public event Action? OnPlayerEvaded;

    public FightTicket Ticket { get; }

    public bool IsEnabled => config.IsEnabled;

    public float UpDownPercentage => config.UpDownPercentage;

    /// <summary>Seconds between two refills of the tickets.</summary>
    public int TicketInterval => config.TicketInterval;

    public long MaxTickets => config.MaxTickets;

    /// <summary>Seconds.</summary>
    public float MaxFightDuration => config.FightDuration;

    public float AdMulti => config.AdMulti;

    public float DefeatMulti => config.DefeatMulti;

    public PublicProfileData OwnProfile => player.PublicProfile;

    public string OwnUserId => player.ID ?? "";

    /// <summary>Candidates for the next fight. Empty until the server has answered.</summary>
    public IReadOnlyList<IOpponentEntry> CurrentOpponents { get; private set => setProperty(ref field, value); } = [];

    /// <summary>The player's entry in the running season; null until the server has answered.</summary>
    public IArenaLeaderboardEntry? OwnEntry { get; private set => setProperty(ref field, value); }

    /// <summary><see cref="OwnEntry"/>. Until the server has answered, an entry with only the profile and the local score.</summary>
    public IArenaLeaderboardEntry OwnEntryOrLocal => OwnEntry
        ?? new ArenaEntry(
            OwnUserId, OwnProfile, IsOwnEntry: true, CurrentEventTime.ToISO8601String(), Rank: 0, Index: -1, GetOwnScore(CurrentEventId), LeagueOnServer: -1);

    /// <summary>Rounded up to whole seconds.</summary>
    public TimeSpan RemainingSeasonDuration { get; private set => setProperty(ref field, value); }

    /// <summary>Time until all tickets are refilled, rounded up to whole seconds.</summary>
    public TimeSpan RemainingTicketDuration { get; private set => setProperty(ref field, value); }

    public int TotalEntriesInCurrentLeague { get; private set => setProperty(ref field, value); }

    /// <summary>Since the game was started.</summary>
    public int MaxLeagueReached { get; private set => setProperty(ref field, value); }

    public int WonBattlesInThisSession { get; private set => setProperty(ref field, value); }

    public int TotalBattlesInThisSession { get; private set => setProperty(ref field, value); }

    public int TotalMinionKillsInThisSession { get; private set => setProperty(ref field, value); }

    public int TotalTrapsUsedInThisSession { get; private set => setProperty(ref field, value); }

    /// <summary>The result of a finished season that the player hasn't seen yet; null if there is none.</summary>
    public ArenaData.LeagueInfo? LeagueFinishInfo
    {
        get => data.LeagueFinishInfo;
        private set => setProperty(() => data.LeagueFinishInfo, info => data.LeagueFinishInfo = info, value);
    }

    /// <summary>The number of the running season.</summary>
    public int CurrentEventId => GetIntervalIndex(getNow(), config.EventInterval);

    /// <summary>The start of the running season.</summary>
    public DateTime CurrentEventTime => GetSeasonStart(CurrentEventId);

    /// <summary>The season in which the player was last active; 0 if never.</summary>
    public int LastEventIndex => player.PublicGameData.LastActiveArenaSeason;

    /// <summary>The number of the running interval between two refills of the tickets.</summary>
    public int CurrentTicketIndex => GetIntervalIndex(getNow(), config.TicketInterval);

    /// <summary>The highest league is number 1.</summary>
    public static int GetLeagueDisplayNumber(int leagueIndex) => HighestLeague + 1 - leagueIndex;

    /// <summary>Called once per frame, and once after an absence.</summary>
    public void Update(double seconds)
    {
        if (!config.IsEnabled)
            return;
        GainTickets();
        var now = getNow();
        RemainingSeasonDuration = RoundUpToSeconds(GetSeasonStart(GetIntervalIndex(now, config.EventInterval) + 1) - now);
        RemainingTicketDuration = RoundUpToSeconds(GetIntervalStart(GetIntervalIndex(now, config.TicketInterval) + 1, config.TicketInterval) - now);
        // The other players' scores have changed during an absence.
        if (seconds > 60 && OwnEntry is not null)
            TrySync();
        secondsUntilRetry -= seconds;
        if (secondsUntilRetry > 0 || isPerformingLeagueUpdate || isSyncing || !NeedsLeagueUpdate)
            return;
        secondsUntilRetry = RetryInterval;
        UpdateLeague().Forget();
    }

    /// <summary>Refills all tickets at the start of each interval, however many are left and however long the player was away.</summary>
    void GainTickets()
    {
        var currentIndex = CurrentTicketIndex;
        // If the clock was ahead and has been put back, the player must not wait until it catches up.
        if (data.LastTicket > currentIndex + 1)
            data.LastTicket = currentIndex;
        if (data.LastTicket >= currentIndex)
            return;
        if (currencies.Tickets < config.MaxTickets)
            currencies.Add(Currency.Ticket, config.MaxTickets - currencies.Tickets);
        data.LastTicket = currentIndex;
    }

    DateTime GetSeasonStart(int id) => GetIntervalStart(id, config.EventInterval);

    static DateTime GetIntervalStart(int index, int interval) => GameTime.ReleaseDate.AddSeconds((double)index * interval);

    static int GetIntervalIndex(DateTime time, int interval) => (int)Math.Floor((time - GameTime.ReleaseDate).TotalSeconds / Math.Max(1, interval));

    static TimeSpan RoundUpToSeconds(TimeSpan time) => TimeSpan.FromSeconds(Math.Ceiling(time.TotalSeconds));
}
