namespace Engine;

/// <summary>
/// Something that changes by and by: a <see cref="Tween"/> or a <see cref="Sequence"/> of them. It ends with its node. While
/// it runs it allocates nothing.
/// </summary>
public abstract class Movement : IFrameStep
{
    /// <summary>Many short frames add up to a hair less than what they should: nobody waits another frame for that.</summary>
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

    protected Movement(Node? node)
    {
        Node = node;
        loop = node?.Stage?.Loop ?? MainLoop.Current;
    }

    /// <summary>The node it belongs to, if any.</summary>
    public Node? Node { get; protected set; }

    /// <summary>Seconds before it begins.</summary>
    public double Delay { get; set; }

    /// <summary>Seconds of one pass, without the delay.</summary>
    public double Duration { get; protected set; }

    /// <summary>It was started and has neither come to its end nor been stopped.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>To be awaited: done when it has come to its end, cancelled when it is stopped.</summary>
    public Task Ended =>
        IsRunning ? (completion ??= new()).Task : wasStopped ? Task.FromCanceled(new(true)) : Task.CompletedTask;

    internal bool IsEndless => passes == int.MaxValue;

    internal double Length => Delay + Duration * passes;

    /// <summary>Starts, or starts again.</summary>
    public Movement Start()
    {
        if (isPart)
            throw new InvalidOperationException("A part of a sequence is started by the sequence.");
        Begin(isFirstPass: true);
        if (!isListed)
            loop.Add(this);
        isListed = true;
        return this;
    }

    /// <summary>Ends it where it stands. None of its later callbacks runs.</summary>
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

    /// <summary>Brings everything to its end now and runs the callbacks that are left. An endless one finishes its pass.</summary>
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
                Log.Exception(exception, $"A movement of {Node?.Name ?? "no node"}");
                Stop();
            }
        }
        isListed = IsRunning && !isPart;
        return !isListed;
    }

    /// <summary>Makes it a part of a sequence, which moves it from now on.</summary>
    internal void BecomePart()
    {
        if (isPart)
            throw new InvalidOperationException("It is part of a sequence already.");
        if (IsEndless)
            throw new InvalidOperationException("A sequence with an endless part would never get any further.");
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

    /// <summary>Brings it to where it stands so many seconds after its start. Time only goes forwards.</summary>
    internal void Seek(double time)
    {
        time -= Delay;
        while (IsRunning && time >= -Tolerance)
        {
            var inPass = time - pass * Duration;
            if (inPass < Duration - Tolerance)
            {
                MoveTo(Math.Max(0, inPass));
                return;
            }
            MoveTo(Duration);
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

    /// <summary>A pass begins. From the second one on it starts from the values of the first.</summary>
    protected abstract void OnBegin(bool isFirstPass);

    protected abstract void MoveTo(double time);

    protected virtual void OnStopped() { }

    double Now => isInRealTime ? loop.RealTime : loop.Time;
}
