namespace SaveKill;

/// <summary>Goes on like every clock, from wherever it is put.</summary>
sealed class MovedTime : TimeProvider
{
    TimeSpan ahead;

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + ahead;

    public void Set(DateTimeOffset time) => ahead = time - base.GetUtcNow();
}
