namespace Engine;

/// <param name="Size">In pixels; in full screen the resolution. Null picks a size that suits the screen.</param>
/// <param name="UseOpenGl">
/// True uses OpenGL even if it is rendered in software, false never uses it. Null picks what is faster.
/// </param>
public sealed record WindowOptions(
    string Title,
    WindowMode Mode = WindowMode.Windowed,
    SKSizeI? Size = null,
    bool? UseOpenGl = null)
{
    /// <summary>The icon of the window. Windows uses that of the program instead.</summary>
    public Stream? Icon { get; init; }
}
