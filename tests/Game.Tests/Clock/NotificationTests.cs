/*
 * Tests when notifications appear after the player has left. The test class is itself the source
 * of the reminders, which it makes from the delays field, and a ManualClock lets the time pass.
 */
namespace Brindlefog.Tests;

public sealed class NotificationTests : IReminderSource
{
    readonly ManualClock clock = new();
    /// <summary>Seconds after the player has left.</summary>
    readonly List<int> shownAfter = [];

    double[] delays = [];

    /// <summary>
    /// The times fit delays taken in the given order and moved by 300 seconds until they are 300
    /// from the others. After 1000, 900 goes by 1200 to 1500, 700 stays, and 1300 goes by 1600 to
    /// 1900. Delays of 0 or less are dropped.
    /// </summary>
    [Theory]
    [InlineData(new double[] { 100, 100, 100 }, new[] { 100, 400, 700 })]
    [InlineData(new double[] { 1000, 900, 700, 1300 }, new[] { 700, 1000, 1500, 1900 })]
    [InlineData(new double[] { 0, -5, 60 }, new[] { 60 })]
    public void Notifications_are_at_least_five_minutes_apart_and_stop_when_the_player_returns(double[] delays, int[] times)
    {
        this.delays = delays;
        var leftAt = clock.Now;
        using var notifications = new Notifications([this], (_, _) => shownAfter.Add((int)(clock.Now - leftAt).TotalSeconds), clock);
        notifications.Send();
        clock.Advance(TimeSpan.FromHours(1));
        Assert.Equal(times, shownAfter);

        notifications.Send();
        notifications.Cancel();
        clock.Advance(TimeSpan.FromDays(1));
        Assert.Equal(times, shownAfter);
    }

    [Fact]
    public void After_the_computer_was_asleep_only_the_latest_missed_notification_is_shown()
    {
        delays = [7200, 900, 3600, 100_000];
        var titles = new List<string>();
        using var notifications = new Notifications([this], (title, _) => titles.Add(title), clock);
        notifications.Send();
        clock.Sleep(TimeSpan.FromDays(1));
        clock.Advance(TimeSpan.FromHours(1));
        // Three reminders fell due during the sleep, and 7200 is the latest. 100000 seconds are
        // almost 28 hours, so that one is still to come after 25.
        Assert.Equal(["7200"], titles);
        clock.Advance(TimeSpan.FromDays(1));
        Assert.Equal(["7200", "100000"], titles);
    }

    public IEnumerable<Reminder> GetReminders() => delays.Select(delay => new Reminder($"{delay}", "", delay));
}
