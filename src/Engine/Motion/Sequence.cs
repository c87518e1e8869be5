namespace Engine;

/// <summary>
/// A timeline of animations and callbacks. It doesn't start by itself.
/// <code>
/// new Sequence().Append(card.ScaleTo(1.1f, .2)).Join(card.FadeTo(1, .2)).Wait(.5).Call(Reveal).Start();
/// </code>
/// </summary>
public sealed class Sequence : Animation
{
    readonly List<Part> parts = [];
    double lastStart;
    int begunCount;
    bool isFirstPass;

    /// <param name="node">Null for the node of its first animation.</param>
    public Sequence(Node? node = null) : base(node) { }

    /// <summary>Adds an animation that starts after everything before it.</summary>
    public Sequence Append(Animation animation) => Insert(Duration, animation);

    /// <summary>Adds an animation that starts together with what was added last.</summary>
    public Sequence Join(Animation animation) => Insert(lastStart, animation);

    /// <summary>Adds an animation that starts first. Everything else starts later.</summary>
    public Sequence Prepend(Animation animation)
    {
        var duration = animation.TotalDuration;
        for (var i = 0; i < parts.Count; i++)
            parts[i] = parts[i] with { Start = parts[i].Start + duration };
        Duration += duration;
        return Insert(0, animation);
    }

    /// <summary>Adds an animation that starts this many seconds after the sequence.</summary>
    public Sequence Insert(double at, Animation animation)
    {
        animation.AttachToSequence();
        Node ??= animation.Node;
        Add(new(at, animation, Callback: null));
        Duration = Math.Max(Duration, at + animation.TotalDuration);
        return this;
    }

    /// <summary>Adds a pause before what is appended next.</summary>
    public Sequence Wait(double seconds)
    {
        lastStart = Duration;
        Duration += seconds;
        return this;
    }

    /// <summary>Calls back after everything before it.</summary>
    public Sequence Call(Action callback) => Call(Duration, callback);

    /// <summary>Calls back this many seconds after the start, without <see cref="Animation.Delay"/>.</summary>
    public Sequence Call(double at, Action callback)
    {
        Add(new(at, Animation: null, callback));
        Duration = Math.Max(Duration, at);
        return this;
    }

    protected override void OnBegin(bool isFirstPass)
    {
        begunCount = 0;
        this.isFirstPass = isFirstPass;
    }

    protected override void ApplyAt(double time)
    {
        for (var i = 0; i < parts.Count && IsRunning; i++)
        {
            var part = parts[i];
            if (part.Start > time + Tolerance)
                return;
            if (i >= begunCount)
            {
                begunCount = i + 1;
                part.Callback?.Invoke();
                part.Animation?.Begin(isFirstPass);
            }
            part.Animation?.Seek(time - part.Start);
        }
    }

    protected override void OnStopped()
    {
        for (var i = 0; i < parts.Count; i++)
            parts[i].Animation?.Stop();
    }

    void Add(Part part)
    {
        lastStart = part.Start;
        var index = parts.Count;
        while (index > 0 && parts[index - 1].Start > part.Start)
            index--;
        parts.Insert(index, part);
    }

    readonly record struct Part(double Start, Animation? Animation, Action? Callback);
}
