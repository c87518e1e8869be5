namespace Brindlefog.Program;

/// <summary>Restores the window's mode and size and the volume of the effects from the last session.</summary>
sealed class WindowStateStore(DataFolder folder)
{
    const string Mode = "WINDOW_MODE";
    const string Width = "WINDOW_WIDTH";
    const string Height = "WINDOW_HEIGHT";
    const string Volume = "EFFECTS_DECIBELS";

    /// <summary>Whether no game has ever loaded on this computer. Set by <see cref="Load"/>.</summary>
    public bool IsFirstRun { get; private set; }

    /// <summary>In decibels, for sounds that are played before the player's settings are loaded. Set by <see cref="Load"/>.</summary>
    public float EffectsVolume { get; private set; }

    public WindowOptions Load()
    {
        var options = new WindowOptions("Brindlefog") { Icon = typeof(WindowStateStore).Assembly.GetManifestResourceStream("icon.ico") };
        if (Open() is not { } preferences)
            return options;
        // Each game that loads saves its language, but the window is only saved if the program doesn't crash.
        IsFirstRun = Initializer.FindLastLanguage(preferences) is null;
        EffectsVolume = preferences.GetFloat(Volume);
        var mode = (WindowMode)preferences.GetInt(Mode);
        var size = new SKSizeI(preferences.GetInt(Width), preferences.GetInt(Height));
        return options with { Mode = Enum.IsDefined(mode) ? mode : WindowMode.Windowed, Size = size.IsEmpty ? null : size };
    }

    public void Save(IWindow window, SoundGroup effects)
    {
        if (Open() is not { } preferences)
            return;
        preferences.SetFloat(Volume, effects.Decibels);
        preferences.SetInt(Mode, (int)window.Mode);
        // Borderless and maximized windows are as large as the desktop allows, which says nothing about the next window.
        if (window.Mode is WindowMode.Windowed or WindowMode.FullScreen)
        {
            preferences.SetInt(Width, window.Size.Width);
            preferences.SetInt(Height, window.Size.Height);
        }
        preferences.Save();
    }

    /// <returns>Null while another program locks the file, because the window's size isn't worth waiting for.</returns>
    Preferences? Open()
    {
        try
        {
            return new Preferences(folder);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The last mode and size of the window can't be read or saved: {exception.Message}");
            return null;
        }
    }
}
