namespace Brindlefog;

/// <summary>The lift between the two floors. It always goes up and down.</summary>
sealed class Lift : Node
{
    public static readonly Vector2 DesignSize = new(200, 1080);

    const float Way = 444, RopeTop = 60, RopeEnd = 380, RopeX = 112;
    const double Ride = 8, Rest = 3;

    readonly Image cage;
    readonly Image wheel;
    float depth;

    public Lift()
    {
        Size = DesignSize;
        IgnoresPointer = true;
        Children = [Part("shaft"), Part("landings"), Part("bat"), new Rope(this), (cage = Part("cage")), Part("gear"), (wheel = Part("wheel")), Part("roof")];
        wheel.Pivot = new(.5f);
        wheel.At(104, 56);
    }

    protected override void OnUpdate()
    {
        var time = Stage!.Loop.Time % (2 * (Ride + Rest));
        var isDown = time > Ride + Rest;
        var way = (float)Math.Clamp((time - (isDown ? Ride + Rest : 0)) / Ride, 0, 1);
        way = way * way * (3 - 2 * way);
        var now = Way * (isDown ? 1 - way : way);
        if (now == depth)
            return;
        cage.Position += new Vector2(0, depth - now);
        wheel.Rotation = now * 1.6f;
        depth = now;
    }

    static Image Part(string name)
    {
        var picture = Pictures.Get("mine/lift#" + name);
        return new Image(picture) { IgnoresPointer = true }.At(picture.Bounds.Left, picture.Bounds.Top);
    }

    sealed class Rope : Node
    {
        static readonly SKColor hemp = new(0xffcbb48a);

        readonly Lift lift;

        public Rope(Lift lift)
        {
            this.lift = lift;
            IgnoresPointer = true;
            this.Fill();
        }

        protected override void OnUpdate() => Invalidate();

        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawLine(RopeX, RopeTop, RopeX, RopeEnd + lift.depth, Paints.Stroke(hemp.MultiplyAlpha(context.Alpha), 4));
    }
}
