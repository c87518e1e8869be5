using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Brindlefog.Bench;

/// <summary>
/// How long this thread has worked. Whatever else the machine does meanwhile hardly shows in it, nor does what the system did for the
/// thread: to fetch memory that nobody has used yet takes many times as long on a virtual machine as on a player's.
/// </summary>
static class ThreadClock
{
    const int ThisThreadOnLinux = 1;

    /// <summary>Where the system can't tell, it is the time that passes.</summary>
    public static TimeSpan Now => OperatingSystem.IsLinux() && Read(ThisThreadOnLinux, out var usage) == 0
        ? TimeSpan.FromSeconds(usage.Seconds) + TimeSpan.FromMicroseconds(usage.Microseconds)
        : Stopwatch.GetElapsedTime(0);

    [DllImport("libc", EntryPoint = "getrusage")]
    static extern int Read(int whose, out Usage usage);

    /// <summary>It begins with the thread's own time; the rest isn't needed.</summary>
    [StructLayout(LayoutKind.Sequential, Size = 18 * sizeof(long))]
    struct Usage
    {
        public nint Seconds;
        public nint Microseconds;
    }
}
