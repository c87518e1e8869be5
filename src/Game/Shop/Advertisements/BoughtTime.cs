namespace Brindlefog;

/// <summary>Time that was earned or bought. It begins when it is given, and what is left of it is added to.</summary>
static class BoughtTime
{
    public static DateTime Extend(DateTime end, DateTime now, double seconds) => (end > now ? end : now).AddSeconds(seconds);

    /// <summary>
    /// The end of a time that was given while the clock stood ahead: it is as long as it was then.
    /// </summary>
    /// <param name="end">By that clock.</param>
    /// <param name="given">By the same.</param>
    /// <param name="now">By the right one.</param>
    public static DateTime Mend(DateTime end, DateTime given, DateTime now) => given > now && end > given ? now + (end - given) : end;
}
