namespace Engine;

/// <summary>
/// The native window, or its stand-in without a display. One main loop owns it and calls it from one thread:
/// <see cref="WaitForFrame"/>, update the scene, and, only when the picture has changed,
/// <see cref="BeginFrame"/>, paint, <see cref="EndFrame"/>.
/// </summary>
/// <remarks>
/// Every position and length is in pixels of the picture, from the lower left corner, y upwards. The canvas alone
/// keeps its own way, y downwards.
/// </remarks>
public interface IWindow : IClipboard, IDisposable
{
    /// <summary>The size of the picture to paint.</summary>
    SKSizeI Size { get; }

    /// <summary>The part of it that nothing lies over: no camera in the edge of the screen, no round corner.</summary>
    Area SafeArea { get; }

    /// <summary>How much larger than usual the desktop wants things to be drawn; 1 on an ordinary screen.</summary>
    float ContentScale { get; }

    string Title { get; set; }

    WindowMode Mode { get; }

    /// <summary>What <see cref="WindowMode.FullScreen"/> can be set to, largest first.</summary>
    IReadOnlyList<SKSizeI> Resolutions { get; }

    bool VerticalSync { get; set; }

    /// <summary>Frames a second that <see cref="WaitForFrame"/> aims at; 0 follows the display.</summary>
    double FrameRate { get; set; }

    PointerCursor Cursor { get; set; }

    bool IsMinimised { get; }

    bool HasFocus { get; }

    /// <summary>The graphics context that pictures kept on the GPU belong to; none when the processor paints.</summary>
    GRContext? Graphics { get; }

    /// <param name="mode">The new mode.</param>
    /// <param name="size">The window's size, or the resolution of the full screen; none keeps the last one.</param>
    void SetMode(WindowMode mode, SKSizeI? size = null);

    /// <summary>
    /// Asks for <see cref="TextTyped"/> and <see cref="TextComposed"/>. Call it again whenever the caret moves, so
    /// that the input method opens its list beside it.
    /// </summary>
    /// <param name="caret">The lower left corner of the caret.</param>
    /// <param name="caretSize">Width and height of the caret.</param>
    void StartTextInput(Vector2 caret, Vector2 caretSize);

    void StopTextInput();

    /// <summary>
    /// Sleeps until the next frame is due and returns everything that happened since the last call, in order. The
    /// list is reused by the next call.
    /// </summary>
    IReadOnlyList<InputEvent> WaitForFrame();

    /// <summary>The canvas for a whole new picture; what was painted before is gone.</summary>
    SKCanvas BeginFrame();

    /// <summary>Shows the picture. The canvas must not be used afterwards.</summary>
    void EndFrame();

    /// <summary>The picture shown last; the caller disposes it. None before the first one, and none where a graphics card paints.</summary>
    SKImage? Picture();
}
