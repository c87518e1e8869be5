namespace Brindlefog;

/// <summary>The game's clock in UTC: the computer's clock, corrected by the server's. Every timer and season reads it.</summary>
public sealed class GameTime(TimeProvider? device = null) : ViewModel, ITimeService
{
    /// <summary>Event raids, arena seasons and guild timers count their periods from here.</summary>
    public static readonly DateTime ReleaseDate = new(2022, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    readonly TimeProvider device = device ?? TimeProvider.System;
    TimeData data = new();
    bool isNewGame;
    bool isPaused = true;
    TimeSpan addedTime;
    TimeSpan serverDeltaTime;

    public DateTime Now => LocalTime - serverDeltaTime + addedTime;

    public DateTime Today => Now.Date;

    /// <summary>Unix time in whole seconds.</summary>
    public double TotalSeconds => ToUnixTime(Now);

    /// <summary>Duration of the current frame in seconds.</summary>
    public static double DeltaTime => MainLoop.Current.DeltaTime;

    /// <summary>How far this computer's clock is ahead of the server's.</summary>
    public TimeSpan ServerDeltaTime
    {
        get => serverDeltaTime;
        private set => setProperty(ref serverDeltaTime, value);
    }

    public bool IsSynced { get; private set => setProperty(ref field, value); }

    /// <summary>When the game last ran. Stored in the save.</summary>
    public DateTime LastSeen
    {
        get => data.LastSeen;
        private set => setProperty(() => data.LastSeen, time => data.LastSeen = time, value);
    }

    /// <summary>How long the game was paused, to be caught up on when it continues. Zero while it runs.</summary>
    public TimeSpan TimeSinceLastSeen
    {
        get
        {
            var time = Now - LastSeen.ToUniversalTime();
            return isPaused && time > TimeSpan.Zero ? time : TimeSpan.Zero;
        }
    }

    /// <summary>This computer's clock in UTC, without correction.</summary>
    public DateTime LocalTime => device.GetUtcNow().UtcDateTime;

    /// <summary><see cref="LocalTime"/> in the player's time zone.</summary>
    public DateTime UserTime => ToUserTime(LocalTime);

    /// <summary>Current offset of the player's time zone from UTC.</summary>
    public TimeSpan UserTimeOffset => device.LocalTimeZone.GetUtcOffset(LocalTime);

    public static DateTime FromUnixTimeStamp(double seconds) => DateTime.UnixEpoch.AddMilliseconds(Math.Round(seconds * 1000));

    public static double ToUnixTime(DateTime date) => Math.Floor((date.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds);

    /// <summary>Converts UTC to the player's time zone.</summary>
    public DateTime ToUserTime(DateTime time) => time + UserTimeOffset;

    public bool HasPassed(DateTime time) => Now > time;

    public bool HasPassed(double unixTime) => HasPassed(DateTime.UnixEpoch.AddSeconds(unixTime));

    /// <summary>Uses the times of another save from now on. The game counts as paused until <see cref="Start"/>.</summary>
    /// <param name="record">A part of the save in use, updated by this clock.</param>
    /// <param name="isNew">Whether the save was never played. Its first synchronisation then counts no time as an absence.</param>
    public void Use(TimeData record, bool isNew) => (data, isNewGame, isPaused) = (record, isNew, true);

    /// <summary>Notes that the game is running. Ignored while the game is paused, because saving then would shorten the absence.</summary>
    public void Touch()
    {
        if (!isPaused)
            LastSeen = Now;
    }

    /// <summary>Pauses the game until <see cref="Start"/>.</summary>
    /// <param name="absence">How long it has already been paused.</param>
    public void Stop(TimeSpan absence = default)
    {
        LastSeen = Now - absence;
        isPaused = true;
    }

    public void Start()
    {
        isPaused = false;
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

    /// <returns>False if the server doesn't answer. The clock then stays as it was.</returns>
    public async Task<bool> SyncWithServer(PalomirBackend backend)
    {
        IsSynced = false;
        var response = await backend.GetServerTime();
        if (response.IsSuccess)
            Sync(FromUnixTimeStamp(response.Timestamp / 1000));
        return response.IsSuccess;
    }

    /// <summary>Used by the cheats.</summary>
    public void Forwards(TimeSpan span) => addedTime += span;

    public void Backwards(TimeSpan span) => addedTime -= span;
}
