namespace Brindlefog.Balance;

/// <summary>When somebody plays. All times in seconds since the game was started first.</summary>
/// <param name="Name">For a sentence: "a player with ...".</param>
/// <param name="Session">So long at a time.</param>
/// <param name="SessionsADay">Evenly over the day.</param>
/// <param name="WeeksBetweenHolidays">After so many comes one without the game; 0 for never.</param>
public sealed record Habit(string Name, double Session, int SessionsADay, int WeeksBetweenHolidays = 0)
{
    public const double Day = 24 * 3600;

    public static readonly Habit Brief = new("ten minutes a day", 600, 1);

    public static readonly Habit Daily = new("two hours a day", 3600, 2);

    public static readonly Habit Wandering = new("two hours a day, and every fourth week away", 3600, 2, WeeksBetweenHolidays: 3);

    public double NextSession(double time)
    {
        var pause = Day / SessionsADay;
        var next = (Math.Floor(time / pause) + 1) * pause;
        while (IsAway(next))
            next += pause;
        return next;
    }

    bool IsAway(double time) => WeeksBetweenHolidays > 0 && (int)(time / (7 * Day)) % (WeeksBetweenHolidays + 1) == WeeksBetweenHolidays;
}
