using System.Diagnostics;

namespace Engine;

/// <summary>
/// A stage without a window, stepped by hand, with a mouse and a keyboard made of calls. Each call lets the frames pass that
/// it needs, so what it causes has happened when it returns.
/// <code>
/// using var stage = new TestStage();
/// var button = stage.Show(new CloseButton());
/// stage.Click(button);
/// </code>
/// A failure that the game only writes into its log is thrown here: a broken handler can't pass unseen.
/// </summary>
public sealed class TestStage : IDisposable
{
    public const double FrameTime = 1 / 60d;

    /// <summary>For the work of other threads, in seconds. On a crowded machine it takes a lot of them.</summary>
    const int LongestWork = 120;

    readonly int thread = Environment.CurrentManagedThreadId;
    readonly List<Exception> failures = [];

    public TestStage(int width = 1920, int height = 1080)
    {
        Loop = new();
        Window = new(width, height);
        Stage = new(Window, Loop);
        Log.Written += Listen;
        Step();
    }

    public MainLoop Loop { get; }

    public HeadlessWindow Window { get; }

    public Stage Stage { get; }

    public Node Root => Stage.Root;

    /// <summary>Whether frames are painted. Without that a second costs next to nothing.</summary>
    public bool IsWatched { get => Stage.IsWatched; set => Stage.IsWatched = value; }

    /// <summary>For tests of failures: they are collected instead of thrown.</summary>
    public bool KeepsFailures { get; set; }

    public IReadOnlyList<Exception> Failures => failures;

    /// <summary>Puts a node on the canvas and lets its first frame pass.</summary>
    public T Show<T>(T node) where T : Node
    {
        Root.Add(node);
        Step();
        return node;
    }

    /// <summary>Lets frames pass.</summary>
    public void Step(int frames = 1, double seconds = FrameTime)
    {
        for (var i = 0; i < frames; i++)
        {
            Stage.RunFrame(Window.WaitForFrame(), seconds);
            ThrowFailures();
        }
    }

    /// <summary>Lets time pass, in frames of the usual length and a shorter last one.</summary>
    public void Wait(double seconds)
    {
        for (; seconds > FrameTime; seconds -= FrameTime)
            Step();
        if (seconds > 0)
            Step(1, seconds);
    }

    /// <summary>Lets frames pass until something holds.</summary>
    public void WaitUntil(Func<bool> condition, double atMost = 10)
    {
        for (var end = Loop.RealTime + atMost; !condition(); Step())
            if (Loop.RealTime > end)
                throw new TimeoutException($"It did not come true within {atMost} seconds.");
    }

    /// <summary>
    /// Lets frames pass until something holds that other threads or a server work on. It takes as long as it takes: the game's
    /// time goes no faster than theirs, or its own patience would be over before they had a chance.
    /// </summary>
    /// <param name="condition">Asked after every frame.</param>
    /// <param name="step">Moves on what isn't on the stage, by so many seconds.</param>
    public void WaitForOthers(Func<bool> condition, Action<double>? step = null)
    {
        var begin = Stopwatch.GetTimestamp();
        for (var last = begin; !condition();)
        {
            if (Stopwatch.GetElapsedTime(begin).TotalSeconds > LongestWork)
                throw new TimeoutException($"It did not come true within {LongestWork} seconds.");
            Thread.Sleep(1);
            var now = Stopwatch.GetTimestamp();
            var seconds = Math.Min(Stopwatch.GetElapsedTime(last, now).TotalSeconds, FrameTime);
            step?.Invoke(seconds);
            Step(1, seconds);
            last = now;
        }
    }

    /// <summary>Lets frames pass until a task is done, also one that other threads work on, and throws what it throws.</summary>
    public void Run(Task task)
    {
        WaitForOthers(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    public T Run<T>(Task<T> task)
    {
        Run((Task)task);
        return task.Result;
    }

    /// <summary>Lets the window report something.</summary>
    public void Happen(params ReadOnlySpan<InputEvent> events)
    {
        Window.Queue(events);
        Step();
    }

    /// <summary>Moves the pointer to a point of the canvas.</summary>
    public void MovePointer(Vector2 point) => Happen(new PointerMoved(ToWindow(point)));

    public void MovePointer(Node node) => MovePointer(node.CanvasCenter);

    public void Press(Vector2 point, int clicks = 1)
    {
        MovePointer(point);
        Happen(new PointerDown(ToWindow(point), PointerButton.Left, clicks));
    }

    public void Press(Node node) => Press(Reachable(node));

    /// <summary>Lets go of the button where the pointer is.</summary>
    public void Release() => Happen(new PointerUp(ToWindow(Stage.Pointer.Position), PointerButton.Left));

    public void Click(Vector2 point)
    {
        Press(point);
        Release();
    }

    /// <summary>Clicks in the middle of a node, as a player would; fails where something else lies over it.</summary>
    public void Click(Node node)
    {
        Press(node);
        Release();
    }

    /// <summary>Presses at the first point, moves through the others and stays there, still holding.</summary>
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

    /// <summary>Drags a node onto another one and lets it go there.</summary>
    public void Drag(Node node, Node target)
    {
        Drag(Reachable(node), target.CanvasCenter);
        Release();
    }

    public void TurnWheel(Node node, float steps) => Happen(new PointerWheel(ToWindow(Reachable(node)), new(0, steps)));

    public void Type(string text) => Happen(new TextTyped(text));

    /// <summary>Presses a key and lets it go.</summary>
    public void PressKey(Key key, KeyModifiers modifiers = KeyModifiers.None)
    {
        Happen(new KeyDown(key, modifiers));
        Happen(new KeyUp(key, modifiers));
    }

    /// <summary>What the window shows, drawn now; the caller disposes it.</summary>
    public SKImage Picture()
    {
        Stage.Invalidate();
        Step(1, 0);
        return Window.Picture()!;
    }

    /// <summary>The colour of the picture at a point of the canvas.</summary>
    public SKColor ColorAt(Vector2 point)
    {
        using var picture = Picture();
        using var pixels = picture.PeekPixels();
        var at = ToWindow(point);
        return pixels.GetPixelColor((int)at.X, Window.Size.Height - 1 - (int)at.Y);
    }

    /// <summary>Saves what the window shows, to look at it.</summary>
    public void SavePicture(string path)
    {
        using var picture = Picture();
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        using var file = File.Create(path);
        data.SaveTo(file);
    }

    public void Dispose()
    {
        Stage.Dispose();
        Log.Written -= Listen;
        Window.Dispose();
        Loop.Dispose();
        ThrowFailures();
    }

    Vector2 Reachable(Node node)
    {
        var point = node.CanvasCenter;
        if (Stage.Pointer.Reaches(node))
            return point;
        throw new InvalidOperationException(
            $"The pointer can't reach {node.Name} at {point}: {Stage.Pointer.FindUnder(point)?.Name ?? "nothing"} is there.");
    }

    Vector2 ToWindow(Vector2 point) => Stage.ToWindow(point);

    void Listen(LogLine line)
    {
        // Other tests run side by side, each on a thread of its own.
        if (line.Thrown is { } thrown && Environment.CurrentManagedThreadId == thread)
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
