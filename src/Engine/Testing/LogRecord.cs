using System.Collections.Concurrent;

namespace Engine;

/// <summary>What is written into the log, by anybody, until this is disposed.</summary>
public sealed class LogRecord : IDisposable
{
    readonly ConcurrentQueue<LogLine> lines = new();

    public LogRecord() => Log.Written += lines.Enqueue;

    public IReadOnlyCollection<LogLine> Lines => lines;

    public void Dispose() => Log.Written -= lines.Enqueue;
}
