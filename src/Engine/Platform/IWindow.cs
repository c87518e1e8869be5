namespace Engine;

/// <summary>
/// The native window, or a substitute without a display. One main loop owns it and calls it on one thread: <see cref="WaitForFrame"/>,
/// update the scene, and, only if the picture has changed, <see cref="BeginFrame"/>, paint, <see cref="EndFrame"/>.
/// </summary>
/// <remarks>
/// Positions and lengths are in pixels, from the lower left corner, y upwards. Only on the canvas does y grow downwards.
/// </remarks>
public interface IWindow : IClipboard, IDisposable
{
    SKSizeI Size { get; }

    /// <summary>The part of the picture that no camera notch or rounded corner covers.</summary>
    Rect SafeArea { get; }

    /// <summary>The scale that the desktop requests; 1 on an ordinary screen.</summary>
    float ContentScale { get; }

    string Title { get; set; }

    WindowMode Mode { get; }

    /// <summary>The resolutions for <see cref="WindowMode.FullScreen"/>, largest first.</summary>
    IReadOnlyList<SKSizeI> Resolutions { get; }

    bool VerticalSync { get; set; }

    /// <summary>Frames per second that <see cref="WaitForFrame"/> aims at; 0 follows the display.</summary>
    double FrameRate { get; set; }

    PointerCursor Cursor { get; set; }

    bool IsMinimised { get; }

    bool HasFocus { get; }

    /// <summary>The context of images that are stored on the GPU. Null when the CPU paints.</summary>
    GRContext? Graphics { get; }

    /// <param name="size">The size of the window, or the resolution in full screen. Null keeps the current one.</param>
    void SetMode(WindowMode mode, SKSizeI? size = null);

    /// <summary>
    /// Starts to report <see cref="TextTyped"/> and <see cref="TextComposed"/>. Call it again whenever the caret moves, so that the input
    /// method opens its list beside it.
    /// </summary>
    /// <param name="caret">The lower left corner of the caret.</param>
    void StartTextInput(Vector2 caret, Vector2 caretSize);

    void StopTextInput();

    /// <summary>
    /// Sleeps until the next frame is due and returns all events since the last call, in order. The next call reuses the list.
    /// </summary>
    IReadOnlyList<InputEvent> WaitForFrame();

    /// <summary>Returns the canvas for a new picture. The content of the previous one is lost.</summary>
    SKCanvas BeginFrame();

    /// <summary>Shows the picture. The canvas must not be used afterwards.</summary>
    void EndFrame();

    /// <summary>
    /// A copy of the last picture, which the caller disposes. Null before the first one, and always with a graphics card.
    /// </summary>
    SKImage? Snapshot();
}
