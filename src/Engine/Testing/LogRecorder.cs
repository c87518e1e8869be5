using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Records log lines until it is disposed: only those of the code that created it, and of the tasks and threads which that code
/// starts. So tests can run in parallel.
/// </summary>
public sealed class LogRecorder : IDisposable
{
    static readonly AsyncLocal<LogRecorder?> current = new();

    readonly ConcurrentQueue<LogLine> lines = new();

    public LogRecorder()
    {
        current.Value = this;
        Log.Written += Record;
    }

    public IReadOnlyCollection<LogLine> Lines => lines;

    public void Dispose() => Log.Written -= Record;

    void Record(LogLine line)
    {
        if (current.Value == this)
            lines.Enqueue(line);
    }
}
