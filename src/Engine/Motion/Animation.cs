namespace Engine;

/// <summary>
/// An animation, such as a <see cref="Tween"/> or a <see cref="Sequence"/>. It stops when its node is destroyed, and allocates
/// nothing while it runs.
/// </summary>
public abstract class Animation : IFrameStep
{
    /// <summary>Seconds that the sum of many frame times may be too short. Without it some animations would end a frame late.</summary>
    protected const double Tolerance = 1e-6;

    readonly MainLoop loop;
    Action? ended;
    TaskCompletionSource? completion;
    double startTime;
    int pass;
    int passCount = 1;
    bool wasStopped;
    bool isInMainLoop;
    bool isInSequence;
    bool isInRealTime;

    protected Animation(Node? node)
    {
        Node = node;
        loop = node?.Stage?.Loop ?? MainLoop.Current;
    }

    public Node? Node { get; protected set; }

    /// <summary>Seconds before it begins.</summary>
    public double Delay { get; set; }

    /// <summary>Seconds of one pass, without <see cref="Delay"/>.</summary>
    public double Duration { get; protected set; }

    /// <summary>Also true during <see cref="Delay"/>.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>Completes at the end of the animation. Cancelled if the animation is stopped.</summary>
    public Task Completion =>
        IsRunning ? (completion ??= new()).Task : wasStopped ? Task.FromCanceled(new(canceled: true)) : Task.CompletedTask;

    internal bool IsEndless => passCount == int.MaxValue;

    internal double TotalDuration => Delay + Duration * passCount;

    /// <summary>Starts the animation, or restarts it.</summary>
    public Animation Start()
    {
        if (isInSequence)
            throw new InvalidOperationException("This animation is part of a sequence, which starts it.");
        Begin(isFirstPass: true);
        if (!isInMainLoop)
            loop.Add(this);
        isInMainLoop = true;
        return this;
    }

    /// <summary>Stops the animation where it is, without its remaining callbacks.</summary>
    public void Stop()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        wasStopped = true;
        OnStopped();
        completion?.TrySetCanceled();
        completion = null;
    }

    /// <summary>Jumps to the end and runs the remaining callbacks. An endless animation finishes its current pass.</summary>
    public void Complete()
    {
        if (!IsRunning)
            return;
        if (IsEndless)
            pass = passCount - 1;
        Seek(double.PositiveInfinity);
    }

    bool IFrameStep.Advance()
    {
        if (IsRunning && !isInSequence)
        {
            try
            {
                if (Node is { IsDestroyed: true })
                    Stop();
                else
                    Seek(Now - startTime);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"An animation of {Node?.Name ?? "no node"}");
                Stop();
            }
        }
        isInMainLoop = IsRunning && !isInSequence;
        return !isInMainLoop;
    }

    /// <summary>Lets a sequence control this animation.</summary>
    internal void AttachToSequence()
    {
        if (isInSequence)
            throw new InvalidOperationException("The animation is already part of a sequence.");
        if (IsEndless)
            throw new InvalidOperationException("A sequence can't contain an endless animation, because it would never continue.");
        isInSequence = true;
        IsRunning = false;
    }

    internal void Begin(bool isFirstPass)
    {
        startTime = Now;
        pass = 0;
        wasStopped = false;
        IsRunning = true;
        OnBegin(isFirstPass);
    }

    /// <summary>Applies the state at this many seconds after the start. Time can't go backwards.</summary>
    internal void Seek(double time)
    {
        time -= Delay;
        while (IsRunning && time >= -Tolerance)
        {
            var timeInPass = time - pass * Duration;
            if (timeInPass < Duration - Tolerance)
            {
                ApplyAt(Math.Max(0, timeInPass));
                return;
            }
            ApplyAt(Duration);
            if (!IsRunning)
                return;
            if (++pass >= passCount)
            {
                IsRunning = false;
                ended?.Invoke();
                completion?.TrySetResult();
                completion = null;
                return;
            }
            OnBegin(isFirstPass: false);
            // Otherwise an endless animation without a duration would never leave this loop.
            if (Duration <= 0)
                return;
        }
    }

    internal void AddEndCallback(Action callback) => ended += callback;

    internal void SetPasses(int count) => passCount = count;

    internal void UseRealTime()
    {
        isInRealTime = true;
        startTime = Now;
    }

    /// <summary>Called before each pass. Later passes start from the values of the first one.</summary>
    protected abstract void OnBegin(bool isFirstPass);

    /// <param name="time">Seconds since the start of the pass.</param>
    protected abstract void ApplyAt(double time);

    protected virtual void OnStopped() { }

    double Now => isInRealTime ? loop.RealTime : loop.Time;
}
