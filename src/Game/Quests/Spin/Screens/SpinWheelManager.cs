namespace Brindlefog;

/// <summary>
/// The wheel of fortune. It swings back, turns fast, and slows down over its last two turns. The result is known from the start.
/// Positioned by its axle.
/// </summary>
public sealed class SpinWheelManager : Node
{
    /// <summary>In degrees per second.</summary>
    const float SpinSpeed = 540, MinSpinSpeed = 34;

    const int SpinRounds = 4, SlowRounds = 2;

    /// <summary>Degrees by which it swings back at first.</summary>
    const float Swing = 6;
    const double SwingTime = .25;

    /// <summary>Segments that it still turns after the player has stopped it.</summary>
    const float Brake = 1.4f;

    /// <summary>Degrees by which a peg pushes the pointer aside.</summary>
    const float Flick = 45;

    /// <summary>Longest step in seconds, so that the wheel visibly turns even if a frame takes longer.</summary>
    const double LongestFrame = .05;

    /// <summary>Seconds to look at the prize.</summary>
    const double Pause = 1;

    readonly Node all, wheel, prizes, pointer;
    readonly Gaze gaze = new();
    readonly Bulbs bulbs = new();
    readonly ParticleNode plenty = new("fountain") { IsReusable = true, Position = new(0, 250) };
    Action? stopped;
    float way, goal;

    public SpinWheelManager()
    {
        Size = Vector2.Zero;
        pointer = new Image("spin/pointer") { Pivot = new(.5f, 1 - 24 / 156f), Position = new(0, 388) };
        prizes = new Node { Size = Vector2.Zero };
        wheel = new Node { Size = Vector2.Zero, Children = [new Image("spin/wheel"), bulbs, prizes] };
        all = new Node
        {
            Size = Vector2.Zero,
            IgnoresPointer = true,
            Children =
            [
                Drawn("spin/wheel-stand", 500, 60),
                wheel,
                new Image("spin/wheel-light"),
                Drawn("spin/wheel-head", 310, 600),
                gaze,
                pointer,
                plenty,
            ],
        };
        Children = [all, new Rim { Clicked = StopSpin }];
        Rest(goal = 180f / DailySpins.SegmentCount);
    }

    enum Phase { Resting, Swinging, Fast, Slowing }

    public bool IsWheelSpinning => State != Phase.Resting;

    Phase State { get; set; }

    public void Setup(IReadOnlyList<SpinReward> rewards) => prizes.Children =
    [
        .. rewards.Take(DailySpins.SegmentCount).Select((reward, board) => new Node
        {
            Size = Vector2.Zero,
            Rotation = MiddleOf(board),
            Children =
            [
                new Icon(reward.Currency, 108) { Position = new(0, 212) },
                new DynamicFont(FontStyle.Button) { FontSize = 46, Position = new(0, 128), Text = Stringonicer.MakeFancyNumberString(reward.Amount, maxValueBeforeShortening: 1000) },
            ],
        }),
    ];

    /// <summary>Turns until the first of these segments is at the top.</summary>
    /// <param name="segments">One for each spin. More than one adds a particle effect.</param>
    /// <param name="stopped">Called when the player has had time to see the prize. Not called if the wheel is hidden before.</param>
    public void Spin(IReadOnlyList<int> segments, Action stopped)
    {
        this.stopped = stopped;
        way = goal % 360;
        goal = SpinRounds * 360 + MiddleOf(segments[0]);
        State = Phase.Swinging;
        bulbs.IsFast = true;
        if (segments.Count > 1)
            plenty.Play();
        var start = way;
        Tween.To(() => way, TurnUpTo, start - Swing, SwingTime, Ease.OutQuad, this).Then(() => State = Phase.Fast);
    }

    /// <summary>Only works while it turns fast. Later it stops soon anyway.</summary>
    public void StopSpin()
    {
        if (State != Phase.Fast)
            return;
        State = Phase.Slowing;
        way = goal - Brake * 360 / DailySpins.SegmentCount;
    }

    protected override void OnUpdate()
    {
        if (State is not (Phase.Fast or Phase.Slowing))
            return;
        var seconds = (float)Math.Min(Stage!.Loop.DeltaTime, LongestFrame);
        var slow = SlowRounds * 360 + goal % 360;
        var left = goal - way;
        if (State == Phase.Fast && left <= slow)
            State = Phase.Slowing;
        var speed = State == Phase.Fast ? SpinSpeed : MinSpinSpeed + (SpinSpeed - MinSpinSpeed) * left / slow;
        TurnUpTo(MathF.Min(goal, way + speed * seconds));
        if (way >= goal)
            Stop();
    }

    /// <summary>A hidden wheel goes to its final position at once.</summary>
    protected override void OnDeactivated()
    {
        this.StopAnimations();
        Rest(goal);
    }

    static float MiddleOf(int board) => (board + .5f) * 360 / DailySpins.SegmentCount;

    static Image Drawn(string picture, float left, float above) => new(picture) { Pivot = new(0, 1), Position = new(-left, above) };

    void TurnUpTo(float to)
    {
        const float Board = 360f / DailySpins.SegmentCount;
        if (MathF.Floor(to / Board) > MathF.Floor(way / Board))
            Sounds.Play("Spin_Tick");
        way = to;
        wheel.Rotation = -way;
        // A peg pushes the pointer aside over the first quarter of a segment, and releases it over the second.
        var passed = (way % Board + Board) % Board / (Board / 4);
        pointer.Rotation = Flick * MathF.Max(0, 1 - MathF.Abs(passed - 1));
        gaze.Follow(passed / 4);
    }

    void Stop()
    {
        Rest(goal);
        Sounds.Play("Spin_Win");
        new Sequence(all).Append(all.MoveYTo(-4, .05)).Append(all.MoveYTo(0, .3, Ease.OutElastic)).Start();
        all.Add(new ParticleNode("confetti") { Position = new(0, 300) });
        this.After(Pause, () => stopped?.Invoke());
    }

    void Rest(float at)
    {
        State = Phase.Resting;
        bulbs.IsFast = false;
        plenty.Stop();
        way = at;
        TurnUpTo(at);
    }

    /// <summary>The clickable area, as round as the wheel.</summary>
    sealed class Rim : Button
    {
        const float Radius = 380;

        public Rim() => Size = new(2 * Radius);

        public override bool Contains(Vector2 canvasPoint) => CanvasToLocal(canvasPoint).Length() <= Radius;
    }

    /// <summary>The pupils of the head above the wheel. They follow a peg, and then return to the next one.</summary>
    sealed class Gaze : Node
    {
        const float Reach = 13, Pace = 16;

        float wanted, look;

        public Gaze() => (Size, IgnoresPointer) = (Vector2.Zero, true);

        /// <param name="passed">The part of a segment that has passed the pointer, from 0 to 1.</param>
        public void Follow(float passed) => wanted = Reach * 2 * (passed < .5f ? passed : passed - 1);

        protected override void OnUpdate()
        {
            if (MathF.Abs(wanted - look) < .05f)
                return;
            look += (wanted - look) * MathF.Min(1, Pace * (float)Stage!.Loop.DeltaTime);
            Invalidate();
        }

        protected override void OnDraw(DrawContext context)
        {
            Eye(context, 244 - 310);
            Eye(context, 376 - 310);
        }

        void Eye(DrawContext context, float x)
        {
            const float Up = 162 - 600;
            var canvas = context.Canvas;
            canvas.DrawOval(x + look, Up, 12, 17, Paints.Fill(Palette.Ink.MultiplyAlpha(context.Alpha)));
            canvas.DrawCircle(x + look - 4, Up - 8, 5, Paints.Fill(SKColors.White.MultiplyAlpha(context.Alpha)));
        }
    }

    /// <summary>Lights that run around the rim, faster while the wheel turns.</summary>
    sealed class Bulbs : Node
    {
        const int Each = 4;
        const float Radius = 347;

        static readonly SKColor glow = Palette.Gold.WithAlpha(110);
        double place;

        public Bulbs() => Size = Vector2.Zero;

        public bool IsFast { get; set; }

        protected override void OnUpdate()
        {
            var before = (int)place;
            place = (place + Stage!.Loop.DeltaTime * (IsFast ? 14 : 1.5)) % Each;
            if ((int)place != before)
                Invalidate();
        }

        protected override void OnDraw(DrawContext context)
        {
            // Two bulbs between each pair of pegs.
            for (var bulb = 0; bulb < 2 * DailySpins.SegmentCount; bulb++)
            {
                if (bulb % Each != (int)place)
                    continue;
                var angle = (bulb / 2 * 45 + (bulb % 2 == 0 ? 15 : 30)) * MathF.PI / 180;
                var (x, y) = (Radius * MathF.Sin(angle), -Radius * MathF.Cos(angle));
                context.Canvas.DrawCircle(x, y, 24, Paints.Fill(glow.MultiplyAlpha(context.Alpha)));
                context.Canvas.DrawCircle(x, y, 9, Paints.Fill(Palette.NextValue.MultiplyAlpha(context.Alpha)));
            }
        }
    }
}
