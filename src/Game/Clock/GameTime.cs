namespace Brindlefog;

/// <summary>
/// The one clock of the game, in universal time: this machine's clock corrected by what the server says.
/// Every timer, season and production reads <see cref="Now"/>.
/// </summary>
public sealed class GameTime(TimeProvider? device = null) : ViewModel, ITimeService
{
    /// <summary>Event raids, arena seasons and guild timers count their periods from here.</summary>
    public static readonly DateTime ReleaseDate = new(2022, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    readonly TimeProvider device = device ?? TimeProvider.System;
    TimeData data = new();
    bool isNewGame;
    bool standsStill = true;
    TimeSpan addedTime;
    TimeSpan serverDeltaTime;

    public DateTime Now => LocalTime - serverDeltaTime + addedTime;

    public DateTime Today => Now.Date;

    /// <summary>Whole seconds of unix time.</summary>
    public double TotalSeconds => ToUnixTime(Now);

    /// <summary>Seconds of the running frame.</summary>
    public static double DeltaTime => MainLoop.Current.DeltaTime;

    /// <summary>How far this machine's clock is ahead of the server's.</summary>
    public TimeSpan ServerDeltaTime
    {
        get => serverDeltaTime;
        private set => setProperty(ref serverDeltaTime, value);
    }

    public bool IsSynced { get; private set => setProperty(ref field, value); }

    /// <summary>When the game was last seen running; stands in the save.</summary>
    public DateTime LastSeen
    {
        get => data.LastSeen;
        private set => setProperty(() => data.LastSeen, time => data.LastSeen = time, value);
    }

    /// <summary>How long the game has stood still, to be made up for when it goes on.</summary>
    public TimeSpan TimeSinceLastSeen
    {
        get
        {
            var time = Now - LastSeen.ToUniversalTime();
            return standsStill && time > TimeSpan.Zero ? time : TimeSpan.Zero;
        }
    }

    /// <summary>What this machine's clock says, right or wrong, in universal time.</summary>
    public DateTime LocalTime => device.GetUtcNow().UtcDateTime;

    /// <summary>The same as the player reads it.</summary>
    public DateTime UserTime => ToUserTime(LocalTime);

    /// <summary>How far the player's time zone is ahead of universal time today.</summary>
    public TimeSpan UserTimeOffset => device.LocalTimeZone.GetUtcOffset(LocalTime);

    public static DateTime FromUnixTimeStamp(double seconds) => DateTime.UnixEpoch.AddMilliseconds(Math.Round(seconds * 1000));

    public static double ToUnixTime(DateTime date) => Math.Floor((date.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds);

    /// <summary>The time as the player's own clocks show it.</summary>
    public DateTime ToUserTime(DateTime time) => time + UserTimeOffset;

    public bool HasPassed(DateTime time) => Now > time;

    public bool HasPassed(double unixTime) => HasPassed(DateTime.UnixEpoch.AddSeconds(unixTime));

    /// <summary>From now on the clock keeps its place in this record, whose game waits to be gone on with.</summary>
    /// <param name="record">A part of the save in use.</param>
    /// <param name="isNew">Nobody has played this game yet: its first synchronisation finds no time away.</param>
    public void Follow(TimeData record, bool isNew) => (data, isNewGame, standsStill) = (record, isNew, true);

    /// <summary>The game is running. Nothing happens while it stands still: a save of that time must not shorten it.</summary>
    public void Touch()
    {
        if (!standsStill)
            LastSeen = Now;
    }

    /// <summary>The game stands still until <see cref="GoOn"/>.</summary>
    /// <param name="since">How long it has done so already.</param>
    public void Stop(TimeSpan since = default)
    {
        LastSeen = Now - since;
        standsStill = true;
    }

    public void GoOn()
    {
        standsStill = false;
        Touch();
    }

    public void Sync(DateTime serverTime)
    {
        ServerDeltaTime = LocalTime - serverTime;
        if (isNewGame)
            LastSeen = serverTime;
        isNewGame = false;
        IsSynced = true;
    }

    /// <returns>False when the server doesn't answer; the clock goes on as before.</returns>
    public async Task<bool> SyncWithServer(PalomirBackend backend)
    {
        IsSynced = false;
        var answer = await backend.GetServerTime();
        if (answer.IsSuccess)
            Sync(FromUnixTimeStamp(answer.Timestamp / 1000));
        return answer.IsSuccess;
    }

    /// <summary>Moves the clock for a test of the game.</summary>
    public void Forwards(TimeSpan span) => addedTime += span;

    public void Backwards(TimeSpan span) => addedTime -= span;
}
