using System.Diagnostics;

namespace Engine;

/// <summary>
/// A virus scanner or a backup may hold a file for a moment, and Windows then refuses it to everybody else. That is no damage: whoever
/// waits gets it.
/// </summary>
static class HeldFile
{
    const int AccessDenied = 5;
    const int SharingViolation = 32;
    const int LockedOnLinux = 11;
    const int LockedOnMac = 35;

    static readonly TimeSpan patience = TimeSpan.FromSeconds(2.5);
    static readonly TimeSpan pause = TimeSpan.FromMilliseconds(50);

    /// <summary>Whoever only reads disturbs nobody, and needn't be alone with the file.</summary>
    public static FileStream OpenToRead(string path) => Await(() => new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));

    /// <summary>Tries it until nobody else holds the file, or not much longer than a moment.</summary>
    public static T Await<T>(Func<T> work)
    {
        for (var start = Stopwatch.GetTimestamp(); ; Thread.Sleep(pause))
        {
            try
            {
                return work();
            }
            catch (Exception exception) when (IsReportedBy(exception) && Stopwatch.GetElapsedTime(start) < patience)
            {
            }
        }
    }

    public static bool IsReportedBy(Exception exception) => exception is IOException or UnauthorizedAccessException
        && (exception.HResult & 0xffff) is var code
        && (OperatingSystem.IsWindows() ? code is AccessDenied or SharingViolation : exception is IOException && code is LockedOnLinux or LockedOnMac);
}
