namespace ServerLoad;

/// <summary>
/// A clock that stands still until the test moves or sets it. Its timers never fire, because tests trigger the server's regular work
/// themselves.
/// </summary>
public sealed class TimerlessClock(DateTimeOffset now) : TimeProvider
{
    TimeSpan passed;

    public DateTimeOffset Now { get; private set; } = now;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => Now;

    public override long GetTimestamp() => passed.Ticks;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) => new SilentTimer();

    public void Advance(TimeSpan span)
    {
        Now += span;
        passed += span;
    }

    /// <summary>Changes the clock, though no time passes.</summary>
    public void Jump(TimeSpan span) => Now += span;

    sealed class SilentTimer : ITimer
    {
        public bool Change(TimeSpan dueTime, TimeSpan period) => true;

        public void Dispose()
        {
        }

        public ValueTask DisposeAsync() => ValueTask.CompletedTask;
    }
}
