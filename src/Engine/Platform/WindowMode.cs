namespace Engine;

public enum WindowMode
{
    Windowed,

    /// <summary>A window without a frame that covers the screen, at the resolution of the desktop.</summary>
    Borderless,

    /// <summary>The screen is switched to the chosen resolution.</summary>
    FullScreen,

    Maximized,
}
