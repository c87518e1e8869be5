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

    const float Farthest = .9f;

    /// <summary>
    /// The margins for the bars, the clock and the status bars above the heads, and how far units may exceed them before the camera
    /// reacts at once.
    /// </summary>
    const float Top = 196, Bottom = 56, Side = 90, Urgent = 20;

    /// <summary>The camera shows no more than this above the canvas, unless a head needs it.</summary>
    const float UsualSky = 50;

    /// <summary>
    /// If there are few fighters, none of them may be behind the clock. Half the clock's width, the distance at which it has no
    /// more influence, and how much lower it reaches.
    /// </summary>
    const float Clock = 130, BesideClock = 260, ClockBelow = 64;

    const int FewFighters = 4;

    /// <summary>The camera only moves if it can zoom in by this factor, or if its position is off by this distance.</summary>
    const float WorthZoom = 1.1f, WorthWay = 70;

    /// <summary>The minimum seconds between two changes of the zoom and of the position.</summary>
    const float ZoomsEvery = 1.2f, MovesEvery = .5f;

    const float ZoomSpeed = 1.6f, MoveSpeed = 2.3f, LeanSpeed = 6;

    /// <summary>The camera becomes faster by 1 for each time that a unit exceeds the margins by this distance, up to a limit.</summary>
    const float UnitsForHurry = 10, MostHurry = 5;

    /// <summary>While zooming in, the camera keeps all units in view from its current position, with this tolerance.</summary>
    const float Daring = 1.07f;

    const float LeanTime = .8f, LeansIn = 1.25f;

    const float LongestStep = 1 / 90f;

    Vector2 goal, speed;
    float goalZoom = 1, logZoom, zoomSpeed, sinceZoom = ZoomsEvery, sinceMove = MovesEvery, leaning, mostLeaning;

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
        (Position, goal, speed) = (default, default, default);
        (Zoom, goalZoom, logZoom, zoomSpeed, sinceZoom, sinceMove, leaning) = (1, 1, 0, 0, ZoomsEvery, MovesEvery, 0);
    }

    /// <summary>Zooms in as far as possible for a moment.</summary>
    public void ZoomInBriefly() => (leaning, mostLeaning) = (LeanTime, Math.Min(MaxZoom, Zoom * LeansIn));

    /// <param name="fighters">The areas of all units that must be visible, from the feet to the top of the head.</param>
    /// <param name="view">The size of the canvas.</param>
    public void Follow(ReadOnlySpan<Rect> fighters, Vector2 view, float seconds)
    {
        if (fighters.Length == 0)
            return;
        var all = Around(fighters);
        leaning -= seconds;
        Choose(all, fighters.Length, view, seconds);
        for (; seconds > 0; seconds -= LongestStep)
            Move(all, view, Math.Min(seconds, LongestStep));
    }

    static float NearestFor(int fighters) => fighters switch { <= 3 => 2.05f, <= 6 => 1.85f, <= 10 => 1.65f, _ => 1.4f };

    Rect Around(ReadOnlySpan<Rect> fighters)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var fighter in fighters)
        {
            min = Vector2.Min(min, fighter.Min);
            var top = fighter.Max;
            if (fighters.Length <= FewFighters)
                top.Y += ClockBelow / Zoom * Math.Clamp((BesideClock - MathF.Abs(FieldToScreen(fighter.Center).X)) / (BesideClock - Clock), 0, 1);
            max = Vector2.Max(max, top);
        }
        return new(min, max);
    }

    /// <summary>Only moves for a clearly better view, because a restless camera is hard to watch.</summary>
    void Choose(Rect all, int fighters, Vector2 view, float seconds)
    {
        (sinceZoom, sinceMove) = (sinceZoom + seconds, sinceMove + seconds);
        var room = view - new Vector2(2 * Side, Top + Bottom);
        var zoom = Math.Clamp(Math.Min(room.X / all.Size.X, room.Y / all.Size.Y), Farthest, leaning > 0 ? mostLeaning : NearestFor(fighters));
        var place = PlaceFor(all, zoom, view);
        var isNearer = zoom > goalZoom * WorthZoom && sinceZoom > ZoomsEvery;
        var isOff = Vector2.Distance(place, goal) * Zoom > WorthWay && sinceMove > MovesEvery;
        if (!isNearer && !isOff && leaning <= 0 && Excess(all, view) < Urgent)
            return;
        if (zoom > goalZoom)
            sinceZoom = 0;
        (goal, goalZoom, sinceMove) = (place, zoom, 0);
    }

    static Vector2 PlaceFor(Rect all, float zoom, Vector2 view)
    {
        var half = view / 2 / zoom;
        var place = all.Center + new Vector2(0, (Top - Bottom) / 2 / zoom);
        var highest = Math.Max(all.Max.Y + Top / zoom, view.Y / 2 + UsualSky);
        place.Y = Math.Max(Math.Min(place.Y, highest - half.Y), half.Y - view.Y / 2 - SceneryBelow);
        return Within(place, half, view);
    }

    /// <summary>Keeps the view inside the scenery.</summary>
    static Vector2 Within(Vector2 place, Vector2 half, Vector2 view)
    {
        var aside = Math.Max(0, SceneryHalfWidth - half.X);
        var (lowest, highest) = (half.Y - view.Y / 2 - SceneryBelow, view.Y / 2 + SceneryAbove - half.Y);
        return new(Math.Clamp(place.X, -aside, aside), Math.Clamp(place.Y, lowest, Math.Max(lowest, highest)));
    }

    void Move(Rect all, Vector2 view, float seconds)
    {
        // Closing in is fast enough without hurrying: it already aims at where the dead units will lie.
        var hurry = leaning > 0 ? 0 : Math.Min(MostHurry, Math.Max(0, Excess(all, view)) / UnitsForHurry);
        var nearest = goalZoom > Zoom ? Math.Min(goalZoom, Math.Max(Farthest, ZoomFrom(Position, all, view) * Daring)) : goalZoom;
        Swing(ref logZoom, ref zoomSpeed, MathF.Log(nearest), (leaning > 0 ? LeanSpeed : ZoomSpeed) + hurry, seconds);
        Zoom = MathF.Exp(logZoom);
        var (x, y) = (Position.X, Position.Y);
        var moves = (leaning > 0 ? LeanSpeed : MoveSpeed) + hurry;
        Swing(ref x, ref speed.X, goal.X, moves, seconds);
        Swing(ref y, ref speed.Y, goal.Y, moves, seconds);
        Position = Within(new(x, y), view / 2 / Zoom, view);
    }

    /// <summary>Approaches the goal without overshooting.</summary>
    static void Swing(ref float value, ref float speed, float goal, float stiffness, float seconds)
    {
        speed += ((goal - value) * stiffness * stiffness - 2 * stiffness * speed) * seconds;
        value += speed * seconds;
    }

    /// <summary>How far the units exceed the margins; negative if they don't.</summary>
    float Excess(Rect all, Vector2 view)
    {
        var (low, high) = (FieldToScreen(all.Min), FieldToScreen(all.Max));
        return Math.Max(
            Math.Max(-low.X, high.X) - view.X / 2 + Side,
            Math.Max(high.Y - view.Y / 2 + Top, -low.Y - view.Y / 2 + Bottom));
    }

    /// <summary>The largest zoom that shows all units from this position.</summary>
    static float ZoomFrom(Vector2 place, Rect all, Vector2 view)
    {
        var (low, high) = (place - all.Min, all.Max - place);
        return Math.Min(
            (view.X / 2 - Side) / Math.Max(1, Math.Max(low.X, high.X)),
            Math.Min((view.Y / 2 - Top) / Math.Max(1, high.Y), (view.Y / 2 - Bottom) / Math.Max(1, low.Y)));
    }
}
