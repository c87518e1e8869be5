namespace Brindlefog.Framework;

/// <summary>
/// Lets the player drag the camera of the <see cref="WorldView"/> that it is added to. The camera coasts after a drag, can be pulled a
/// little beyond the edges, and can be locked to a position.
/// </summary>
/// <param name="area">The part of the world that may be visible.</param>
public sealed class ScrollableContent(Rect area) : Behaviour
{
    /// <summary>After a drag the camera keeps the average velocity of this many frames.</summary>
    const int MaxVelocitySamples = 11;

    /// <summary>Fraction of a drag that still moves the camera just beyond an edge.</summary>
    static readonly Vector2 elasticDragFactor = new(.8f, .5f);

    readonly Queue<Vector2> velocitySamples = new();
    Vector2 visibleSize;
    Vector2 previousCamera;
    Vector2 velocity;
    Vector2 releaseVelocity;
    float timeSinceRelease;
    bool isSpringing;
    Vector2? lockedPosition;

    public event Action? Moved;

    /// <summary>How far the camera can be pulled beyond each edge, in world units.</summary>
    public Vector2 ElasticOverlapPadding { get; init; }

    /// <summary>Seconds that the camera coasts after a drag.</summary>
    public float Inertia { get; init; }

    /// <summary>Seconds, roughly, that the camera takes to come back from beyond an edge, or to reach a locked position.</summary>
    public float ElasticSpringBackSpeed { get; init; } = .25f;

    /// <summary>The camera counts as being at an edge if it is closer than this, in world units.</summary>
    public float Threshold { get; init; } = .5f;

    public bool IsDragging { get; private set; }

    public bool IsLocked => lockedPosition is not null;

    public bool IsAtLeft => Camera.X - ScrollBounds.Min.X < Threshold;

    public bool IsAtRight => ScrollBounds.Max.X - Camera.X < Threshold;

    public Vector2 Camera
    {
        get => World.CameraPosition;
        private set
        {
            if (value == World.CameraPosition)
                return;
            World.CameraPosition = value;
            Moved?.Invoke();
        }
    }

    WorldView World => (WorldView)Target;

    /// <summary>The camera positions at which nothing outside the area is visible.</summary>
    Rect ScrollBounds
    {
        get
        {
            var margin = Vector2.Max(Vector2.Zero, area.Size - visibleSize) / 2;
            return new(area.Center - margin, area.Center + margin);
        }
    }

    /// <summary>
    /// Moves the camera to a position and keeps it there. The player can't drag it until <see cref="UnlockPosition"/> is called.
    /// </summary>
    public void LockPosition(Vector2 targetPosition)
    {
        lockedPosition = targetPosition;
        IsDragging = false;
    }

    public void UnlockPosition()
    {
        lockedPosition = null;
        IsDragging = false;
        velocity = releaseVelocity = Vector2.Zero;
    }

    /// <summary>Lets the camera coast as after a drag. For the mouse wheel and the keys.</summary>
    /// <param name="speed">In world units per second.</param>
    public void Push(Vector2 speed)
    {
        if (IsLocked || IsDragging)
            return;
        velocity = releaseVelocity = speed;
        timeSinceRelease = 0;
    }

    protected override void OnCreated()
    {
        World.Pointer.BeginDrag += BeginDrag;
        World.Pointer.Drag += Drag;
        World.Pointer.EndDrag += EndDrag;
        previousCamera = Camera;
        UpdateVisibleSize();
    }

    protected override void OnUpdate()
    {
        UpdateVisibleSize();
        var seconds = Stage!.Loop.DeltaTime;
        if (seconds <= 0)
            return;
        if (lockedPosition is { } position)
            Camera = Spring(Camera, position, seconds);
        else if (!IsDragging)
            Coast(seconds);

        if (velocitySamples.Count == MaxVelocitySamples)
            velocitySamples.Dequeue();
        velocitySamples.Enqueue((Camera - previousCamera) / seconds);
        previousCamera = Camera;
    }

    void BeginDrag(PointerEvent e)
    {
        if (IsLocked)
        {
            e.Decline();
            return;
        }
        velocitySamples.Clear();
        IsDragging = true;
    }

    void Drag(PointerEvent e)
    {
        if (!IsDragging)
            return;
        // The world follows the pointer, so the camera moves the opposite way.
        Move(World.CanvasToWorld(e.Position - e.Delta) - World.CanvasToWorld(e.Position));
    }

    void EndDrag(PointerEvent e)
    {
        if (!IsDragging)
            return;
        IsDragging = false;
        timeSinceRelease = 0;
        var sum = Vector2.Zero;
        foreach (var sample in velocitySamples)
            sum += sample;
        velocity = releaseVelocity = velocitySamples.Count > 0 && !e.IsCanceled ? sum / velocitySamples.Count : Vector2.Zero;
    }

    void Coast(float seconds)
    {
        timeSinceRelease += seconds;
        var bounds = ScrollBounds;
        var inside = Vector2.Clamp(Camera, bounds.Min, bounds.Max);
        var isBeyondEdge = Camera != inside;
        if (isSpringing != isBeyondEdge)
        {
            isSpringing = isBeyondEdge;
            velocity = Vector2.Zero;
        }
        if (isSpringing)
        {
            Camera = ClampElastic(Spring(Camera, inside, seconds));
            return;
        }
        Move(velocity * seconds);
        velocity = releaseVelocity * (1 - Ease.SmoothStep(Inertia > 0 ? Math.Min(timeSinceRelease / Inertia, 1) : 1));
    }

    /// <summary>Moves the camera. Beyond an edge it moves less and less, until it stops.</summary>
    void Move(Vector2 delta)
    {
        var bounds = ScrollBounds;
        Camera = ClampElastic(new(
            MoveAlongAxis(Camera.X, delta.X, bounds.Min.X, bounds.Max.X, ElasticOverlapPadding.X, elasticDragFactor.X),
            MoveAlongAxis(Camera.Y, delta.Y, bounds.Min.Y, bounds.Max.Y, ElasticOverlapPadding.Y, elasticDragFactor.Y)));

        static float MoveAlongAxis(float from, float delta, float min, float max, float padding, float factor)
        {
            var to = from + delta;
            var edge = delta > 0 ? max : min;
            if (delta > 0 ? to <= edge : to >= edge)
                return to;
            // Only the part of the way beyond the edge is slowed down.
            var start = delta > 0 ? Math.Max(from, edge) : Math.Min(from, edge);
            var fractionOfPadding = padding > 0 ? Math.Min(Math.Abs(start - edge) / padding, 1) : 1;
            return start + (to - start) * factor * (1 - Ease.SmoothStep(fractionOfPadding));
        }
    }

    Vector2 ClampElastic(Vector2 position)
    {
        var bounds = ScrollBounds;
        return Vector2.Clamp(position, bounds.Min - ElasticOverlapPadding, bounds.Max + ElasticOverlapPadding);
    }

    /// <summary>A critically damped spring. The solution is exact, so that it doesn't depend on the frame rate.</summary>
    Vector2 Spring(Vector2 from, Vector2 to, float seconds)
    {
        var strength = 2 / ElasticSpringBackSpeed;
        var decay = MathF.Exp(-strength * seconds);
        var offset = from - to;
        var pull = velocity + strength * offset;
        velocity = (velocity - strength * seconds * pull) * decay;
        return to + (offset + pull * seconds) * decay;
    }

    /// <summary>Keeps the last visible size while the window has no size.</summary>
    void UpdateVisibleSize()
    {
        if (World.Zoom > 0)
            visibleSize = World.Size / World.Zoom;
    }
}
