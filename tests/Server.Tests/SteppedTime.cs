namespace Brindlefog.Server.Tests;

/// <summary>A clock that stands still until the test moves it, or sets it.</summary>
sealed class SteppedTime(DateTimeOffset now) : TimeProvider
{
    TimeSpan passed;

    public DateTimeOffset Now { get; private set; } = now;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => Now;

    public override long GetTimestamp() => passed.Ticks;

    public void Pass(TimeSpan span)
    {
        Now += span;
        passed += span;
    }

    /// <summary>No time passes, but somebody puts the clock forward, or back.</summary>
    public void Jump(TimeSpan span) => Now += span;
}
