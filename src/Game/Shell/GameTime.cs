using Brindlefog.Backend;
using Brindlefog.Framework.Binding;
using Engine.Scene;

namespace Brindlefog.Shell;

/// <summary>
/// The one clock of the game, in universal time: this machine's clock corrected by what the server says.
/// Every timer, season and production reads <see cref="Now"/>.
/// </summary>
public sealed class GameTime(TimeProvider? device = null) : ViewModel
{
    /// <summary>Event raids, arena seasons and guild timers count their periods from here.</summary>
    public static readonly DateTime ReleaseDate = new(2022, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    readonly TimeProvider device = device ?? TimeProvider.System;
    TimeData data = new();
    bool isNewGame;
    TimeSpan addedTime;
    TimeSpan serverDeltaTime;
    TimeSpan timeAway;
    bool isSynced;

    public DateTime Now => DeviceTime - serverDeltaTime + addedTime;

    public DateTime Today => Now.Date;

    /// <summary>Whole seconds of unix time.</summary>
    public double TotalSeconds => ToUnixTime(Now);

    /// <summary>Seconds of the running frame.</summary>
    public static double DeltaTime => MainLoop.Current.DeltaTime;

    /// <summary>How far this machine's clock is ahead of the server's.</summary>
    public TimeSpan ServerDeltaTime
    {
        get => serverDeltaTime;
        private set => SetProperty(ref serverDeltaTime, value, nameof(ServerDeltaTime));
    }

    public bool IsSynced
    {
        get => isSynced;
        private set => SetProperty(ref isSynced, value, nameof(IsSynced));
    }

    /// <summary>When the game was last saved, left or synchronised; stands in the save.</summary>
    public DateTime LastSeen
    {
        get => data.LastSeen;
        private set => SetProperty(() => data.LastSeen, time => data.LastSeen = time, value, nameof(LastSeen));
    }

    DateTime DeviceTime => device.GetUtcNow().UtcDateTime;

    public static DateTime FromUnixTimeStamp(double seconds) => DateTime.UnixEpoch.AddMilliseconds(Math.Round(seconds * 1000));

    public static double ToUnixTime(DateTime date) => Math.Floor((date.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds);

    /// <summary>The time as the player's own clocks show it.</summary>
    public DateTime ToUserTime(DateTime time) => time + device.LocalTimeZone.GetUtcOffset(DeviceTime);

    public bool HasPassed(DateTime time) => Now > time;

    public bool HasPassed(double unixTime) => HasPassed(DateTime.UnixEpoch.AddSeconds(unixTime));

    /// <summary>From now on the clock keeps its place in this record.</summary>
    /// <param name="record">A part of the save in use.</param>
    /// <param name="isNew">Nobody has played this game yet: its first synchronisation finds no time away.</param>
    public void Follow(TimeData record, bool isNew) => (data, isNewGame, timeAway) = (record, isNew, TimeSpan.Zero);

    /// <param name="ago">When the game was seen running, if that isn't now.</param>
    public void Touch(TimeSpan ago = default) => LastSeen = Now - ago;

    /// <summary>How long the game has stood still, to be made up for: each moment is given out once.</summary>
    public TimeSpan TakeTimeAway()
    {
        var taken = timeAway + SinceLastSeen(Now);
        timeAway = TimeSpan.Zero;
        Touch();
        return taken;
    }

    public void Sync(DateTime serverTime)
    {
        ServerDeltaTime = DeviceTime - serverTime;
        if (isNewGame)
            LastSeen = serverTime;
        isNewGame = false;
        timeAway += SinceLastSeen(serverTime);
        IsSynced = true;
        Touch();
    }

    /// <returns>False when the server doesn't answer; the clock goes on as before.</returns>
    public async Task<bool> SyncWithServer(GameBackend backend)
    {
        IsSynced = false;
        var answer = await backend.GetServerTime();
        if (answer.IsSuccess)
            Sync(FromUnixTimeStamp(answer.Timestamp / 1000));
        return answer.IsSuccess;
    }

    /// <summary>Moves the clock for a test of the game; a negative span moves it back.</summary>
    public void Forwards(TimeSpan span) => addedTime += span;

    TimeSpan SinceLastSeen(DateTime now)
    {
        var span = now - LastSeen.ToUniversalTime();
        return span > TimeSpan.Zero ? span : TimeSpan.Zero;
    }
}
