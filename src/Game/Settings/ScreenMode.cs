namespace Brindlefog;

/// <summary>The numbers stand in saves and in the configuration.</summary>
public enum ScreenMode
{
    ExclusiveFullScreen = 0,
    FullScreenWindow = 1,
    MaximizedWindow = 2,
    Windowed = 3,
}
