using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Records log lines until it is disposed: only those of the code that created it, and of the tasks and threads which that code
/// starts. So tests can run in parallel.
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
