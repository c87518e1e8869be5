namespace Brindlefog;

/// <summary>
/// Fights against other players' squads, in seasons and five leagues. Seasons and tickets go by the clock, all else by the server:
/// what it didn't answer is asked again, and changes nothing until then. Screens follow it:
/// <code>
/// follow(arena, its => Place = its.OwnEntry?.Rank ?? 0);
/// </code>
/// </summary>
public sealed partial class Arena : ViewModel, IFightWitness
{
    /// <summary>Counted from 0, the lowest. Players count the other way round, see <see cref="GetLeagueDisplayNumber"/>.</summary>
    public const int HighestLeague = 4;

    /// <summary>Seconds until the server is asked again that didn't answer.</summary>
    const double Patience = 10;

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

    double untilNextAttempt;
    bool isPerformingLeagueUpdate, isSyncing;

    /// <param name="profileConfig">Has names for opponents whom nobody plays.</param>
    public Arena(
        ArenaConfig config, ArenaData data, ProfileConfig profileConfig, PlayerProfile player, Avatars avatars, Currencies currencies, Rewards rewards,
        FeatureSurroundings around)
    {
        (this.config, this.data, this.profileConfig, this.player, this.avatars) = (config, data, profileConfig, player, avatars);
        (this.currencies, this.rewards) = (currencies, rewards);
        (backend, getNow, isBanned, save) = (around.Backend, around.Now, around.Bans.CheckIfBannedFromSocialFeatures, around.Save);
        Ticket = new(Currency.Ticket, currencies, data.Ticket, save);
    }

    /// <summary>How the player's squad does in a fight, blow by blow.</summary>
    public event Action<float>? OnPlayerCausedDamage;

    /// <summary>Told besides the damage itself.</summary>
    public event Action<float>? OnPlayerCriticalCausedDamage;

    public event Action? OnPlayerEvaded;

    /// <summary>For the next fight.</summary>
    public FightTicket Ticket { get; }

    public bool IsEnabled => config.IsEnabled;

    public float UpDownPercentage => config.UpDownPercentage;

    /// <summary>In seconds.</summary>
    public int TicketInterval => config.TicketInterval;

    public long MaxTickets => config.MaxTickets;

    /// <summary>In seconds.</summary>
    public float MaxFightDuration => config.FightDuration;

    public float AdMulti => config.AdMulti;

    public float DefeatMulti => config.DefeatMulti;

    public PublicProfileData OwnProfile => player.PublicProfile;

    public string OwnUserId => player.ID ?? "";

    /// <summary>Whom the next fight can be against. Empty until the server has answered.</summary>
    public IReadOnlyList<IOpponentEntry> CurrentOpponents { get; private set => setProperty(ref field, value); } = [];

    /// <summary>How the player stands in the running season. None until the server has told it.</summary>
    public IArenaLeaderboardEntry? OwnEntry { get; private set => setProperty(ref field, value); }

    /// <summary>The same as far as this game knows it by itself: who it is, and the points.</summary>
    public IArenaLeaderboardEntry OwnEntryAsKnown => OwnEntry
        ?? new ArenaEntry(OwnUserId, OwnProfile, IsOwnEntry: true, CurrentEventTime.ToISO8601String(), Rank: 0, Index: -1, OwnScore(CurrentEventId), LeagueOnServer: -1);

    /// <summary>In whole seconds.</summary>
    public TimeSpan RemainingSeasonDuration { get; private set => setProperty(ref field, value); }

    /// <summary>Until all tickets are there again, in whole seconds.</summary>
    public TimeSpan RemainingTicketDuration { get; private set => setProperty(ref field, value); }

    public int TotalEntriesInCurrentLeague { get; private set => setProperty(ref field, value); }

    /// <summary>Since the game was started.</summary>
    public int MaxLeagueReached { get; private set => setProperty(ref field, value); }

    public int WonBattlesInThisSession { get; private set => setProperty(ref field, value); }

    public int TotalBattlesInThisSession { get; private set => setProperty(ref field, value); }

    public int TotalMinionKillsInThisSession { get; private set => setProperty(ref field, value); }

    public int TotalTrapsUsedInThisSession { get; private set => setProperty(ref field, value); }

    /// <summary>The end of a season that the player hasn't seen yet, with its prize.</summary>
    public ArenaData.LeagueInfo? LeagueFinishInfo
    {
        get => data.LeagueFinishInfo;
        private set => setProperty(() => data.LeagueFinishInfo, info => data.LeagueFinishInfo = info, value);
    }

    public int CurrentEventId => IndexOf(getNow(), config.EventInterval);

    public DateTime CurrentEventTime => TimeOfSeason(CurrentEventId);

    /// <summary>The season in which the player was last active; 0 when never.</summary>
    public int LastEventIndex => player.PublicGameData.LastActiveArenaSeason;

    public int CurrentTicketIndex => IndexOf(getNow(), config.TicketInterval);

    /// <summary>The highest league is number 1.</summary>
    public static int GetLeagueDisplayNumber(int leagueIndex) => HighestLeague + 1 - leagueIndex;

    /// <summary>Once a frame, and once after an absence.</summary>
    public void Update(double seconds)
    {
        if (!config.IsEnabled)
            return;
        GainTickets();
        var now = getNow();
        RemainingSeasonDuration = WholeSeconds(TimeOfSeason(IndexOf(now, config.EventInterval) + 1) - now);
        RemainingTicketDuration = WholeSeconds(TimeOf(IndexOf(now, config.TicketInterval) + 1, config.TicketInterval) - now);
        // Somebody comes back: the others have gone on meanwhile.
        if (seconds > 60 && OwnEntry is not null)
            TrySync();
        untilNextAttempt -= seconds;
        if (untilNextAttempt > 0 || isPerformingLeagueUpdate || isSyncing || !NeedsLeagueUpdate)
            return;
        untilNextAttempt = Patience;
        UpdateLeague().Forget();
    }

    /// <summary>All tickets come at once, however many are left and however long the player was away.</summary>
    void GainTickets()
    {
        var present = CurrentTicketIndex;
        // A clock that was ahead must not keep the player waiting for as long.
        if (data.LastTicket > present + 1)
            data.LastTicket = present;
        if (data.LastTicket >= present)
            return;
        if (currencies.Tickets < config.MaxTickets)
            currencies.Add(Currency.Ticket, config.MaxTickets - currencies.Tickets);
        data.LastTicket = present;
    }

    DateTime TimeOfSeason(int id) => TimeOf(id, config.EventInterval);

    static DateTime TimeOf(int index, int interval) => GameTime.ReleaseDate.AddSeconds((double)index * interval);

    static int IndexOf(DateTime time, int interval) => (int)Math.Floor((time - GameTime.ReleaseDate).TotalSeconds / Math.Max(1, interval));

    static TimeSpan WholeSeconds(TimeSpan time) => TimeSpan.FromSeconds(Math.Ceiling(time.TotalSeconds));
}
