/*
 * Draws a lift that travels between two floors without end. OnUpdate derives the position from the
 * clock of the stage alone, then moves the cage and turns the wheel to match. The rope is a child
 * node that reads the same depth when it draws, so it ends where the cage is.
 */
namespace Brindlefog;

/// <summary>The lift between the two floors. It always goes up and down.</summary>
sealed class Lift : Node
{
    public static readonly Vector2 DesignSize = new(200, 1080);

    /// <summary>
    /// The rope ends at 380 with the cage at the top, and at 380 + 444 = 824 at the bottom.
    /// </summary>
    const float TravelDistance = 444, RopeTop = 60, RopeEnd = 380, RopeX = 112;

    /// <summary>Seconds.</summary>
    const double RideTime = 8, RestTime = 3;

    readonly Image cage;
    readonly Image wheel;

    /// <summary>The distance of the cage from the upper floor.</summary>
    float depth;

    public Lift()
    {
        Size = DesignSize;
        IgnoresPointer = true;
        Children =
        [
            CreatePart("shaft"), CreatePart("landings"), CreatePart("bat"),
            new Rope(this),
            (cage = CreatePart("cage")), CreatePart("gear"), (wheel = CreatePart("wheel")), CreatePart("roof"),
        ];
        wheel.Pivot = new(.5f);
        wheel.At(104, 56);
    }

    protected override void OnUpdate()
    {
        // Down, a rest, up again, and another rest.
        var time = Stage!.Loop.Time % (2 * (RideTime + RestTime));
        // A cycle lasts 22 seconds. At 4 the cage is halfway down, at depth 222; from 8 to 11 it
        // rests below. At 15 it is halfway up, and from 19 to 22 the clamp holds it at the top.
        var isGoingUp = time > RideTime + RestTime;
        var progress = (float)Math.Clamp((time - (isGoingUp ? RideTime + RestTime : 0)) / RideTime, 0, 1);
        progress = Ease.SmoothStep(progress);
        var newDepth = TravelDistance * (isGoingUp ? 1 - progress : progress);
        // During a rest nothing moves, so the cage and wheel are left alone.
        if (newDepth == depth)
            return;
        // Moved by the difference, because the cage starts at the offset of its picture and not at
        // 0. So depth may only be overwritten afterwards.
        cage.Position += new Vector2(0, depth - newDepth);
        wheel.Rotation = newDepth * 1.6f;
        depth = newDepth;
    }

    static Image CreatePart(string name)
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
