namespace Brindlefog;

/// <summary>
/// The camera of a fight. It keeps all living units in view, zooms in as they become fewer, and closes in on the last blow.
/// Lengths are in canvas units from the middle, measured on the field as it is before the fight. Y points up.
/// </summary>
sealed class FightCamera
{
    /// <summary>How far the scenery reaches: from the middle of the canvas to each side, and beyond its upper and lower edge.</summary>
    internal const float SceneryHalfWidth = BattleScenery.DesignWidth / 2, SceneryAbove = 190, SceneryBelow = 62;

    /// <summary>The largest zoom that is ever used.</summary>
    internal const float MaxZoom = 2.1f;

    const float MinZoom = .9f;

    /// <summary>
    /// The margins for the bars, the clock and the status bars above the heads, and how far units may exceed them before the camera
    /// reacts at once.
    /// </summary>
    const float Top = 196, Bottom = 56, Side = 90, UrgentExcess = 20;

    /// <summary>The camera shows no more than this above the canvas, unless a head needs it.</summary>
    const float MaxSkyAbove = 50;

    /// <summary>
    /// If there are few fighters, none of them may be behind the clock. Half the clock's width, the distance at which it has no
    /// more influence, and how much lower it reaches.
    /// </summary>
    const float ClockHalfWidth = 130, ClockInfluence = 260, ClockHeight = 64;

    const int FewFighters = 4;

    /// <summary>The camera only moves if it can zoom in by this factor, or if its position is off by this distance.</summary>
    const float MinZoomChange = 1.1f, MinMovement = 70;

    /// <summary>The minimum seconds between two changes of the zoom and of the position.</summary>
    const float ZoomInterval = 1.2f, MoveInterval = .5f;

    /// <summary>How fast the camera approaches its target, see <see cref="Approach"/>.</summary>
    const float ZoomStiffness = 1.6f, MoveStiffness = 2.3f, BriefZoomStiffness = 6;

    /// <summary>The further a unit exceeds the margins, the faster the camera: its stiffness rises by 1 for each such distance, up to the maximum.</summary>
    const float ExcessPerHurry = 10, MaxHurry = 5;

    /// <summary>While zooming in, the camera keeps all units in view from its current position, with this tolerance.</summary>
    const float ZoomTolerance = 1.07f;

    const float BriefZoomTime = .8f, BriefZoomFactor = 1.25f;

    /// <summary>Seconds. Longer steps would make the movement unstable.</summary>
    const float MaxStep = 1 / 90f;

    Vector2 target, speed;
    float targetZoom = 1, logZoom, zoomSpeed, sinceZoom = ZoomInterval, sinceMove = MoveInterval, briefZoomRemaining, briefZoom;

    /// <summary>The point in the middle of the picture.</summary>
    public Vector2 Position { get; private set; }

    /// <summary>1 before the fight.</summary>
    public float Zoom { get; private set; } = 1;

    public bool IsAtRest => Zoom == 1 && Position == Vector2.Zero;

    /// <summary>Converts a point of the field to its position on the screen.</summary>
    public Vector2 FieldToScreen(Vector2 point) => (point - Position) * Zoom;

    /// <summary>Returns to the view before the fight at once.</summary>
    public void Reset()
    {
        (Position, target, speed) = (default, default, default);
        (Zoom, targetZoom, logZoom, zoomSpeed, sinceZoom, sinceMove, briefZoomRemaining) = (1, 1, 0, 0, ZoomInterval, MoveInterval, 0);
    }

    /// <summary>Zooms in as far as possible for a moment.</summary>
    public void ZoomInBriefly() => (briefZoomRemaining, briefZoom) = (BriefZoomTime, Math.Min(MaxZoom, Zoom * BriefZoomFactor));

    /// <param name="fighters">The areas of all units that must be visible, from the feet to the top of the head.</param>
    /// <param name="viewSize">The size of the canvas.</param>
    public void Follow(ReadOnlySpan<Rect> fighters, Vector2 viewSize, float seconds)
    {
        if (fighters.Length == 0)
            return;
        var bounds = GetBounds(fighters);
        briefZoomRemaining -= seconds;
        UpdateTarget(bounds, fighters.Length, viewSize, seconds);
        for (; seconds > 0; seconds -= MaxStep)
            Move(bounds, viewSize, Math.Min(seconds, MaxStep));
    }

    static float GetMaxZoomFor(int fighters) => fighters switch { <= 3 => 2.05f, <= 6 => 1.85f, <= 10 => 1.65f, _ => 1.4f };

    Rect GetBounds(ReadOnlySpan<Rect> fighters)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var fighter in fighters)
        {
            min = Vector2.Min(min, fighter.Min);
            var top = fighter.Max;
            if (fighters.Length <= FewFighters)
            {
                var distanceFromClock = MathF.Abs(FieldToScreen(fighter.Center).X);
                top.Y += ClockHeight / Zoom * Math.Clamp((ClockInfluence - distanceFromClock) / (ClockInfluence - ClockHalfWidth), 0, 1);
            }
            max = Vector2.Max(max, top);
        }
        return new(min, max);
    }

    /// <summary>Only changes the target for a clearly better view, because a restless camera is hard to watch.</summary>
    void UpdateTarget(Rect bounds, int fighters, Vector2 viewSize, float seconds)
    {
        (sinceZoom, sinceMove) = (sinceZoom + seconds, sinceMove + seconds);
        var space = viewSize - new Vector2(2 * Side, Top + Bottom);
        var zoom = Math.Clamp(Math.Min(space.X / bounds.Size.X, space.Y / bounds.Size.Y), MinZoom, briefZoomRemaining > 0 ? briefZoom : GetMaxZoomFor(fighters));
        var position = GetPositionFor(bounds, zoom, viewSize);
        var shouldZoomIn = zoom > targetZoom * MinZoomChange && sinceZoom > ZoomInterval;
        var shouldMove = Vector2.Distance(position, target) * Zoom > MinMovement && sinceMove > MoveInterval;
        if (!shouldZoomIn && !shouldMove && briefZoomRemaining <= 0 && GetExcess(bounds, viewSize) < UrgentExcess)
            return;
        if (zoom > targetZoom)
            sinceZoom = 0;
        (target, targetZoom, sinceMove) = (position, zoom, 0);
    }

    static Vector2 GetPositionFor(Rect bounds, float zoom, Vector2 viewSize)
    {
        var halfView = viewSize / 2 / zoom;
        var position = bounds.Center + new Vector2(0, (Top - Bottom) / 2 / zoom);
        var maxY = Math.Max(bounds.Max.Y + Top / zoom, viewSize.Y / 2 + MaxSkyAbove);
        position.Y = Math.Min(position.Y, maxY - halfView.Y);
        return ClampToScenery(position, halfView, viewSize);
    }

    /// <summary>Keeps the view inside the scenery.</summary>
    static Vector2 ClampToScenery(Vector2 position, Vector2 halfView, Vector2 viewSize)
    {
        var maxX = Math.Max(0, SceneryHalfWidth - halfView.X);
        var (minY, maxY) = (halfView.Y - viewSize.Y / 2 - SceneryBelow, viewSize.Y / 2 + SceneryAbove - halfView.Y);
        return new(Math.Clamp(position.X, -maxX, maxX), Math.Clamp(position.Y, minY, Math.Max(minY, maxY)));
    }

    void Move(Rect bounds, Vector2 viewSize, float seconds)
    {
        // The brief zoom is fast enough without hurrying, because it already aims at where the dead units will lie.
        var hurry = briefZoomRemaining > 0 ? 0 : Math.Min(MaxHurry, Math.Max(0, GetExcess(bounds, viewSize)) / ExcessPerHurry);
        var newZoom = targetZoom > Zoom ? Math.Min(targetZoom, Math.Max(MinZoom, GetMaxZoomAt(Position, bounds, viewSize) * ZoomTolerance)) : targetZoom;
        // The logarithm approaches its target, so that zooming in looks as fast as zooming out.
        Approach(ref logZoom, ref zoomSpeed, MathF.Log(newZoom), (briefZoomRemaining > 0 ? BriefZoomStiffness : ZoomStiffness) + hurry, seconds);
        Zoom = MathF.Exp(logZoom);
        var (x, y) = (Position.X, Position.Y);
        var moveStiffness = (briefZoomRemaining > 0 ? BriefZoomStiffness : MoveStiffness) + hurry;
        Approach(ref x, ref speed.X, target.X, moveStiffness, seconds);
        Approach(ref y, ref speed.Y, target.Y, moveStiffness, seconds);
        Position = ClampToScenery(new(x, y), viewSize / 2 / Zoom, viewSize);
    }

    /// <summary>Approaches the target without overshooting.</summary>
    static void Approach(ref float value, ref float speed, float target, float stiffness, float seconds)
    {
        speed += ((target - value) * stiffness * stiffness - 2 * stiffness * speed) * seconds;
        value += speed * seconds;
    }

    /// <summary>How far the units exceed the margins; negative if they don't.</summary>
    float GetExcess(Rect bounds, Vector2 viewSize)
    {
        var (low, high) = (FieldToScreen(bounds.Min), FieldToScreen(bounds.Max));
        return Math.Max(
            Math.Max(-low.X, high.X) - viewSize.X / 2 + Side,
            Math.Max(high.Y - viewSize.Y / 2 + Top, -low.Y - viewSize.Y / 2 + Bottom));
    }

    /// <summary>The largest zoom that shows all units from this position.</summary>
    static float GetMaxZoomAt(Vector2 position, Rect bounds, Vector2 viewSize)
    {
        var (low, high) = (position - bounds.Min, bounds.Max - position);
        return Math.Min(
            (viewSize.X / 2 - Side) / Math.Max(1, Math.Max(low.X, high.X)),
            Math.Min((viewSize.Y / 2 - Top) / Math.Max(1, high.Y), (viewSize.Y / 2 - Bottom) / Math.Max(1, low.Y)));
    }
}
