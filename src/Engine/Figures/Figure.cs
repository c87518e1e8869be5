namespace Engine;

/// <summary>
/// An animated figure. It is drawn with its ground point at 0,0, facing right. The owner calls <see cref="Update"/> once per frame. A
/// frame allocates nothing unless parts have changed.
/// </summary>
public sealed class Figure
{
    const int TrackCount = 3;

    readonly Track[] tracks = [.. Enumerable.Range(0, TrackCount).Select(_ => new Track())];
    readonly FigurePainter painter;

    // These are indexed by slot.
    string?[] parts;
    JointTransform[] joints;
    JointTransform[] blendFrom;
    Placement[] placements;

    float blendProgress = 1;
    bool changed = true, tracksChanged;

    public Figure(FigureLook look)
    {
        painter = new FigurePainter(look.Library);
        Look = look;
        parts = [.. look.Parts];
        joints = new JointTransform[parts.Length];
        blendFrom = new JointTransform[parts.Length];
        placements = new Placement[parts.Length];
        Pose(animation: null);
    }

    /// <summary>Raised with the name of an animation when it ends, and after every pass of one that loops.</summary>
    public event Action<string>? Completed;

    public FigureLook Look { get; private set; }

    public bool Mirrored { get; set => Set(ref field, value); }

    /// <summary>Multiplies the time of <see cref="Update"/>; 0 freezes the figure.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Seconds in which one animation blends into the next.</summary>
    public float BlendTime { get; set; } = .08f;

    /// <summary>Multiplied with all colours. Its alpha fades the figure as a whole, so that no part shows through another.</summary>
    public SKColor Tint { get; set => Set(ref field, value); } = SKColors.White;

    /// <summary>Covers the figure by <see cref="FillAmount"/>, as when it is hit.</summary>
    public SKColor FillColor { get; set => Set(ref field, value); } = SKColors.White;

    public float FillAmount { get; set => Set(ref field, Math.Clamp(value, 0, 1)); }

    /// <summary>The colour of a line around the whole figure. Transparent for none.</summary>
    public SKColor OutlineColor { get; set => Set(ref field, value); }

    /// <summary>From 0 (whole) to 1 (gone).</summary>
    public float DissolveAmount { get; set => Set(ref field, Math.Clamp(value, 0, 1)); }

    /// <summary>From 0 (alive) to 1 (stone).</summary>
    public float PetrifyAmount { get; set => Set(ref field, Math.Clamp(value, 0, 1)); }

    /// <summary>How far the eyes move to look at something, in units of the drawing. The head turns a little with them.</summary>
    public Vector2 Gaze { get; set => Set(ref field, value); }

    internal string?[] Parts => parts;

    internal Placement[] Placements => placements;

    public FigureAnimation? GetAnimation(int track = 0) => tracks[track].Animation;

    /// <summary>Plays an animation from its start and clears the queue of the track.</summary>
    /// <param name="loops">Null for the default of the animation.</param>
    /// <param name="seconds">Stretches one pass to this length.</param>
    /// <returns>False, without any effect, if the skeleton has no such animation.</returns>
    public bool Play(string animation, bool? loops = null, int track = 0, float? seconds = null)
    {
        if (CreateEntry(animation, loops, seconds) is not { } entry)
            return false;
        tracks[track].Play(entry);
        StartBlend();
        return true;
    }

    /// <summary>Plays an animation when the current pass of the previous one ends.</summary>
    public bool Queue(string animation, bool? loops = null, int track = 0, float? seconds = null)
    {
        if (CreateEntry(animation, loops, seconds) is not { } entry)
            return false;
        tracks[track].Queue(entry);
        return true;
    }

    /// <summary>Empties the track after the current pass.</summary>
    public void QueueStop(int track = 0) => tracks[track].Queue(default);

    /// <summary>Empties the track at once.</summary>
    public void Stop(int track = 0)
    {
        tracks[track].Play(default);
        StartBlend();
    }

    /// <summary>Stops all tracks and shows one moment of an animation, or the figure at rest.</summary>
    public void Pose(string? animation, float time = 0)
    {
        foreach (var track in tracks)
            track.Play(default);
        Array.Fill(joints, JointTransform.Identity);
        if (animation is not null)
            Look.Find(animation)?.Sample(time, joints);
        blendProgress = 1;
        Place();
    }

    /// <summary>Replaces the part in a slot without interrupting animations; null removes it.</summary>
    public void SetPart(string slot, string? part)
    {
        if (Look.Skeleton.SlotOf(slot) is not (var index and >= 0))
            Log.Warning($"Figures: {Look.Name} has no slot '{slot}'");
        else if (parts[index] != part)
        {
            parts[index] = part;
            painter.InvalidateParts(sameSlots: true);
            changed = true;
        }
    }

    /// <summary>Becomes another figure or another step. Animations continue if the skeleton is the same.</summary>
    public void ChangeLook(FigureLook look)
    {
        var hasSameSkeleton = look.Skeleton == Look.Skeleton;
        Look = look;
        parts = [.. look.Parts];
        painter.InvalidateParts(hasSameSkeleton);
        changed = true;
        if (hasSameSkeleton)
        {
            Place();
            return;
        }
        joints = new JointTransform[parts.Length];
        blendFrom = new JointTransform[parts.Length];
        placements = new Placement[parts.Length];
        Pose(animation: null);
    }

    /// <returns>Whether the figure must be drawn again.</returns>
    public bool Update(float seconds)
    {
        seconds *= Speed;
        if (tracksChanged || seconds > 0 && (blendProgress < 1 || IsAnyTrackMoving()))
        {
            tracksChanged = false;
            blendProgress = BlendTime > 0 ? MathF.Min(1, blendProgress + seconds / BlendTime) : 1;
            foreach (var track in tracks)
            {
                var (completed, switched) = track.Advance(seconds);
                if (switched)
                    StartBlend();
                if (completed is not null)
                    Completed?.Invoke(completed);
            }
            ApplyTracks();
        }
        return changed || painter.NeedsRedraw;
    }

    public void Draw(SKCanvas canvas, float alpha = 1)
    {
        changed = false;
        painter.Draw(canvas, this, alpha);
    }

    /// <summary>The position of a slot's pivot on the canvas of <see cref="Draw"/>, for example where a spark leaves the weapon.</summary>
    public Vector2 GetSlotPosition(string slot)
    {
        var position = Look.Skeleton.SlotOf(slot) is var index and >= 0 ? placements[index].Position * Look.Scale : Vector2.Zero;
        return Mirrored ? position with { X = -position.X } : position;
    }

    bool IsAnyTrackMoving()
    {
        foreach (var track in tracks)
        {
            if (track.IsPlaying)
                return true;
        }
        return false;
    }

    void ApplyTracks()
    {
        Array.Fill(joints, JointTransform.Identity);
        foreach (var track in tracks)
            track.Sample(joints);
        if (blendProgress < 1)
        {
            for (var slot = 0; slot < joints.Length; slot++)
            {
                // Ignores full turns, so that an arm that has swung around takes the shorter direction back.
                var previous = blendFrom[slot];
                previous = previous with { Rotation = joints[slot].Rotation + MathF.IEEERemainder(previous.Rotation - joints[slot].Rotation, 360) };
                joints[slot] = JointTransform.Lerp(previous, joints[slot], blendProgress);
            }
        }
        Place();
    }

    void Place()
    {
        // On a copy, because the next blend starts from the joints and would add the gaze again.
        Span<JointTransform> gazingJoints = stackalloc JointTransform[joints.Length];
        joints.CopyTo(gazingJoints);
        Look.Skeleton.ApplyGaze(gazingJoints, Gaze);
        Look.Skeleton.Place(Look.RestPoses, gazingJoints, placements);
        changed = true;
    }

    void StartBlend()
    {
        joints.CopyTo(blendFrom, 0);
        blendProgress = BlendTime > 0 ? 0 : 1;
        tracksChanged = true;
    }

    Track.Entry? CreateEntry(string animation, bool? loops, float? seconds) =>
        Look.Find(animation) is { } match ? new Track.Entry(match, loops ?? match.Loops, seconds is > 0 ? match.Length / seconds.Value : 1) : null;

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        changed = true;
    }
}
