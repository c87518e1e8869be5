namespace Brindlefog.Server;

/// <summary>How long the server has been running. Unlike the time of day this never jumps, so spans are measured by it.</summary>
sealed class Uptime(TimeProvider time)
{
    readonly long start = time.GetTimestamp();

    public TimeSpan Now => time.GetElapsedTime(start);
}
