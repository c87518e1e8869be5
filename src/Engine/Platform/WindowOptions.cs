namespace Engine;

/// <param name="Title">What the desktop shows as the name of the window.</param>
/// <param name="Mode">How the window opens.</param>
/// <param name="Size">Its size in pixels, or the resolution of the full screen; none takes one that suits the screen.</param>
/// <param name="UseGraphicsProcessor">
/// True takes OpenGL also where the processor only plays the graphics card, false never; none takes what is faster.
/// </param>
public sealed record WindowOptions(
    string Title,
    WindowMode Mode = WindowMode.Windowed,
    SKSizeI? Size = null,
    bool? UseGraphicsProcessor = null)
{
    /// <summary>The picture that the desktop shows for the window. On Windows it is that of the program.</summary>
    public Stream? Icon { get; init; }
}
