namespace Brindlefog.Balance;

/// <summary>When somebody plays.</summary>
/// <param name="Name">Completes "a player with ...".</param>
/// <param name="Session">Seconds.</param>
/// <param name="SessionsADay">Spread evenly over the day.</param>
/// <param name="WeeksBetweenHolidays">After this many weeks comes one without the game; 0 for never.</param>
public sealed record PlaySchedule(string Name, double Session, int SessionsADay, int WeeksBetweenHolidays = 0)
{
    public const double Day = 24 * 3600;

    public static readonly PlaySchedule Brief = new("ten minutes a day", 600, 1);

    public static readonly PlaySchedule HalfHour = new("half an hour a day", 1800, 1);

    public static readonly PlaySchedule Daily = new("two hours a day", 3600, 2);

    public static readonly PlaySchedule Wandering = new("two hours a day, and every fourth week away", 3600, 2, WeeksBetweenHolidays: 3);

    public static readonly PlaySchedule Weekend = new("two hours on Saturdays and Sundays", 3600, 2) { IsOnlyAtWeekends = true };

    public bool IsOnlyAtWeekends { get; init; }

    /// <summary>Seconds, averaged over a week.</summary>
    public double PlayADay => Session * SessionsADay * (IsOnlyAtWeekends ? 2 / 7.0 : 1);

    /// <summary>The start of the next session. Both times are seconds since the game was first started.</summary>
    public double NextSession(double time)
    {
        var interval = Day / SessionsADay;
        var next = (Math.Floor(time / interval) + 1) * interval;
        while (IsAway(next))
            next += interval;
        return next;
    }

    bool IsAway(double time)
    {
        // The first day is a Thursday.
        if (IsOnlyAtWeekends)
            return (int)(time / Day) % 7 is not (2 or 3);
        return WeeksBetweenHolidays > 0 && (int)(time / (7 * Day)) % (WeeksBetweenHolidays + 1) == WeeksBetweenHolidays;
    }
}
