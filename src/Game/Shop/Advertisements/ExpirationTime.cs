namespace Brindlefog;

/// <summary>Calculates when earned or bought time ends. New time is added to what remains.</summary>
static class ExpirationTime
{
    public static DateTime Extend(DateTime end, DateTime now, double seconds) => (end > now ? end : now).AddSeconds(seconds);

    /// <summary>
    /// Whether the system clock was ahead when the time was given. With a difference of some hours it is more likely to be behind now, as on
    /// computers that start with the wrong time zone.
    /// </summary>
    public static bool WasClockAhead(DateTime given, DateTime now) => given > now.AddDays(1);

    /// <summary>Corrects the end of a time that was given while the system clock was ahead. Its length stays the same.</summary>
    /// <param name="end">By the wrong clock.</param>
    /// <param name="given">When the time was given, by the wrong clock.</param>
    /// <param name="now">By the right clock.</param>
    public static DateTime Correct(DateTime end, DateTime given, DateTime now) => given > now && end > given ? now + (end - given) : end;
}
