namespace Engine;

/// <summary>
/// A timeline of movements and calls: built first, started later.
/// <code>
/// new Sequence().Append(card.ScaleTo(1.1f, .2)).Join(card.FadeTo(1, .2)).Wait(.5).Call(Reveal).Start();
/// </code>
/// </summary>
public sealed class Sequence : Movement
{
    readonly List<Part> parts = [];
    double lastStart;
    int next;
    bool isFirstPass;

    /// <param name="node">Whom it belongs to; without one, the node of its first tween.</param>
    public Sequence(Node? node = null) : base(node) { }

    /// <summary>Begins when all before it is over.</summary>
    public Sequence Append(Movement movement) => Insert(Duration, movement);

    /// <summary>Begins together with what was put in last.</summary>
    public Sequence Join(Movement movement) => Insert(lastStart, movement);

    /// <summary>Begins first; everything else moves back.</summary>
    public Sequence Prepend(Movement movement)
    {
        var length = movement.Length;
        for (var i = 0; i < parts.Count; i++)
            parts[i] = parts[i] with { Start = parts[i].Start + length };
        Duration += length;
        return Insert(0, movement);
    }

    /// <summary>Begins so many seconds after the start.</summary>
    public Sequence Insert(double at, Movement movement)
    {
        movement.BecomePart();
        Node ??= movement.Node;
        Add(new(at, movement, null));
        Duration = Math.Max(Duration, at + movement.Length);
        return this;
    }

    /// <summary>Leaves so many seconds before what is appended next.</summary>
    public Sequence Wait(double seconds)
    {
        lastStart = Duration;
        Duration += seconds;
        return this;
    }

    /// <summary>Calls back when all before it is over.</summary>
    public Sequence Call(Action callback) => Call(Duration, callback);

    /// <summary>Calls back so many seconds after the start; 0 is when the delay of the sequence has passed.</summary>
    public Sequence Call(double at, Action callback)
    {
        Add(new(at, null, callback));
        Duration = Math.Max(Duration, at);
        return this;
    }

    protected override void OnBegin(bool isFirstPass)
    {
        next = 0;
        this.isFirstPass = isFirstPass;
    }

    protected override void MoveTo(double time)
    {
        for (var i = 0; i < parts.Count && IsRunning; i++)
        {
            var part = parts[i];
            if (part.Start > time + Tolerance)
                return;
            if (i >= next)
            {
                next = i + 1;
                part.Callback?.Invoke();
                part.Movement?.Begin(isFirstPass);
            }
            part.Movement?.Seek(time - part.Start);
        }
    }

    protected override void OnStopped()
    {
        for (var i = 0; i < parts.Count; i++)
            parts[i].Movement?.Stop();
    }

    void Add(Part part)
    {
        lastStart = part.Start;
        var index = parts.Count;
        while (index > 0 && parts[index - 1].Start > part.Start)
            index--;
        parts.Insert(index, part);
    }

    readonly record struct Part(double Start, Movement? Movement, Action? Callback);
}
