namespace Brindlefog.Server.Tests;

/// <summary>A clock that stands still until the test moves it.</summary>
sealed class SteppedTime(DateTimeOffset now) : TimeProvider
{
    public DateTimeOffset Now { get; private set; } = now;

    public override DateTimeOffset GetUtcNow() => Now;

    public void Pass(TimeSpan span) => Now += span;
}
