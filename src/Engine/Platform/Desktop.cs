using System.ComponentModel;
using System.Diagnostics;
using SDL;

namespace Engine;

/// <summary>Uses other programs of the desktop.</summary>
public static class Desktop
{
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(5);

    /// <summary>Opens an address in the browser or the mail program.</summary>
    /// <returns>False if it is not an absolute http, https or mailto address, or if nothing can open it.</returns>
    public static async Task<bool> OpenAddress(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https" or "mailto"))
        {
            Log.Warning($"\"{address}\" can't be opened: only absolute http, https and mailto addresses can.");
            return false;
        }

        if (OperatingSystem.IsWindows())
            return Start(new(uri.AbsoluteUri) { UseShellExecute = true }, out _);
        if (!Start(new(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [uri.AbsoluteUri]), out var opener))
            return false;
        // Only the exit code tells whether there is a browser, but the opener may run for as long as the browser is open.
        await Task.WhenAny(opener!.WaitForExitAsync(), Task.Delay(timeout));
        return !opener.HasExited || opener.ExitCode == 0;
    }

    /// <summary>Shows a desktop notification. Where that isn't possible, the text goes to the log.</summary>
    public static void Notify(string title, string text)
    {
        if (!OperatingSystem.IsLinux() || !Start(new("notify-send", ["--", title, text]), out _))
            Log.Info($"{title}: {text}");
    }

    /// <summary>Shows an error without the game's window, and waits until the player closes it.</summary>
    public static unsafe void Alert(string title, string text)
    {
        Log.Error(text);
        SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
    }

    static bool Start(ProcessStartInfo startInfo, out Process? process)
    {
        process = null;
        try
        {
            process = Process.Start(startInfo);
            return true;
        }
        catch (Exception exception) when (exception is Win32Exception or InvalidOperationException)
        {
            Log.Info($"{startInfo.FileName} cannot be started: {exception.Message}");
            return false;
        }
    }
}
