namespace Brindlefog.Tests;

/// <summary>A machine's clock that stands still until the test moves it.</summary>
sealed class SteppedTime(DateTime now) : TimeProvider
{
    public SteppedTime() : this(new DateTime(2026, 5, 4, 10, 0, 0, DateTimeKind.Utc)) { }

    public DateTime Now { get; private set; } = now;

    public override DateTimeOffset GetUtcNow() => Now;

    public void Pass(TimeSpan span) => Now += span;
}
