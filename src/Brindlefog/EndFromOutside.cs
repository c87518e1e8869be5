using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using Microsoft.Win32;

namespace Brindlefog.Program;

/// <summary>
/// A desktop that shuts down or logs off, or Ctrl+C, is no reason to lose a game. Windows ends a program as soon as it has answered,
/// so the answer takes as long as the saving does.
/// </summary>
sealed class EndFromOutside : IDisposable
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(4.5);

    readonly ManualResetEventSlim isOver = new();
    readonly PosixSignalRegistration[] signals;

    public EndFromOutside()
    {
        signals = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP }.Select(signal => PosixSignalRegistration.Create(signal, Answer))];
        if (OperatingSystem.IsWindows())
            ListenToWindows();
    }

    /// <summary>Begins to end the game, from any thread. Without it the program just ends.</summary>
    public Action? Close { get; set; }

    /// <summary>Everything is saved.</summary>
    public void Dispose()
    {
        isOver.Set();
        foreach (var signal in signals)
            signal.Dispose();
    }

    /// <summary>The thread of the window would have to wait for itself.</summary>
    [SupportedOSPlatform("windows")]
    void ListenToWindows() => new Thread(() => SystemEvents.SessionEnding += (_, _) => Answer()) { IsBackground = true }.Start();

    void Answer(PosixSignalContext signal) => signal.Cancel = Answer();

    bool Answer()
    {
        if (Close is not { } close)
            return false;
        close();
        isOver.Wait(patience);
        return true;
    }
}
