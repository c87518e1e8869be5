using System.Collections.Concurrent;
using System.Diagnostics;

namespace Engine;

/// <summary>
/// The clock and the waits of one running program. It belongs to the thread that made it: everything awaited there goes on
/// there, inside <see cref="Advance"/>. Tests make one and step it by hand.
/// </summary>
public sealed class MainLoop : SynchronizationContext, IDisposable
{
    /// <summary>The longest time that one frame reports. A longer gap is told as "was away".</summary>
    public const double LongestFrame = 0.1;

    /// <summary>A gap longer than this means that the player was away.</summary>
    public const double AwayAfter = 5;

    readonly SynchronizationContext? before = SynchronizationContext.Current;
    readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> posted = new();
    readonly int thread = Environment.CurrentManagedThreadId;
    readonly List<IFrameStep> steps = [];
    readonly List<IFrameStep> endOfFrame = [];
    long frameStart = Stopwatch.GetTimestamp();

    public MainLoop() => SetSynchronizationContext(this);

    /// <summary>The loop of this thread.</summary>
    public static new MainLoop Current =>
        SynchronizationContext.Current as MainLoop ?? throw new InvalidOperationException("There is no main loop on this thread.");

    /// <summary>
    /// Raised once with the seconds of a long gap: a minimised window, a sleeping laptop, a clock that was set; below 0 when it
    /// was set back.
    /// </summary>
    public event Action<double>? WasAway;

    /// <summary>Raised in its place when the machine was awake all the time, and the program couldn't go on.</summary>
    public event Action<double>? WasHeldUp;

    /// <summary>Game time in seconds. Stands still while <see cref="TimeScale"/> is 0.</summary>
    public double Time { get; private set; }

    /// <summary>Real time in seconds since the start.</summary>
    public double RealTime { get; private set; }

    /// <summary>Game seconds of this frame.</summary>
    public float DeltaTime { get; private set; }

    /// <summary>
    /// Game seconds since the last frame, however slow it was: for what a computer that is too busy must not take from a player. 0 after
    /// a gap that was told as one.
    /// </summary>
    public double PassedTime { get; private set; }

    /// <summary>Real seconds of this frame.</summary>
    public float RealDeltaTime { get; private set; }

    public double TimeScale { get; set; } = 1;

    public long Frame { get; private set; }

    /// <summary>How long this frame has been at work.</summary>
    public TimeSpan TimeInFrame => Stopwatch.GetElapsedTime(frameStart);

    /// <summary>The end of every wait that begins now and names none of its own.</summary>
    public CancellationToken Lifetime { get; set; }

    /// <summary>The next frame, before the updates.</summary>
    public Task NextFrame(CancellationToken cancellation = default)
    {
        var frame = Frame;
        return Until(() => Frame > frame, cancellation);
    }

    /// <summary>So many seconds of game time.</summary>
    public Task Delay(double seconds, CancellationToken cancellation = default)
    {
        var end = Time + seconds;
        return Until(() => Time >= end, cancellation);
    }

    /// <summary>So many seconds of real time.</summary>
    public Task RealDelay(double seconds, CancellationToken cancellation = default)
    {
        var end = RealTime + seconds;
        return Until(() => RealTime >= end, cancellation);
    }

    /// <summary>Asks once a frame, first in the next one.</summary>
    public Task Until(Func<bool> condition, CancellationToken cancellation = default) => Add(steps, condition, cancellation);

    /// <summary>After all updates of the running frame (or of the next, when none runs).</summary>
    public Task EndOfFrame(CancellationToken cancellation = default) => Add(endOfFrame, static () => true, cancellation);

    /// <summary>Starts a frame: moves the clocks and runs everything whose wait is over.</summary>
    /// <param name="seconds">Since the last frame.</param>
    /// <param name="isMeasured">A stopwatch says so as well as the date.</param>
    public void Advance(double seconds, bool isMeasured = false)
    {
        if (Math.Abs(seconds) > AwayAfter && isMeasured)
            WasHeldUp?.Invoke(seconds);
        else if (Math.Abs(seconds) > AwayAfter)
            ReportAway(seconds);
        var real = Math.Clamp(seconds, 0, LongestFrame);
        RealDeltaTime = (float)real;
        RealTime += real;
        DeltaTime = (float)(real * TimeScale);
        Time += real * TimeScale;
        PassedTime = Math.Abs(seconds) > AwayAfter ? 0 : Math.Max(0, seconds) * TimeScale;
        Frame++;
        frameStart = Stopwatch.GetTimestamp();
        RunPosted();
        RunSteps(steps);
    }

    /// <summary>What it moves.</summary>
    internal Stage? Stage { get; set; }

    /// <summary>What runs now. While the steps are running some may stand there twice.</summary>
    internal IReadOnlyList<IFrameStep> Steps => steps;

    /// <summary>Whether a movement is running that will end.</summary>
    internal bool IsAnythingOnItsWay
    {
        get
        {
            foreach (var step in steps)
                if (step is Movement { IsEndless: false })
                    return true;
            return false;
        }
    }

    internal void Add(IFrameStep step) => steps.Add(step);

    internal void ReportAway(double seconds) => WasAway?.Invoke(seconds);

    /// <summary>Ends the frame after all updates.</summary>
    public void FinishFrame()
    {
        RunSteps(endOfFrame);
        RunPosted();
    }

    public override void Post(SendOrPostCallback d, object? state) => posted.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (Environment.CurrentManagedThreadId == thread)
        {
            d(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        Post(_ =>
        {
            try
            {
                d(state);
            }
            finally
            {
                done.Set();
            }
        }, null);
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    public void Dispose()
    {
        if (SynchronizationContext.Current == this)
            SetSynchronizationContext(before);
    }

    Task Add(List<IFrameStep> list, Func<bool> condition, CancellationToken cancellation)
    {
        var waiting = new Waiting(condition, cancellation.CanBeCanceled ? cancellation : Lifetime);
        list.Add(waiting);
        return waiting.Task;
    }

    static void RunSteps(List<IFrameStep> list)
    {
        // What is added meanwhile is asked in the next round. Removal keeps the order: who waited first goes on first.
        var count = list.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var step = list[i];
            if (!step.Advance())
                list[kept++] = step;
        }
        if (kept < count)
            list.RemoveRange(kept, count - kept);
    }

    /// <summary>Runs what other threads and finished tasks have handed over, without moving the clocks.</summary>
    public void RunPosted()
    {
        for (var count = posted.Count; count > 0 && posted.TryDequeue(out var entry); count--)
        {
            try
            {
                entry.Callback(entry.State);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, "Main loop");
            }
        }
    }
}
