namespace SaveKill;

/// <summary>A running clock that can be set.</summary>
sealed class OffsetClock : TimeProvider
{
    TimeSpan ahead;

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + ahead;

    public void Set(DateTimeOffset time) => ahead = time - base.GetUtcNow();
}
