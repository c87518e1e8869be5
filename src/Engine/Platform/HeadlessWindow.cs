namespace Engine;

/// <summary>A window without a display that is controlled by code: queue events, run frames, look at the picture.</summary>
public sealed class HeadlessWindow : IWindow
{
    List<InputEvent> queued = [];
    List<InputEvent> reported = [];
    SKSurface? surface;

    public HeadlessWindow(int width = 1920, int height = 1080) => Size = new(width, height);

    public SKSizeI Size { get; private set; }

    /// <summary>By default the whole picture. Set it before <see cref="Resize"/>, which reports the change.</summary>
    public Rect SafeArea { get => field == default ? new(default, new(Size.Width, Size.Height)) : field; set; }

    public float ContentScale { get; private set; } = 1;

    public string Title { get; set; } = "";

    public WindowMode Mode { get; private set; }

    public IReadOnlyList<SKSizeI> Resolutions { get; init; } = [new(3840, 2160), new(1920, 1080), new(1280, 720)];

    public bool VerticalSync { get; set; } = true;

    public double FrameRate { get; set; }

    public string ClipboardText { get; set; } = "";

    public PointerCursor Cursor { get; set; }

    public bool IsMinimised { get; private set; }

    public bool HasFocus { get; private set; } = true;

    public GRContext? Graphics => null;

    /// <summary>Frames shown so far. A screen on which nothing moves must not add any.</summary>
    public int ShownFrames { get; private set; }

    /// <summary>The caret passed to <see cref="StartTextInput"/>, or null while no text is expected.</summary>
    public (Vector2 Position, Vector2 Size)? TextInput { get; private set; }

    /// <summary>The next <see cref="WaitForFrame"/> returns these events.</summary>
    public void Queue(params ReadOnlySpan<InputEvent> events)
    {
        foreach (var inputEvent in events)
        {
            HasFocus = inputEvent is FocusGained || (HasFocus && inputEvent is not FocusLost);
            IsMinimised = inputEvent is WindowMinimised || (IsMinimised && inputEvent is not WindowRestored);
            queued.Add(inputEvent);
        }
    }

    public void Resize(int width, int height, float contentScale = 1)
    {
        Size = new(width, height);
        ContentScale = contentScale;
        Queue(new WindowResized());
    }

    public void SetMode(WindowMode mode, SKSizeI? size = null)
    {
        Mode = mode;
        if (size is { } newSize && newSize != Size)
            Resize(newSize.Width, newSize.Height, ContentScale);
    }

    public void StartTextInput(Vector2 caret, Vector2 caretSize) => TextInput = (caret, caretSize);

    public void StopTextInput() => TextInput = null;

    public IReadOnlyList<InputEvent> WaitForFrame()
    {
        (queued, reported) = (reported, queued);
        queued.Clear();
        return reported;
    }

    public SKCanvas BeginFrame()
    {
        if (surface is null || surface.Canvas.DeviceClipBounds.Size != Size)
        {
            surface?.Dispose();
            surface = SKSurface.Create(new SKImageInfo(Size.Width, Size.Height));
        }

        return surface.Canvas;
    }

    public void EndFrame() => ShownFrames++;

    public SKImage? Snapshot() => surface?.Snapshot();

    public void Dispose() => surface?.Dispose();
}
