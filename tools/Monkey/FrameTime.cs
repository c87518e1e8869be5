namespace Monkey;

/// <summary>A clock that goes on with the frames of the game. Its timers ring in real time, in which servers answer.</summary>
sealed class FrameTime : TimeProvider
{
    long ticks = DateTime.UtcNow.Ticks;

    public override DateTimeOffset GetUtcNow() => new(Interlocked.Read(ref ticks), TimeSpan.Zero);

    public void Pass(TimeSpan span) => Interlocked.Add(ref ticks, span.Ticks);
}
