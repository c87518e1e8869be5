namespace SaveKill;

/// <summary>A running clock that can be set.</summary>
sealed class OffsetClock : TimeProvider
{
    TimeSpan offset;

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + offset;

    public void Set(DateTimeOffset time) => offset = time - base.GetUtcNow();
}
