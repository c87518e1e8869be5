namespace Engine;

public enum WindowMode
{
    Windowed,

    /// <summary>A window without a frame over the whole screen, in the resolution of the desktop.</summary>
    Borderless,

    /// <summary>The screen is switched to the chosen resolution.</summary>
    FullScreen,

    /// <summary>As large as the desktop lets a window with a frame be.</summary>
    Maximized,
}
