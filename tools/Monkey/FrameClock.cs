namespace Monkey;

/// <summary>A clock that advances with the frames of the game. Its timers run in real time, because the server responds in real time.</summary>
sealed class FrameClock : TimeProvider
{
    long ticks = DateTime.UtcNow.Ticks;

    public override DateTimeOffset GetUtcNow() => new(Interlocked.Read(ref ticks), TimeSpan.Zero);

    public void Advance(TimeSpan span) => Interlocked.Add(ref ticks, span.Ticks);
}
