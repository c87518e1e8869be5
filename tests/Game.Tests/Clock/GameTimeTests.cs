/*
 * Tests the game's own clock, which corrects the computer's clock by the server's and measures how
 * long the player was away. The tests move a ManualClock by hand and go through the calls in the
 * order Use, Sync and then Start, which the Resume helper makes.
 */
namespace Brindlefog.Tests;

public class GameTimeTests
{
    readonly ManualClock device = new();

    [Fact]
    public void The_game_time_follows_the_server_if_the_computers_clock_is_wrong()
    {
        var time = new GameTime(device);
        // LastSeen is in server time, which is an hour behind the device here, so only 5 minutes
        // of the 65 are a real absence.
        time.Use(new TimeData { LastSeen = device.Now.AddHours(-1).AddMinutes(-5) }, isNew: false);
        time.Sync(device.Now.AddHours(-1));

        Assert.Equal(device.Now.AddHours(-1), time.Now);
        Assert.Equal(TimeSpan.FromHours(1), time.ServerDeltaTime);
        Assert.Equal(TimeSpan.FromMinutes(5), Resume(time));
    }

    [Fact]
    public void Each_absence_is_counted_exactly_once_even_if_the_game_is_saved_meanwhile()
    {
        var record = new TimeData { LastSeen = device.Now.AddMinutes(-5) };
        var time = new GameTime(device);
        time.Use(record, isNew: false);
        time.Sync(device.Now);
        device.Advance(TimeSpan.FromMinutes(2));
        // Saving before the game has resumed must not shorten the absence: 5 + 2 = 7 minutes.
        time.Touch();
        Assert.Equal(TimeSpan.FromMinutes(7), Resume(time));

        device.Advance(TimeSpan.FromMinutes(1));
        time.Stop(absence: TimeSpan.FromSeconds(20));
        // After Stop, a save must leave LastSeen where Stop has put it, 20 seconds ago.
        time.Touch();
        Assert.Equal(device.Now.AddSeconds(-20), record.LastSeen);
        Assert.Equal(TimeSpan.FromSeconds(20), Resume(time));
        Assert.Equal(TimeSpan.Zero, Resume(time));
    }

    /// <summary>
    /// A LastSeen in the future gives zero instead of -2 hours, and a new game ignores LastSeen
    /// altogether.
    /// </summary>
    [Theory]
    [InlineData(-2, true, 0)]
    [InlineData(2, true, 0)]
    [InlineData(2, false, 0)]
    [InlineData(-2, false, 2)]
    public void The_time_away_is_zero_for_a_new_game_and_never_negative(int lastSeen, bool isNew, int away)
    {
        var time = new GameTime(device);
        time.Use(new TimeData { LastSeen = device.Now.AddHours(lastSeen) }, isNew);
        time.Sync(device.Now);
        Assert.Equal(TimeSpan.FromHours(away), Resume(time));
    }

    [Fact]
    public void Moving_the_game_time_forwards_and_backwards_restores_it()
    {
        var time = new GameTime(device);
        time.Forwards(TimeSpan.FromDays(1));
        Assert.Equal(device.Now.Date.AddDays(1), time.Today);
        time.Backwards(TimeSpan.FromDays(1));
        Assert.Equal(device.Now, time.Now);
    }

    [Fact]
    public void Unix_time_is_rounded_down_to_whole_seconds()
    {
        Assert.Equal(1, GameTime.ToUnixTime(DateTime.UnixEpoch.AddSeconds(1.999)));
        Assert.Equal(1_777_888_999, GameTime.ToUnixTime(GameTime.FromUnixTimeStamp(1_777_888_999)));
    }

    /// <returns>The time that the game has to catch up on.</returns>
    static TimeSpan Resume(GameTime time)
    {
        // Has to be read before Start, which ends the absence: a second Resume gives zero.
        var away = time.TimeSinceLastSeen;
        time.Start();
        return away;
    }
}
