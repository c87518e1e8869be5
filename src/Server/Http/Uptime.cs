namespace Brindlefog.Server;

/// <summary>The time since the server has started. Use it to measure durations, because the system's clock can jump.</summary>
sealed class Uptime(TimeProvider time)
{
    readonly long start = time.GetTimestamp();

    public TimeSpan Now => time.GetElapsedTime(start);
}
