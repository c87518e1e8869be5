namespace Brindlefog.Framework;

public static partial class Stringonicer
{
    /// <summary>The largest unit, rounded up: "2 days".</summary>
    public static string FormatTime(double seconds) => FormatTime(ToTimeSpan(seconds));

    public static string FormatTime(TimeSpan timeSpan)
    {
        var (number, unit, _) = LargestUnit(timeSpan);
        return $"{number} {Localizer.L(unit)}";
    }

    /// <summary>The largest unit, rounded up and abbreviated: "2d".</summary>
    public static string FormatTimeShort(TimeSpan timeSpan)
    {
        var (number, _, unit) = LargestUnit(timeSpan);
        return number + Localizer.L(unit);
    }

    /// <summary>
    /// Formats a duration like a clock: "1:02" for an hour and two minutes. Only the two largest units are shown if it is greedy.
    /// </summary>
    public static string FormatTimerColon(double seconds, bool isGreedy = true) =>
        FormatTimerColon(ToTimeSpan(seconds), isGreedy);

    public static string FormatTimerColon(TimeSpan timeSpan, bool isGreedy = true)
    {
        var (days, hours, minutes, seconds) = (timeSpan.Days, timeSpan.Hours, timeSpan.Minutes, timeSpan.Seconds);
        return timeSpan switch
        {
            { Days: >= 1 } => isGreedy ? $"{days}:{hours}" : $"{days}:{hours}:{minutes:00}:{seconds:00}",
            { Hours: >= 1 } => isGreedy ? $"{hours}:{minutes:00}" : $"{hours}:{minutes:00}:{seconds:00}",
            { Minutes: >= 1 } => $"{minutes}:{seconds:00}",
            _ => $"{Math.Max(seconds, 0)}",
        };
    }

    /// <summary>The two largest units, the smaller one rounded up: "1d 5h".</summary>
    public static string FormatTimerUnit(double seconds) => FormatTimerUnit(ToTimeSpan(seconds));

    public static string FormatTimerUnit(TimeSpan timeSpan) => timeSpan switch
    {
        { TotalDays: > 1 } => TwoUnits(timeSpan.TotalDays, LC.TIME_DAYS_SHORT, timeSpan.TotalHours, 24, LC.TIME_HOURS_SHORT),
        { TotalHours: > 1 } => TwoUnits(timeSpan.TotalHours, LC.TIME_HOURS_SHORT, timeSpan.TotalMinutes, 60, LC.TIME_MINUTES_SHORT),
        { TotalMinutes: > 1 } => TwoUnits(timeSpan.TotalMinutes, LC.TIME_MINUTES_SHORT, timeSpan.TotalSeconds, 60, LC.TIME_SECONDS_SHORT),
        _ => RoundUp(Math.Max(timeSpan.TotalSeconds, 0)) + Localizer.L(LC.TIME_SECONDS_SHORT),
    };

    static (int Number, string Unit, string ShortUnit) LargestUnit(TimeSpan timeSpan) => timeSpan switch
    {
        { TotalDays: > 1 } => (RoundUp(timeSpan.TotalDays), LC.TIME_DAYS, LC.TIME_DAYS_SHORT),
        { TotalHours: > 1 } => (RoundUp(timeSpan.TotalHours), LC.TIME_HOURS, LC.TIME_HOURS_SHORT),
        { TotalMinutes: > 1 } => (RoundUp(timeSpan.TotalMinutes), LC.TIME_MINUTES, LC.TIME_MINUTES_SHORT),
        _ => (RoundUp(Math.Max(timeSpan.TotalSeconds, 0)), LC.TIME_SECONDS, LC.TIME_SECONDS_SHORT),
    };

    static string TwoUnits(double largeAmount, string largeUnit, double smallAmount, int smallInLarge, string smallUnit)
    {
        var largeNumber = (int)largeAmount;
        var smallNumber = RoundUp((float)smallAmount - largeNumber * smallInLarge);
        if (smallNumber >= smallInLarge)
            (largeNumber, smallNumber) = (largeNumber + 1, 0);
        return $"{largeNumber}{Localizer.L(largeUnit)} {smallNumber}{Localizer.L(smallUnit)}";
    }

    // In single precision, so that the rounding error of a division doesn't round up to the next number.
    static int RoundUp(double number) => (int)MathF.Ceiling((float)number);

    static TimeSpan ToTimeSpan(double seconds) =>
        TimeSpan.FromMilliseconds(Math.Round(seconds * 1000, MidpointRounding.AwayFromZero));
}
