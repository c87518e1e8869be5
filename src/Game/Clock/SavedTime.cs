namespace Brindlefog;

/// <summary>Times that a save remembers. The clock may have stood ahead when they were written: nobody waits until it gets there.</summary>
public static class SavedTime
{
    /// <summary>What began in the future begins now.</summary>
    public static DateTime Begin(DateTime start, DateTime now) => start > now ? now : start;

    /// <summary>In whole seconds: whoever shows the time writes it anew at each change.</summary>
    public static TimeSpan Until(DateTime end, DateTime now) =>
        end > now ? TimeSpan.FromSeconds(Math.Ceiling((end - now).TotalSeconds)) : TimeSpan.Zero;
}
