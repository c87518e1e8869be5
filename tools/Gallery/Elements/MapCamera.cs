namespace Gallery;

/// <summary>A strip of land to drag: it swings on, gives way a little beyond its ends, and can be held at a place.</summary>
sealed class MapCamera() : Entry("Elements")
{
    static readonly (string Icon, float X)[] sights = [("chest", -1300), ("trophy", -500), ("portal", 350), ("crown", 1250)];

    public override Node Create()
    {
        var camera = new ScrollableContent(new(new(-1700, -540), new(1700, 540))) { ElasticOverlapPadding = new(200, 60), Inertia = .8f };
        Hills[] hills = [new(.3f, 620, Palette.PanelEdge), new(.6f, 480, Palette.PanelTop), new(1, 330, Palette.PanelBottom)];
        camera.Moved += () =>
        {
            foreach (var hill in hills)
                hill.Camera = camera.Camera;
        };
        var world = new WorldView { VisibleSize = new(0, 1080), Children = [camera] };
        foreach (var (icon, x) in sights)
            world.Add(new Icon(icon, 200) { Position = new(x, -180) });
        return new Node { PinnedTo = Anchors.Fill, Children = [new NightSky(), .. hills, world, Buttons(camera)] };
    }

    public override void Use(TestStage stage, Node shown) => stage.Drag(new(1700, 700), new Vector2(300, 700));

    static Row Buttons(ScrollableContent camera) => new(24)
    {
        PinnedTo = Anchors.Bottom,
        Position = new(0, 40),
        Children =
        [
            .. sights.Select(sight => new TextButton(ButtonColor.Gold)
            {
                Icon = sight.Icon,
                Clicked = () => camera.LockPosition(new(sight.X, 0)),
            }),
            new TextButton(ButtonColor.Green) { Text = "Let go", Clicked = camera.UnlockPosition },
        ],
    };

    /// <summary>Hills that follow the camera, the nearer ones faster.</summary>
    sealed class Hills : Node
    {
        readonly float nearness;
        readonly float height;
        readonly SKColor color;

        public Hills(float nearness, float height, SKColor color)
        {
            (this.nearness, this.height, this.color) = (nearness, height, color);
            PinnedTo = Anchors.Fill;
        }

        public Vector2 Camera { get; set => SetAndRedraw(ref field, value); }

        protected override void OnDraw(DrawContext context)
        {
            using var outline = new SKPathBuilder();
            outline.MoveTo(0, Size.Y);
            for (var x = 0f; x <= Size.X + 20; x += 20)
            {
                var place = (x - Size.X / 2 + Camera.X * nearness) / 1000;
                var top = height + 60 * MathF.Sin(place * 5 + height) + 25 * MathF.Sin(place * 13);
                outline.LineTo(x, Size.Y - top + Camera.Y * nearness);
            }
            outline.LineTo(Size.X, Size.Y);
            using var path = outline.Detach();
            context.Canvas.DrawPath(path, Paints.Fill(color));
        }
    }
}
