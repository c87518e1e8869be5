namespace Engine;

/// <summary>
/// Plays one animation after the other. A figure has several tracks; a higher one overrides lower ones in the slots that it moves.
/// </summary>
sealed class Track
{
    readonly List<Entry> queue = [];
    Entry current;
    float time;
    bool ended = true;

    public FigureAnimation? Animation => current.Animation;

    public bool IsPlaying => !ended || queue.Count > 0;

    public void Play(in Entry entry)
    {
        queue.Clear();
        Start(entry, 0);
    }

    public void Queue(in Entry entry) => queue.Add(entry);

    /// <summary>Returns the name of an animation that has ended a pass, and whether the next one has started.</summary>
    public (string? Completed, bool Switched) Advance(float seconds)
    {
        if (ended)
        {
            if (queue.Count == 0)
                return (null, false);
            StartNext(seconds);
            return (null, true);
        }
        time += seconds * current.Rate;
        if (time < current.Animation!.Length)
            return (null, false);

        var completed = current.Animation.Name;
        var surplus = time - current.Animation.Length;
        if (queue.Count > 0)
        {
            StartNext(surplus / current.Rate);
            return (completed, true);
        }
        ended = !current.Loops;
        time = ended ? current.Animation.Length : surplus % current.Animation.Length;
        return (completed, false);
    }

    public void Sample(Span<JointTransform> joints) => current.Animation?.Sample(time, joints);

    void StartNext(float seconds)
    {
        var next = queue[0];
        queue.RemoveAt(0);
        Start(next, seconds);
    }

    void Start(in Entry entry, float seconds)
    {
        current = entry;
        time = seconds * entry.Rate;
        ended = entry.Animation is null;
    }

    /// <summary>An entry without an animation empties the track.</summary>
    public readonly record struct Entry(FigureAnimation? Animation, bool Loops, float Rate);
}
