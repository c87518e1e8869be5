namespace Brindlefog;

/// <summary>Reports logged exceptions from any thread, the same one at most every 30 seconds. Other log lines aren't sent.</summary>
public sealed class ExceptionReporter(ILoggerAdapter adapter, TimeProvider? time = null)
{
    static readonly TimeSpan interval = TimeSpan.FromSeconds(30);

    readonly TimeProvider time = time ?? TimeProvider.System;
    readonly Dictionary<string, DateTimeOffset> reportTimes = [];

    public void EnableLogging()
    {
        Log.Written -= Report;
        Log.Written += Report;
    }

    public void DisableLogging() => Log.Written -= Report;

    void Report(LogLine line)
    {
        // A report that can't be sent must not cause another report.
        if (line.Level != LogLevel.Exception || line.Text.Contains(adapter.Url, StringComparison.Ordinal) || !TryRecord(line.Text))
            return;

        var stack = line.Thrown?.StackTrace ?? Environment.StackTrace;
        var report = $"GV [{adapter.GameVersion}] CV [{adapter.ConfigVersion}]\n{adapter.DeviceData}\n{line.Text}\n{stack}";
        _ = ReportService.LogException(adapter.UserID, report, adapter.Url);
    }

    /// <summary>Returns false if the same text was already recorded within the interval.</summary>
    bool TryRecord(string text)
    {
        var now = time.GetUtcNow();
        lock (reportTimes)
        {
            foreach (var (oldText, _) in reportTimes.Where(entry => now - entry.Value >= interval).ToList())
                reportTimes.Remove(oldText);
            return reportTimes.TryAdd(text, now);
        }
    }
}
