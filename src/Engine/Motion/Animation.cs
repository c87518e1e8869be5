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
    double startedAt;
    int pass;
    int passes = 1;
    bool wasStopped;
    bool isListed;
    bool isPart;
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

    /// <summary>Completes at the end of the animation, and is cancelled if that is stopped.</summary>
    public Task Completion =>
        IsRunning ? (completion ??= new()).Task : wasStopped ? Task.FromCanceled(new(true)) : Task.CompletedTask;

    internal bool IsEndless => passes == int.MaxValue;

    internal double TotalDuration => Delay + Duration * passes;

    /// <summary>Starts the animation, or restarts it.</summary>
    public Animation Start()
    {
        if (isPart)
            throw new InvalidOperationException("This animation is part of a sequence, which starts it.");
        Begin(isFirstPass: true);
        if (!isListed)
            loop.Add(this);
        isListed = true;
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
            passes = pass + 1;
        Seek(double.PositiveInfinity);
    }

    bool IFrameStep.Advance()
    {
        if (IsRunning && !isPart)
        {
            try
            {
                if (Node is { IsDestroyed: true })
                    Stop();
                else
                    Seek(Now - startedAt);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"An animation of {Node?.Name ?? "no node"}");
                Stop();
            }
        }
        isListed = IsRunning && !isPart;
        return !isListed;
    }

    /// <summary>Lets a sequence control this animation.</summary>
    internal void BecomePart()
    {
        if (isPart)
            throw new InvalidOperationException("The animation is already part of a sequence.");
        if (IsEndless)
            throw new InvalidOperationException("A sequence can't contain an endless animation, because it would never continue.");
        isPart = true;
        IsRunning = false;
    }

    internal void Begin(bool isFirstPass)
    {
        startedAt = Now;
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
            var inPass = time - pass * Duration;
            if (inPass < Duration - Tolerance)
            {
                ApplyAt(Math.Max(0, inPass));
                return;
            }
            ApplyAt(Duration);
            if (!IsRunning)
                return;
            if (++pass >= passes)
            {
                IsRunning = false;
                ended?.Invoke();
                completion?.TrySetResult();
                completion = null;
                return;
            }
            OnBegin(isFirstPass: false);
            if (Duration <= 0)
                return;
        }
    }

    internal void AddEnd(Action callback) => ended += callback;

    internal void SetPasses(int count) => passes = count;

    internal void UseRealTime()
    {
        isInRealTime = true;
        startedAt = Now;
    }

    /// <summary>Called before each pass. Later passes start from the values of the first one.</summary>
    protected abstract void OnBegin(bool isFirstPass);

    protected abstract void ApplyAt(double time);

    protected virtual void OnStopped() { }

    double Now => isInRealTime ? loop.RealTime : loop.Time;
}
