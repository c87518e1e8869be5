using System.Diagnostics;

namespace Engine;

/// <summary>
/// A stage without a window, with a simulated mouse and keyboard. Each call runs the frames that it needs, so its effects are
/// there when it returns.
/// <code>
/// using var stage = new TestStage();
/// var button = stage.Show(new CloseButton());
/// stage.Click(button);
/// </code>
/// Exceptions that the game only logs are thrown here, so that no test misses them.
/// </summary>
public sealed class TestStage : IDisposable
{
    public const double FrameTime = 1 / 60d;

    /// <summary>Seconds to wait for other threads, enough for a very busy machine.</summary>
    const int MaxRealSeconds = 120;

    readonly int threadId = Environment.CurrentManagedThreadId;
    readonly List<Exception> failures = [];

    public TestStage(int width = 1920, int height = 1080)
    {
        Loop = new();
        Window = new(width, height);
        Stage = new(Window, Loop);
        Log.Written += CollectFailure;
        Step();
    }

    public MainLoop Loop { get; }

    public HeadlessWindow Window { get; }

    public Stage Stage { get; }

    public Node Root => Stage.Root;

    /// <summary>Whether frames are drawn. Without that, a simulated second takes next to no time.</summary>
    public bool DrawsFrames { get => Stage.DrawsFrames; set => Stage.DrawsFrames = value; }

    /// <summary>Whether exceptions are only collected in <see cref="Failures"/>, not thrown.</summary>
    public bool KeepsFailures { get; set; }

    public IReadOnlyList<Exception> Failures => failures;

    /// <summary>Adds a node to the canvas and runs its first frame.</summary>
    public T Show<T>(T node) where T : Node
    {
        Root.Add(node);
        Step();
        return node;
    }

    public void Step(int frames = 1, double seconds = FrameTime)
    {
        for (var i = 0; i < frames; i++)
        {
            Stage.RunFrame(Window.WaitForFrame(), seconds);
            ThrowFailures();
        }
    }

    /// <summary>Runs frames for this many seconds. The last one may be shorter.</summary>
    public void Wait(double seconds)
    {
        for (; seconds > FrameTime; seconds -= FrameTime)
            Step();
        if (seconds > 0)
            Step(1, seconds);
    }

    /// <summary>Runs frames until the condition is true, or throws after this many simulated seconds.</summary>
    public void WaitUntil(Func<bool> condition, double atMost = 10)
    {
        for (var end = Loop.RealTime + atMost; !condition(); Step())
            if (Loop.RealTime > end)
                throw new TimeoutException($"The condition wasn't met within {atMost} seconds.");
    }

    /// <summary>
    /// Runs frames until something is true that depends on other threads or a server. Game time doesn't run faster than real time
    /// here, otherwise the game's timeouts would expire before they can answer.
    /// </summary>
    /// <param name="condition">Checked after every frame.</param>
    /// <param name="step">Updates what isn't on the stage, by this many seconds.</param>
    public void WaitInRealTime(Func<bool> condition, Action<double>? step = null)
    {
        var begin = Stopwatch.GetTimestamp();
        for (var previous = begin; !condition();)
        {
            if (Stopwatch.GetElapsedTime(begin).TotalSeconds > MaxRealSeconds)
                throw new TimeoutException($"The condition wasn't met within {MaxRealSeconds} seconds.");
            Thread.Sleep(1);
            var now = Stopwatch.GetTimestamp();
            var seconds = Math.Min(Stopwatch.GetElapsedTime(previous, now).TotalSeconds, FrameTime);
            step?.Invoke(seconds);
            Step(1, seconds);
            previous = now;
        }
    }

    /// <summary>Runs frames until a task has completed, and rethrows its exception.</summary>
    public void Run(Task task)
    {
        WaitInRealTime(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    public T Run<T>(Task<T> task)
    {
        Run((Task)task);
        return task.Result;
    }

    /// <summary>Sends window or input events.</summary>
    public void SendInput(params ReadOnlySpan<InputEvent> events)
    {
        Window.Queue(events);
        Step();
    }

    public void MovePointer(Vector2 point) => SendInput(new PointerMoved(ToWindow(point)));

    public void MovePointer(Node node) => MovePointer(node.CanvasCenter);

    public void Press(Vector2 point, int clicks = 1)
    {
        MovePointer(point);
        SendInput(new PointerDown(ToWindow(point), PointerButton.Left, clicks));
    }

    public void Press(Node node) => Press(GetReachableCenter(node));

    /// <summary>Releases the button where the pointer is.</summary>
    public void Release() => SendInput(new PointerUp(ToWindow(Stage.Pointer.Position), PointerButton.Left));

    public void Click(Vector2 point)
    {
        Press(point);
        Release();
    }

    /// <summary>Clicks the centre of a node. Throws if something covers it.</summary>
    public void Click(Node node)
    {
        Press(node);
        Release();
    }

    /// <summary>Presses at the first point, moves through the others and keeps holding the button.</summary>
    public void Drag(Vector2 from, params ReadOnlySpan<Vector2> through)
    {
        Press(from);
        foreach (var next in through)
        {
            var start = Stage.Pointer.Position;
            for (var i = 1; i <= 4; i++)
                MovePointer(Vector2.Lerp(start, next, i / 4f));
        }
    }

    /// <summary>Drags a node onto another one and drops it there.</summary>
    public void Drag(Node node, Node target)
    {
        Drag(GetReachableCenter(node), target.CanvasCenter);
        Release();
    }

    public void TurnWheel(Node node, float steps) => SendInput(new PointerWheel(ToWindow(GetReachableCenter(node)), new(0, steps)));

    public void Type(string text) => SendInput(new TextTyped(text));

    public void PressKey(Key key, KeyModifiers modifiers = KeyModifiers.None)
    {
        SendInput(new KeyDown(key, modifiers));
        SendInput(new KeyUp(key, modifiers));
    }

    /// <summary>Draws what the window shows. The caller disposes the image.</summary>
    public SKImage TakeScreenshot()
    {
        Stage.Invalidate();
        Step(seconds: 0);
        return Window.Snapshot()!;
    }

    /// <summary>The colour that is drawn at a canvas point.</summary>
    public SKColor ColorAt(Vector2 point)
    {
        using var picture = TakeScreenshot();
        using var pixels = picture.PeekPixels();
        var pixel = ToWindow(point);
        return pixels.GetPixelColor((int)pixel.X, Window.Size.Height - 1 - (int)pixel.Y);
    }

    /// <summary>Saves what the window shows as a PNG file.</summary>
    public void SaveScreenshot(string path)
    {
        using var picture = TakeScreenshot();
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        using var file = File.Create(path);
        data.SaveTo(file);
    }

    public void Dispose()
    {
        Stage.Dispose();
        Log.Written -= CollectFailure;
        Window.Dispose();
        Loop.Dispose();
        ThrowFailures();
    }

    Vector2 GetReachableCenter(Node node)
    {
        var point = node.CanvasCenter;
        if (Stage.Pointer.Reaches(node))
            return point;
        throw new InvalidOperationException(
            $"The pointer can't reach {node.Name} at {point}: {Stage.Pointer.HitTest(point)?.Name ?? "nothing"} is there.");
    }

    Vector2 ToWindow(Vector2 point) => Stage.ToWindow(point);

    void CollectFailure(LogLine line)
    {
        // Other tests run in parallel, each on its own thread.
        if (line.Thrown is { } thrown && Environment.CurrentManagedThreadId == threadId)
            failures.Add(thrown);
    }

    void ThrowFailures()
    {
        if (KeepsFailures || failures.Count == 0)
            return;
        var thrown = failures.ToArray();
        failures.Clear();
        throw new AggregateException(thrown);
    }
}
