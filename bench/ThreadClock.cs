using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Brindlefog.Bench;

/// <summary>How long this thread has worked. Whatever else the machine does meanwhile hardly shows in it.</summary>
static class ThreadClock
{
    const int ThisThreadOnLinux = 3;

    /// <summary>Where the system can't tell, it is the time that passes.</summary>
    public static TimeSpan Now => OperatingSystem.IsLinux() && Read(ThisThreadOnLinux, out var time) == 0
        ? TimeSpan.FromSeconds(time.Seconds) + TimeSpan.FromMicroseconds(time.Nanoseconds / 1000d)
        : Stopwatch.GetElapsedTime(0);

    [DllImport("libc", EntryPoint = "clock_gettime")]
    static extern int Read(int clock, out Moment time);

    struct Moment
    {
        public nint Seconds;
        public nint Nanoseconds;
    }
}
