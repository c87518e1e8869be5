using System.Diagnostics;

namespace Engine;

/// <summary>
/// Connects a window, the main loop and a tree of nodes. The order of a frame: window and input events, awaits and animations,
/// updates of active nodes (parents first), late updates, end-of-frame waits, drawing if something has changed.
/// </summary>
public sealed class Stage : IDisposable
{
    /// <summary>Always the height of the canvas. Its width follows the window, within the two limits below.</summary>
    public const float Height = 1080;
    public const float MinWidth = 1440;
    public const float MaxWidth = 2520;

    /// <summary>Seconds without input.</summary>
    const double IdleAfter = 3;

    static long stageCount;

    /// <summary>Added to frame numbers, so that no two stages share one.</summary>
    readonly long frameOffset = Interlocked.Increment(ref stageCount) << 40;

    readonly List<Node> destroyed = [];
    readonly DrawContext drawContext = new();

    /// <summary>Transforms positions in the window, y upwards, unlike the pixels of <see cref="canvasToPixels"/>.</summary>
    Matrix3x2 windowToCanvas;

    /// <summary>Transforms canvas space to the pixels of a Skia canvas, y downwards.</summary>
    Matrix3x2 canvasToPixels;

    bool needsRedraw = true;
    DateTime minimisedAt;
    double lastInputTime;

    public Stage(IWindow window, MainLoop loop)
    {
        Window = window;
        Loop = loop;
        loop.Stage = this;
        Pointer = new(this);
        Keyboard = new(this);
        Root = new() { Name = "Root", PinnedTo = Anchors.BottomLeft, Pivot = Vector2.Zero };
        UpdateCanvasSize();
        Root.AttachToStage(this);
        Root.RefreshActive();
    }

    /// <summary>The stage of this thread.</summary>
    public static Stage Current => MainLoop.Current.Stage ?? throw new InvalidOperationException("There is no stage on this thread.");

    /// <summary>Raised for every window and input event, before the stage handles it.</summary>
    public event Action<InputEvent>? InputReceived;

    /// <summary>The window was resized, so the canvas may have another width.</summary>
    public event Action? Resized;

    /// <summary>The window was minimised. <see cref="MainLoop.Resumed"/> follows when it is restored.</summary>
    public event Action? Minimised;

    /// <summary>The player wants to close the window. Without a subscriber the program quits.</summary>
    public event Action? Closing;

    public IWindow Window { get; }

    public MainLoop Loop { get; }

    public Pointer Pointer { get; }

    public Keyboard Keyboard { get; }

    /// <summary>The canvas: the root of everything on the screen.</summary>
    public Node Root { get; }

    /// <summary>The whole window in canvas units. Larger than the canvas if the window is very wide or very high.</summary>
    public Rect WindowArea { get; private set; }

    /// <summary>The part of the window that no camera notch or rounded corner covers, in canvas units.</summary>
    public Rect SafeArea { get; private set; }

    public bool IsRunning { get; private set; } = true;

    /// <summary>Whether the window is minimised. Time stands still meanwhile.</summary>
    public bool IsMinimised { get; private set; }

    /// <summary>Whether there was no input for some seconds, and only endless animations are running.</summary>
    public bool IsIdle => Loop.RealTime - lastInputTime > IdleAfter && !Loop.HasFiniteAnimations;

    /// <summary>Runs frames until <see cref="Quit"/> is called.</summary>
    public void Run()
    {
        var previous = Stopwatch.GetTimestamp();
        var previousDate = DateTime.UtcNow;
        while (IsRunning)
        {
            var events = Window.WaitForFrame();
            var now = Stopwatch.GetTimestamp();
            var date = DateTime.UtcNow;
            // On some systems the stopwatch stops while the computer sleeps. The date shows such gaps, and a clock that was set.
            var seconds = Stopwatch.GetElapsedTime(previous, now).TotalSeconds;
            var secondsByDate = (date - previousDate).TotalSeconds;
            var isGap = Math.Abs(secondsByDate) > MainLoop.GapThreshold;
            RunFrame(events, isGap ? secondsByDate : seconds, wasAwake: Math.Abs(secondsByDate - seconds) < 1);
            (previous, previousDate) = (now, date);
        }
    }

    public void Quit() => IsRunning = false;

    /// <summary>Acts like the window's close button.</summary>
    public void Close()
    {
        if (Closing is { } handlers)
            handlers();
        else
            Quit();
    }

    /// <summary>Runs a single frame. Tests call it directly.</summary>
    /// <inheritdoc cref="MainLoop.Advance"/>
    public void RunFrame(IReadOnlyList<InputEvent> events, double seconds, bool wasAwake = false)
    {
        if (events.Count > 0)
            lastInputTime = Loop.RealTime;
        Keyboard.BeginFrame();
        Pointer.BeginFrame();
        for (var i = 0; i < events.Count; i++)
            HandleSafely(events[i]);
        if (IsMinimised)
        {
            Loop.RunPosted();
            FinishDestructions();
            return;
        }
        Pointer.Refresh();
        Loop.Advance(seconds, wasAwake);
        Root.UpdateTree(Loop.Frame);
        Root.LateUpdateTree(Loop.Frame);
        Loop.FinishFrame();
        FinishDestructions();
        if (needsRedraw && DrawsFrames && !Window.IsMinimised)
            Draw();
    }

    /// <summary>Whether frames are drawn. Everything else runs in any case.</summary>
    internal bool DrawsFrames { get; set; } = true;

    public void Invalidate() => needsRedraw = true;

    /// <summary>Converts a canvas point to window pixels, from the lower left corner.</summary>
    public Vector2 ToWindow(Vector2 point) =>
        Matrix3x2.Invert(windowToCanvas, out var canvasToWindow) ? Vector2.Transform(point, canvasToWindow) : default;

    /// <summary>Takes a screenshot, which the caller disposes. Null while nothing is drawn.</summary>
    public SKImage? TakeScreenshot()
    {
        if (!DrawsFrames || Window.IsMinimised)
            return null;
        if (Window.Graphics is not { } graphics)
            return Window.Snapshot();
        // A graphics card doesn't keep the last frame, so paint it again.
        using var surface = SKSurface.Create(graphics, budgeted: true, new SKImageInfo(Window.Size.Width, Window.Size.Height));
        if (surface is null)
            return null;
        Paint(surface.Canvas);
        return surface.Snapshot();
    }

    /// <summary>Draws a node and its descendants at their own size, whatever the scale. The caller disposes the image.</summary>
    public SKImage RenderToImage(Node node, float pixelsPerUnit = 1)
    {
        var size = node.Size * pixelsPerUnit;
        using var surface = SKSurface.Create(
            new SKImageInfo(Math.Max(1, (int)MathF.Ceiling(size.X)), Math.Max(1, (int)MathF.Ceiling(size.Y))));
        surface.Canvas.Clear(SKColors.Transparent);
        Matrix3x2.Invert(node.BoxToCanvas, out var toPixels);
        drawContext.Draw(node, surface.Canvas, toPixels * Matrix3x2.CreateScale(pixelsPerUnit));
        return surface.Snapshot();
    }

    public void Dispose()
    {
        Root.Destroy();
        FinishDestructions();
    }

    internal void QueueDestruction(Node node) => destroyed.Add(node);

    void HandleSafely(InputEvent inputEvent)
    {
        try
        {
            InputReceived?.Invoke(inputEvent);
            Handle(inputEvent);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Input");
        }
    }

    void Handle(InputEvent inputEvent)
    {
        switch (inputEvent)
        {
            case PointerMoved moved:
                Pointer.Move(ToCanvas(moved.Position));
                break;
            case PointerDown { Button: PointerButton.Left } down:
                Pointer.Press(ToCanvas(down.Position), down.Clicks);
                break;
            case PointerUp { Button: PointerButton.Left } up:
                Pointer.Release(ToCanvas(up.Position));
                break;
            case PointerUp { Button: PointerButton.Back }:
                Keyboard.HandleBackButton();
                break;
            case PointerWheel wheel:
                Pointer.TurnWheel(ToCanvas(wheel.Position), wheel.Delta);
                break;
            case PointerExited:
                Pointer.ExitWindow();
                break;
            case PointerCanceled:
                Pointer.Cancel();
                break;
            case KeyDown key:
                Keyboard.Handle(key);
                break;
            case KeyUp key:
                Keyboard.Handle(key);
                break;
            case TextTyped typed:
                Keyboard.Type(typed.Text);
                break;
            case TextComposed composed:
                Keyboard.Compose(composed);
                break;
            case FocusLost:
                Keyboard.ReleaseAll();
                break;
            case WindowResized:
                UpdateCanvasSize();
                Resized?.Invoke();
                Invalidate();
                break;
            case WindowExposed:
                Invalidate();
                break;
            case WindowMinimised when !IsMinimised:
                Pointer.Cancel();
                IsMinimised = true;
                minimisedAt = DateTime.UtcNow;
                Minimised?.Invoke();
                break;
            case WindowRestored when IsMinimised:
                IsMinimised = false;
                Invalidate();
                Loop.RaiseResumed((DateTime.UtcNow - minimisedAt).TotalSeconds);
                break;
            case CloseRequested:
                Close();
                break;
        }
    }

    Vector2 ToCanvas(Vector2 position) => Vector2.Transform(position, windowToCanvas);

    void UpdateCanvasSize()
    {
        var window = Window.Size;
        if (window.Width <= 0 || window.Height <= 0)
            return;
        var width = Math.Clamp(Height * window.Width / window.Height, MinWidth, MaxWidth);
        var scale = Math.Min(window.Width / width, window.Height / Height);
        var left = (window.Width - width * scale) / 2;
        var bottom = (window.Height - Height * scale) / 2;

        canvasToPixels = new(scale, 0, 0, -scale, left, window.Height - bottom);
        windowToCanvas = new(1 / scale, 0, 0, 1 / scale, -left / scale, -bottom / scale);
        WindowArea = new(new(-left / scale, -bottom / scale), new(width + left / scale, Height + bottom / scale));
        SafeArea = new(ToCanvas(Window.SafeArea.Min), ToCanvas(Window.SafeArea.Max));
        Root.Size = new(width, Height);
    }

    void Draw()
    {
        needsRedraw = false;
        Paint(Window.BeginFrame());
        Window.EndFrame();
    }

    void Paint(SKCanvas canvas)
    {
        drawContext.Time = Loop.Time;
        canvas.Clear(SKColors.Black);
        CurrentFrame.Begin(frameOffset + Loop.Frame, onGraphicsCard: Window.Graphics is not null);
        drawContext.Draw(Root, canvas, canvasToPixels);
        needsRedraw |= CurrentFrame.End();
    }

    void FinishDestructions()
    {
        for (var i = 0; i < destroyed.Count; i++)
            destroyed[i].FinishDestruction();
        destroyed.Clear();
    }
}
