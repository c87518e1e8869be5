namespace Brindlefog;

/// <summary>Corrects times read from a save, which lie in the future if the clock was ahead when they were written.</summary>
public static class ClockCorrection
{
    /// <summary>A start in the future becomes now, so that nobody has to wait for it.</summary>
    public static DateTime ClampStart(DateTime start, DateTime now) => start > now ? now : start;

    /// <summary>Rounded up to whole seconds, so that views update once a second instead of in every frame.</summary>
    public static TimeSpan GetRemaining(DateTime end, DateTime now) =>
        end > now ? TimeSpan.FromSeconds(Math.Ceiling((end - now).TotalSeconds)) : TimeSpan.Zero;
}
