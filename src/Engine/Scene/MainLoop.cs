using System.Collections.Concurrent;
using System.Diagnostics;

namespace Engine;

/// <summary>
/// Runs the clock and the waits of a program. It belongs to the thread that created it: code after an <c>await</c> continues
/// there, inside <see cref="Advance"/>. Tests create one and step it by hand.
/// </summary>
public sealed class MainLoop : SynchronizationContext, IDisposable
{
    /// <summary>Slower frames count as this many seconds, except in <see cref="UncappedDeltaTime"/>.</summary>
    public const double MaxDeltaTime = 0.1;

    /// <summary>A gap of more seconds than this raises <see cref="Resumed"/> or <see cref="Stalled"/>.</summary>
    public const double GapThreshold = 5;

    readonly SynchronizationContext? previousContext = SynchronizationContext.Current;
    readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> posted = new();
    readonly int threadId = Environment.CurrentManagedThreadId;
    readonly List<IFrameStep> steps = [];
    readonly List<IFrameStep> endOfFrame = [];
    long frameStart = Stopwatch.GetTimestamp();

    public MainLoop() => SetSynchronizationContext(this);

    /// <summary>The loop of this thread.</summary>
    public static new MainLoop Current =>
        SynchronizationContext.Current as MainLoop ?? throw new InvalidOperationException("There is no main loop on this thread.");

    /// <summary>
    /// Raised with the seconds of a gap: the window was minimised, the computer slept or its clock was set. Negative if the clock
    /// was set back.
    /// </summary>
    public event Action<double>? Resumed;

    /// <summary>Raised instead of <see cref="Resumed"/> if the computer was awake, but the program was blocked.</summary>
    public event Action<double>? Stalled;

    /// <summary>Game time in seconds. Stands still while <see cref="TimeScale"/> is 0.</summary>
    public double Time { get; private set; }

    /// <summary>Seconds of real time since the start, without long gaps.</summary>
    public double RealTime { get; private set; }

    /// <summary>Game seconds of this frame.</summary>
    public float DeltaTime { get; private set; }

    /// <summary>
    /// Like <see cref="DeltaTime"/>, but without a limit, so that a slow computer costs the player no progress. 0 after a gap
    /// that raised an event.
    /// </summary>
    public double UncappedDeltaTime { get; private set; }

    /// <summary>Real seconds of this frame.</summary>
    public float RealDeltaTime { get; private set; }

    public double TimeScale { get; set; } = 1;

    public long Frame { get; private set; }

    /// <summary>Real time since this frame began.</summary>
    public TimeSpan TimeInFrame => Stopwatch.GetElapsedTime(frameStart);

    /// <summary>Cancels waits that are started without a token of their own.</summary>
    public CancellationToken Lifetime { get; set; }

    /// <summary>Completes in the next frame, before the updates.</summary>
    public Task NextFrame(CancellationToken cancellation = default)
    {
        var frame = Frame;
        return Until(() => Frame > frame, cancellation);
    }

    /// <summary>Waits this many seconds of game time.</summary>
    public Task Delay(double seconds, CancellationToken cancellation = default)
    {
        var end = Time + seconds;
        return Until(() => Time >= end, cancellation);
    }

    /// <summary>Waits this many seconds of real time.</summary>
    public Task RealDelay(double seconds, CancellationToken cancellation = default)
    {
        var end = RealTime + seconds;
        return Until(() => RealTime >= end, cancellation);
    }

    /// <summary>Checks the condition once a frame, for the first time in the next one.</summary>
    public Task Until(Func<bool> condition, CancellationToken cancellation = default) => Add(steps, condition, cancellation);

    /// <summary>Completes after all updates of the current frame, or of the next one if none is running.</summary>
    public Task EndOfFrame(CancellationToken cancellation = default) => Add(endOfFrame, static () => true, cancellation);

    /// <summary>Starts a frame: advances the clocks and continues everything whose wait is over.</summary>
    /// <param name="seconds">Since the previous frame.</param>
    /// <param name="wasAwake">Whether the stopwatch agrees with the date. It doesn't if the computer slept or its clock was set.</param>
    public void Advance(double seconds, bool wasAwake = false)
    {
        var isGap = Math.Abs(seconds) > GapThreshold;
        if (isGap && wasAwake)
            Stalled?.Invoke(seconds);
        else if (isGap)
            RaiseResumed(seconds);
        var realSeconds = Math.Clamp(seconds, 0, MaxDeltaTime);
        RealDeltaTime = (float)realSeconds;
        RealTime += realSeconds;
        DeltaTime = (float)(realSeconds * TimeScale);
        Time += realSeconds * TimeScale;
        UncappedDeltaTime = isGap ? 0 : Math.Max(0, seconds) * TimeScale;
        Frame++;
        frameStart = Stopwatch.GetTimestamp();
        RunPosted();
        RunSteps(steps);
    }

    /// <summary>The stage whose frames this loop runs.</summary>
    internal Stage? Stage { get; set; }

    /// <summary>Running animations and waits. An entry may appear twice while a frame is advancing them.</summary>
    internal IReadOnlyList<IFrameStep> Steps => steps;

    /// <summary>Whether an animation is running that isn't endless.</summary>
    internal bool HasFiniteAnimations
    {
        get
        {
            foreach (var step in steps)
            {
                if (step is Animation { IsEndless: false })
                    return true;
            }
            return false;
        }
    }

    internal void Add(IFrameStep step) => steps.Add(step);

    internal void RaiseResumed(double seconds) => Resumed?.Invoke(seconds);

    /// <summary>Ends the frame. Call it after all updates.</summary>
    public void FinishFrame()
    {
        RunSteps(endOfFrame);
        RunPosted();
    }

    public override void Post(SendOrPostCallback d, object? state) => posted.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (Environment.CurrentManagedThreadId == threadId)
        {
            d(state);
            return;
        }
        using var finished = new ManualResetEventSlim();
        Post(_ =>
        {
            try
            {
                d(state);
            }
            finally
            {
                finished.Set();
            }
        }, null);
        finished.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    public void Dispose()
    {
        if (SynchronizationContext.Current == this)
            SetSynchronizationContext(previousContext);
    }

    Task Add(List<IFrameStep> list, Func<bool> condition, CancellationToken cancellation)
    {
        var waiting = new ConditionWait(condition, cancellation.CanBeCanceled ? cancellation : Lifetime);
        list.Add(waiting);
        return waiting.Task;
    }

    static void RunSteps(List<IFrameStep> list)
    {
        // Steps added meanwhile run in the next frame. Removal keeps the order, so that the oldest wait continues first.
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

    /// <summary>Runs callbacks that other threads and finished tasks have posted, without advancing the clocks.</summary>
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
