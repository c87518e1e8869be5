using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using Microsoft.Win32;

namespace Brindlefog.Program;

/// <summary>
/// Closes the game properly on Ctrl+C, and when the desktop shuts down or logs off. Windows ends the process as soon as the handler
/// returns, so the handler waits until everything is saved.
/// </summary>
sealed class ShutdownHandler : IDisposable
{
    /// <summary>Windows ends a process that doesn't answer within 5 seconds.</summary>
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(4.5);

    readonly ManualResetEventSlim isEverythingSaved = new();
    readonly PosixSignalRegistration[] signals;

    public ShutdownHandler()
    {
        PosixSignal[] handled = [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP];
        signals = [.. handled.Select(signal => PosixSignalRegistration.Create(signal, HandleSignal))];
        if (OperatingSystem.IsWindows())
            ListenToWindows();
    }

    /// <summary>Starts closing the game. Called on any thread. While it is null, a signal ends the process at once.</summary>
    public Action? Close { get; set; }

    /// <summary>Lets the waiting handlers return. Call it when everything is saved.</summary>
    public void Dispose()
    {
        isEverythingSaved.Set();
        foreach (var signal in signals)
            signal.Dispose();
    }

    /// <summary>Subscribes on another thread, because a handler on the window's thread would wait for itself.</summary>
    [SupportedOSPlatform("windows")]
    void ListenToWindows() => new Thread(() => SystemEvents.SessionEnding += (_, _) => HandleSignal()) { IsBackground = true }.Start();

    void HandleSignal(PosixSignalContext signal) => signal.Cancel = HandleSignal();

    bool HandleSignal()
    {
        if (Close is not { } close)
            return false;
        close();
        isEverythingSaved.Wait(timeout);
        return true;
    }
}
