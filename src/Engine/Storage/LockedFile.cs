using System.Diagnostics;

namespace Engine;

/// <summary>
/// Waits for files that a virus scanner or a backup has locked for a moment. Windows refuses to open them meanwhile, but they aren't
/// damaged.
/// </summary>
static class LockedFile
{
    const int AccessDenied = 5;
    const int SharingViolation = 32;

    /// <summary>On Linux and macOS it isn't the system but .NET that refuses to open a locked file.</summary>
    const int LockedOnLinux = 11, LockedOnMac = 35;

    static readonly TimeSpan timeout = TimeSpan.FromSeconds(2.5);
    static readonly TimeSpan retryInterval = TimeSpan.FromMilliseconds(50);

    /// <summary>Reading doesn't need exclusive access.</summary>
    public static FileStream OpenToRead(string path) =>
        RetryWhileLocked(() => new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));

    /// <summary>Repeats the work while another process has locked the file, but gives up after some seconds.</summary>
    public static T RetryWhileLocked<T>(Func<T> work)
    {
        for (var start = Stopwatch.GetTimestamp(); ; Thread.Sleep(retryInterval))
        {
            try
            {
                return work();
            }
            catch (Exception exception) when (IsLockError(exception) && Stopwatch.GetElapsedTime(start) < timeout)
            {
            }
        }
    }

    public static bool IsLockError(Exception exception) => exception is IOException or UnauthorizedAccessException
        && (exception.HResult & 0xffff) is var code
        && (OperatingSystem.IsWindows() ? code is AccessDenied or SharingViolation : exception is IOException && code is LockedOnLinux or LockedOnMac);
}
