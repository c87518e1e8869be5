namespace SaveKill;

/// <summary>The system clock, but its timers take twenty times as long. Otherwise requests could time out while many games run at once.</summary>
sealed class LongTimeoutClock : TimeProvider
{
    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        base.CreateTimer(callback, state, dueTime > TimeSpan.Zero ? dueTime * 20 : dueTime, period);
}
