namespace SaveKill;

/// <summary>The system clock with time limits twenty times as long, because many games at once keep the computer busy.</summary>
sealed class LongTimeoutClock : TimeProvider
{
    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        base.CreateTimer(callback, state, dueTime > TimeSpan.Zero ? dueTime * 20 : dueTime, period);
}
