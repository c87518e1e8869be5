namespace Brindlefog;

/// <summary>
/// From where a fight is seen. It keeps everybody who lives in sight, goes nearer as they become fewer, and leans into the last blow.
/// Lengths are units of the canvas from its middle, as the field lies there before the fight; up is plus.
/// </summary>
sealed class FightCamera
{
    /// <summary>The scenery goes so far beyond the middle of the canvas to each side, and beyond its upper and lower edge.</summary>
    internal const float SceneryAside = Field.Drawn / 2, SceneryAbove = 190, SceneryBelow = 62;

    /// <summary>Nearer than this nobody is ever seen.</summary>
    internal const float NearestEver = 2.1f;

    const float Farthest = .9f;

    /// <summary>What the bars, the clock and the lives above the heads leave free, and when somebody is nearly out of it.</summary>
    const float Top = 196, Bottom = 56, Side = 90, Urgent = 20;

    /// <summary>More sky than this is only seen where a head needs it.</summary>
    const float UsualSky = 50;

    /// <summary>With few fighters nobody stands behind the clock: half its width, where nothing of it is left, and how much lower it hangs.</summary>
    const float Clock = 130, BesideClock = 260, ClockBelow = 64;

    const int FewFighters = 4;

    /// <summary>It stays where it is until the picture could be so much nearer, or its middle is so far off.</summary>
    const float WorthZoom = 1.1f, WorthWay = 70;

    /// <summary>Seconds between two changes of mind.</summary>
    const float ZoomsEvery = 1.2f, MovesEvery = .5f;

    const float ZoomSpeed = 1.6f, MoveSpeed = 2.3f, LeanSpeed = 6;

    /// <summary>For so many units that somebody is too far out it hurries by one more, up to this.</summary>
    const float UnitsForHurry = 10, MostHurry = 5;

    /// <summary>While it comes nearer, everybody stays in sight from where it looks already, or nearly so.</summary>
    const float Daring = 1.07f;

    const float LeanTime = .8f, LeansIn = 1.25f;

    const float LongestStep = 1 / 90f;

    Vector2 goal, speed;
    float goalZoom = 1, logZoom, zoomSpeed, sinceZoom = ZoomsEvery, sinceMove = MovesEvery, leaning, mostLeaning;

    /// <summary>What is seen in the middle.</summary>
    public Vector2 Place { get; private set; }

    /// <summary>1 before the fight.</summary>
    public float Zoom { get; private set; } = 1;

    public bool IsAtRest => Zoom == 1 && Place == Vector2.Zero;

    /// <summary>Where a point of the field is seen.</summary>
    public Vector2 Show(Vector2 point) => (point - Place) * Zoom;

    /// <summary>As before the fight, at once.</summary>
    public void Rest()
    {
        (Place, goal, speed) = (default, default, default);
        (Zoom, goalZoom, logZoom, zoomSpeed, sinceZoom, sinceMove, leaning) = (1, 1, 0, 0, ZoomsEvery, MovesEvery, 0);
    }

    /// <summary>Comes as near as it can for a moment.</summary>
    public void LeanIn() => (leaning, mostLeaning) = (LeanTime, Math.Min(NearestEver, Zoom * LeansIn));

    /// <param name="fighters">Everybody who must be seen, from the feet to the top of the head.</param>
    /// <param name="view">The size of the canvas.</param>
    public void Follow(ReadOnlySpan<Area> fighters, Vector2 view, float seconds)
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

    Area Around(ReadOnlySpan<Area> fighters)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var fighter in fighters)
        {
            min = Vector2.Min(min, fighter.Min);
            var top = fighter.Max;
            if (fighters.Length <= FewFighters)
                top.Y += ClockBelow / Zoom * Math.Clamp((BesideClock - MathF.Abs(Show(fighter.Center).X)) / (BesideClock - Clock), 0, 1);
            max = Vector2.Max(max, top);
        }
        return new(min, max);
    }

    /// <summary>It is lazy, or nobody could look at it: only a picture that is clearly better is worth a movement.</summary>
    void Choose(Area all, int fighters, Vector2 view, float seconds)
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

    static Vector2 PlaceFor(Area all, float zoom, Vector2 view)
    {
        var half = view / 2 / zoom;
        var place = all.Center + new Vector2(0, (Top - Bottom) / 2 / zoom);
        var highest = Math.Max(all.Max.Y + Top / zoom, view.Y / 2 + UsualSky);
        place.Y = Math.Max(Math.Min(place.Y, highest - half.Y), half.Y - view.Y / 2 - SceneryBelow);
        return Within(place, half, view);
    }

    /// <summary>Never beyond the scenery.</summary>
    static Vector2 Within(Vector2 place, Vector2 half, Vector2 view)
    {
        var aside = Math.Max(0, SceneryAside - half.X);
        var (lowest, highest) = (half.Y - view.Y / 2 - SceneryBelow, view.Y / 2 + SceneryAbove - half.Y);
        return new(Math.Clamp(place.X, -aside, aside), Math.Clamp(place.Y, lowest, Math.Max(lowest, highest)));
    }

    void Move(Area all, Vector2 view, float seconds)
    {
        // It leans in to where the fallen will lie, and is quick enough for that.
        var hurry = leaning > 0 ? 0 : Math.Min(MostHurry, Math.Max(0, Excess(all, view)) / UnitsForHurry);
        var nearest = goalZoom > Zoom ? Math.Min(goalZoom, Math.Max(Farthest, ZoomFrom(Place, all, view) * Daring)) : goalZoom;
        Swing(ref logZoom, ref zoomSpeed, MathF.Log(nearest), (leaning > 0 ? LeanSpeed : ZoomSpeed) + hurry, seconds);
        Zoom = MathF.Exp(logZoom);
        var (x, y) = (Place.X, Place.Y);
        var moves = (leaning > 0 ? LeanSpeed : MoveSpeed) + hurry;
        Swing(ref x, ref speed.X, goal.X, moves, seconds);
        Swing(ref y, ref speed.Y, goal.Y, moves, seconds);
        Place = Within(new(x, y), view / 2 / Zoom, view);
    }

    /// <summary>Comes to its goal without swinging on.</summary>
    static void Swing(ref float value, ref float speed, float goal, float stiffness, float seconds)
    {
        speed += ((goal - value) * stiffness * stiffness - 2 * stiffness * speed) * seconds;
        value += speed * seconds;
    }

    /// <summary>How far somebody is out of the free part of the picture.</summary>
    float Excess(Area all, Vector2 view)
    {
        var (low, high) = (Show(all.Min), Show(all.Max));
        return Math.Max(
            Math.Max(-low.X, high.X) - view.X / 2 + Side,
            Math.Max(high.Y - view.Y / 2 + Top, -low.Y - view.Y / 2 + Bottom));
    }

    /// <summary>The nearest from which everybody is in sight without looking elsewhere.</summary>
    static float ZoomFrom(Vector2 place, Area all, Vector2 view)
    {
        var (low, high) = (place - all.Min, all.Max - place);
        return Math.Min(
            (view.X / 2 - Side) / Math.Max(1, Math.Max(low.X, high.X)),
            Math.Min((view.Y / 2 - Top) / Math.Max(1, high.Y), (view.Y / 2 - Bottom) / Math.Max(1, low.Y)));
    }
}
