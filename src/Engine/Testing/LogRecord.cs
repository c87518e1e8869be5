using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// What is written into the log until this is disposed, by whoever has created it and by all that he sets going. Others may work
/// beside him.
/// </summary>
public sealed class LogRecord : IDisposable
{
    static readonly AsyncLocal<LogRecord?> listener = new();

    readonly ConcurrentQueue<LogLine> lines = new();

    public LogRecord()
    {
        listener.Value = this;
        Log.Written += Hear;
    }

    public IReadOnlyCollection<LogLine> Lines => lines;

    public void Dispose() => Log.Written -= Hear;

    void Hear(LogLine line)
    {
        if (listener.Value == this)
            lines.Enqueue(line);
    }
}
