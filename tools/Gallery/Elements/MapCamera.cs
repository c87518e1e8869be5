/*
 * Combines a scrollable world with three layers of hills that move at different speeds and so give
 * an impression of depth. The hills are outside the world view and don't scroll by themselves: the
 * camera's Moved event copies its position to each of them, which redraws them. The buttons lock
 * the camera at a landmark or release it.
 */
namespace Gallery;

/// <summary>A strip of land to drag. It moves on when released, can be pulled a little beyond its ends, and can be locked at a position.</summary>
sealed class MapCamera() : Entry("Elements")
{
    /// <summary>
    /// The positions must lie within the camera's range from -1700 to 1700.
    /// </summary>
    static readonly (string Icon, float X)[] landmarks = [("chest", -1300), ("trophy", -500), ("portal", 350), ("crown", 1250)];

    public override Node Create()
    {
        var camera = new ScrollableContent(new(new(-1700, -540), new(1700, 540))) { ElasticOverlapPadding = new(200, 60), Inertia = .8f };
        // From back to front. Nearer hills are lower, so those behind them stay visible.
        Hills[] hills = [new(.3f, 620, Palette.PanelEdge), new(.6f, 480, Palette.PanelTop), new(1, 330, Palette.PanelBottom)];
        camera.Moved += () =>
        {
            foreach (var hill in hills)
                hill.Camera = camera.Camera;
        };
        var world = new WorldView { VisibleSize = new(0, 1080), Children = [camera] };
        foreach (var (icon, x) in landmarks)
            world.Add(new Icon(icon, 200) { Position = new(x, -180) });
        return new Node { PinnedTo = Anchors.Fill, Children = [new NightSky(), .. hills, world, Buttons(camera)] };
    }

    /// <summary>
    /// Drags 1400 units to the left, so a picture shows the scene after a movement.
    /// </summary>
    public override void Use(TestStage stage, Node shown) => stage.Drag(new(1700, 700), new Vector2(300, 700));

    static Row Buttons(ScrollableContent camera) => new(24)
    {
        PinnedTo = Anchors.Bottom,
        Position = new(0, 40),
        Children =
        [
            .. landmarks.Select(landmark => new TextButton(ButtonColor.Gold)
            {
                Icon = landmark.Icon,
                Clicked = () => camera.LockPosition(new(landmark.X, 0)),
            }),
            new TextButton(ButtonColor.Green) { Text = "Let go", Clicked = camera.UnlockPosition },
        ],
    };

    /// <summary>Hills that follow the camera. Those in front are faster.</summary>
    sealed class Hills : Node
    {
        readonly float speed;
        readonly float height;
        readonly SKColor color;

        public Hills(float speed, float height, SKColor color)
        {
            (this.speed, this.height, this.color) = (speed, height, color);
            PinnedTo = Anchors.Fill;
        }

        /// <summary>
        /// Setting it redraws the hills, as OnDraw computes their outline from it.
        /// </summary>
        public Vector2 Camera { get; set => SetAndRedraw(ref field, value); }

        protected override void OnDraw(DrawContext context)
        {
            using var outline = new SKPathBuilder();
            outline.MoveTo(0, Size.Y);
            // Goes one step further than the width, so the outline reaches the right edge even if
            // the width isn't a multiple of 20.
            for (var x = 0f; x <= Size.X + 20; x += 20)
            {
                // Moving the camera by 100 shifts hills with a speed of 0.3 by 30 units to the
                // left.
                var angle = (x - Size.X / 2 + Camera.X * speed) / 1000;
                // Two waves keep the top within 85 units of the height. The height also shifts the
                // first wave, so the layers don't run in parallel.
                var top = height + 60 * MathF.Sin(angle * 5 + height) + 25 * MathF.Sin(angle * 13);
                outline.LineTo(x, Size.Y - top + Camera.Y * speed);
            }
            // Together with the starting point at the bottom left, this closes the area below the
            // hills for filling.
            outline.LineTo(Size.X, Size.Y);
            using var path = outline.Detach();
            context.Canvas.DrawPath(path, Paints.Fill(color));
        }
    }
}
