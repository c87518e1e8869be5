namespace Brindlefog.Program;

/// <summary>Opens the window as the player left it the last time.</summary>
sealed class WindowMemory(DataFolder folder)
{
    const string Mode = "WINDOW_MODE";
    const string Width = "WINDOW_WIDTH";
    const string Height = "WINDOW_HEIGHT";

    public WindowOptions Recall()
    {
        var preferences = new Preferences(folder);
        var mode = (WindowMode)preferences.GetInt(Mode);
        var size = new SKSizeI(preferences.GetInt(Width), preferences.GetInt(Height));
        return new WindowOptions("Brindlefog", Enum.IsDefined(mode) ? mode : WindowMode.Windowed, size.IsEmpty ? null : size);
    }

    public void Keep(IWindow window)
    {
        var preferences = new Preferences(folder);
        preferences.SetInt(Mode, (int)window.Mode);
        // The size of a whole screen says nothing about the window that comes after it.
        if (window.Mode is WindowMode.Windowed or WindowMode.FullScreen)
        {
            preferences.SetInt(Width, window.Size.Width);
            preferences.SetInt(Height, window.Size.Height);
        }
        preferences.Save();
    }
}
