namespace Brindlefog.Program;

/// <summary>Opens the window as the player left it the last time.</summary>
sealed class WindowMemory(DataFolder folder)
{
    const string Mode = "WINDOW_MODE";
    const string Width = "WINDOW_WIDTH";
    const string Height = "WINDOW_HEIGHT";

    /// <summary>Nobody has played on this computer yet, not even a game that ended badly. Known after <see cref="Recall"/>.</summary>
    public bool IsFirst { get; private set; }

    public WindowOptions Recall()
    {
        var options = new WindowOptions("Brindlefog") { Icon = typeof(WindowMemory).Assembly.GetManifestResourceStream("icon.ico") };
        if (Open() is not { } preferences)
            return options;
        IsFirst = Initializer.FindLastLanguage(preferences) is null;
        var mode = (WindowMode)preferences.GetInt(Mode);
        var size = new SKSizeI(preferences.GetInt(Width), preferences.GetInt(Height));
        return options with { Mode = Enum.IsDefined(mode) ? mode : WindowMode.Windowed, Size = size.IsEmpty ? null : size };
    }

    public void Keep(IWindow window)
    {
        if (Open() is not { } preferences)
            return;
        preferences.SetInt(Mode, (int)window.Mode);
        // The size of a whole screen says nothing about the window that comes after it.
        if (window.Mode is WindowMode.Windowed or WindowMode.FullScreen)
        {
            preferences.SetInt(Width, window.Size.Width);
            preferences.SetInt(Height, window.Size.Height);
        }
        preferences.Save();
    }

    /// <returns>None while another program holds them: the window's place is not worth waiting for.</returns>
    Preferences? Open()
    {
        try
        {
            return new Preferences(folder);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The window's place can't be looked up: {exception.Message}");
            return null;
        }
    }
}
