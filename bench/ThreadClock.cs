using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Brindlefog.Bench;

/// <summary>
/// CPU time of the calling thread in user mode. Other load hardly affects it. Kernel time is left out, because mapping new memory takes
/// many times as long on a virtual machine as on a player's.
/// </summary>
static class ThreadClock
{
    const int CallingThread = 1;

    /// <summary>Real time on other systems than Linux.</summary>
    public static TimeSpan Now => OperatingSystem.IsLinux() && GetUsage(CallingThread, out var usage) == 0
        ? TimeSpan.FromSeconds(usage.Seconds) + TimeSpan.FromMicroseconds(usage.Microseconds)
        : Stopwatch.GetElapsedTime(0);

    [DllImport("libc", EntryPoint = "getrusage")]
    static extern int GetUsage(int whose, out Usage usage);

    /// <summary>The start of <c>struct rusage</c>: the user time. The other fields aren't needed.</summary>
    [StructLayout(LayoutKind.Sequential, Size = 18 * sizeof(long))]
    struct Usage
    {
        public nint Seconds;
        public nint Microseconds;
    }
}
