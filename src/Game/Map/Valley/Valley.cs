namespace Brindlefog;

/// <summary>
/// The landscape of the map, in layers and wider than the window. It scrolls by dragging, with the wheel or with the arrow keys.
/// Positions are in canvas units from the lower left corner. Objects further down are drawn in front.
/// </summary>
sealed class Valley : WorldView
{
    public const float TotalWidth = 3400, TotalHeight = Engine.Stage.Height;

    /// <summary>Wider than the valley, because the foreground scrolls faster.</summary>
    const float FrontWidth = 3640;

    /// <summary>
    /// Y positions of the layers, which decide the drawing order. The houses of the upper road are between Upper and Lower, those of the
    /// lower road in front of Lower.
    /// </summary>
    const float Sky = 2000, Mountains = 1900, FarHills = 1800, NearHills = 1700, FarFog = 1600, Upper = 1500, UpperFog = 600,
        LowerFog = 390, Lower = 370, NearFog = -10, Front = -20;

    /// <summary>Scales of the fog's height. There are only three, because an image is cached for each size.</summary>
    const float Thin = .85f, Normal = 1, Thick = 1.4f;

    /// <summary>Units per second while an arrow key is held, and after one notch of the wheel.</summary>
    const float KeySpeed = 900, WheelSpeed = 1100;

    static readonly string[] layers = ["mountains", "far_hills", "near_hills", "upper", "lower", "foreground"];

    float previousWidth;
    int scrollCount;

    public Valley()
    {
        VisibleSize = new(0, TotalHeight);
        Children =
        [
            new ValleySky { Position = new(0, Sky) },
            new ValleyLayer("mountains", parallax: .15f, Mountains),
            new ValleyLayer("far_hills", parallax: .3f, FarHills),
            new ValleyLayer("near_hills", parallax: .6f, NearHills),
            new FogLayer(parallax: .75f, FarFog, (60, 490, Thick), (960, 490, Thick), (1740, 490, Thick), (2560, 490, Thick), (3360, 490, Thick)),
            new ValleyLayer("upper", parallax: 1, Upper),
            new Brook(Upper - 1, "M1779 452 C1789 505 1796 534 1820 580 C1852 630 1880 686 1892 740", count: 5, bridge: (555, 645)),
            new FogLayer(
                parallax: 1, UpperFog,
                (200, 560, Normal), (1010, 540, Thin), (1640, 556, Thin), (2240, 548, Thin), (2590, 548, Thin), (3300, 560, Normal)),
            new FogLayer(
                parallax: 1, LowerFog,
                (60, 806, Thick), (640, 776, Thick), (1240, 790, Thick), (1850, 776, Thick), (2450, 800, Thick), (3040, 776, Thick), (3420, 806, Thick)),
            new ValleyLayer("lower", parallax: 1, Lower),
            new Brook(Lower - 1, "M1918 742 C1940 800 1946 850 1948 892 C1948 960 1948 1010 1940 1076", count: 6, bridge: (885, 995)),
            new Lights(Lower - 2),
            new FogLayer(parallax: 1.05f, NearFog, (300, 1076, Normal), (1240, 1076, Thin), (2160, 1076, Normal), (3100, 1076, Thin)),
            new ValleyLayer("foreground", parallax: 1.15f, Front, FrontWidth),
            Scrolling,
        ];
        Pointer.Wheel = e => ScrollAt((e.WheelDelta.X - e.WheelDelta.Y) * WheelSpeed);
    }

    public ScrollableContent Scrolling { get; } = new(new(Vector2.Zero, new(TotalWidth, TotalHeight))) { ElasticOverlapPadding = new(120, 0), Inertia = 1.1f };

    /// <summary>The X position of the canvas's left edge in the valley.</summary>
    internal float ScrollOffset => CameraPosition.X - Size.X / 2;

    /// <summary>Scrolls to a position even while the player is dragging, and returns control afterwards.</summary>
    /// <param name="x">From the left edge of the valley.</param>
    public void ScrollTo(float x)
    {
        var half = Size.X / 2;
        Scrolling.LockPosition(new(Math.Clamp(x, half, TotalWidth - half), TotalHeight / 2));
        var scroll = ++scrollCount;
        this.After(1.2, () =>
        {
            if (scroll == scrollCount)
                Scrolling.UnlockPosition();
        });
    }

    internal bool HasDoorAt(Vector2 canvasPoint) => this.FindDescendants<MapBuildingButton>().Any(house => house.HasDoorAt(canvasPoint));

    /// <summary>
    /// The visible X range of a layer that scrolls at this fraction of the ground's speed. The window can be wider than the
    /// canvas.
    /// </summary>
    internal (float From, float To) GetVisibleRange(float parallax)
    {
        var window = Stage!.WindowArea;
        var from = ScrollOffset * parallax + window.Min.X;
        return (from, from + window.Size.X);
    }

    /// <summary>Loads and renders the landscape and its houses in advance, on background threads.</summary>
    /// <param name="scale">Pixels per unit.</param>
    public static Task Prepare(float scale) => Task.Run(() =>
    {
        Parallel.ForEach(layers, layer =>
        {
            foreach (var piece in ValleyLayer.PiecesOf(layer, layer == "foreground" ? FrontWidth : TotalWidth))
                piece.Prepare(scale);
        });
        Parallel.ForEach(["map#moon", "map#fog_roll", .. HousePicture.Drawings], name => Pictures.Get(name));
        Sprite.Prepare(HousePicture.MovingParts.Append("map#wisp").Select(Sprite.Get), scale).Wait();
    });

    protected override void OnFirstUpdate() => (CameraPosition, previousWidth) = (Size / 2, Size.X);

    protected override void OnUpdate()
    {
        Invalidate();
        if (previousWidth != Size.X)
        {
            // The window's width has changed: keep the left edge where it was.
            CameraPosition = CameraPosition with { X = CameraPosition.X + (Size.X - previousWidth) / 2 };
            previousWidth = Size.X;
        }
        var keys = Stage!.Keyboard;
        var direction = (keys.IsHeld(Key.Right) ? 1 : 0) - (keys.IsHeld(Key.Left) ? 1 : 0);
        if (direction != 0 && IsInFront)
            ScrollAt(direction * KeySpeed);
    }

    /// <summary>Whether no popup covers the valley.</summary>
    bool IsInFront => Stage!.Pointer.HitTest(CanvasCenter) is { } top && (top == this || top.FindAncestor<Valley>() == this);

    void ScrollAt(float speed)
    {
        if (speed < 0 ? !Scrolling.IsAtLeft : !Scrolling.IsAtRight)
            Scrolling.Push(new(speed, 0));
    }
}
