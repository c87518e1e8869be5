namespace ServerLoad;

/// <summary>
/// A clock that only changes when a test advances or sets it. Its timers never fire, because tests start the server's periodic work
/// themselves.
/// </summary>
public sealed class TimerlessClock(DateTimeOffset now) : TimeProvider
{
    TimeSpan elapsed;

    public DateTimeOffset Now { get; private set; } = now;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => Now;

    public override long GetTimestamp() => elapsed.Ticks;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) => new SilentTimer();

    public void Advance(TimeSpan span)
    {
        Now += span;
        elapsed += span;
    }

    /// <summary>Sets the clock forward or back, as a user can, without time passing.</summary>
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
