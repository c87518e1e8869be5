namespace Brindlefog.Tests;

/// <summary>A system clock that stands still until the test moves it. Timers that become due fire at their time.</summary>
sealed class ManualClock(DateTime now) : TimeProvider
{
    readonly Lock gate = new();
    readonly List<SteppedTimer> timers = [];

    public ManualClock() : this(new DateTime(2026, 5, 4, 10, 0, 0, DateTimeKind.Utc)) { }

    public DateTime Now { get; private set; } = now;

    public override DateTimeOffset GetUtcNow() => Now;

    public void Advance(TimeSpan span)
    {
        for (var end = Now + span; ;)
        {
            SteppedTimer? next;
            lock (gate)
            {
                next = timers.Where(timer => timer.Next <= end).MinBy(timer => timer.Next);
                Now = next?.Next ?? end;
                next?.Reschedule();
            }
            if (next is null)
                return;
            next.Fire();
        }
    }

    /// <summary>Suspends the computer. Its timers fire later by that time.</summary>
    public void Sleep(TimeSpan span)
    {
        lock (gate)
        {
            Now += span;
            foreach (var timer in timers)
                timer.Sleep(span);
        }
    }

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new SteppedTimer(this, callback, state);
        timer.Change(dueTime, period);
        lock (gate)
            timers.Add(timer);
        return timer;
    }

    sealed class SteppedTimer(ManualClock clock, TimerCallback callback, object? state) : ITimer
    {
        TimeSpan period;

        public DateTime? Next { get; private set; }

        public void Reschedule() => Next = period > TimeSpan.Zero ? Next + period : null;

        public void Sleep(TimeSpan span) => Next += span;

        /// <summary>Not on the main loop, as with a real timer: the server would wait there for a game that waits for it.</summary>
        public void Fire()
        {
            var loop = SynchronizationContext.Current;
            SynchronizationContext.SetSynchronizationContext(null);
            callback(state);
            SynchronizationContext.SetSynchronizationContext(loop);
        }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (clock.gate)
            {
                this.period = period;
                Next = dueTime >= TimeSpan.Zero ? clock.Now + dueTime : null;
            }
            return true;
        }

        public void Dispose()
        {
            lock (clock.gate)
                clock.timers.Remove(this);
        }

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
