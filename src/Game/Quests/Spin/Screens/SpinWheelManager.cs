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
    const float BrakingSegments = 1.4f;

    /// <summary>Degrees by which a peg pushes the pointer aside.</summary>
    const float MaxPointerAngle = 45;

    /// <summary>Longest step in seconds, so that the wheel visibly turns even if a frame takes longer.</summary>
    const double MaxFrameTime = .05;

    /// <summary>Seconds to look at the prize.</summary>
    const double Pause = 1;

    /// <summary>Position of the axle in the picture of the head above the wheel, from its upper left corner.</summary>
    const float HeadAxleX = 310, HeadAxleY = 600;

    readonly Node all, wheel, prizes, pointer;
    readonly Gaze gaze = new();
    readonly Bulbs bulbs = new();
    readonly ParticleNode fountain = new("fountain") { IsReusable = true, Position = new(0, 250) };
    Action? stopped;
    /// <summary>Degrees that the wheel has turned since the start of the spin, and at its end.</summary>
    float angle, targetAngle;

    public SpinWheelManager()
    {
        Size = Vector2.Zero;
        // The pointer turns around a point that is 24 below its upper edge.
        pointer = new Image("spin/pointer") { Pivot = new(.5f, 1 - 24 / 156f), Position = new(0, 388) };
        prizes = new Node { Size = Vector2.Zero };
        wheel = new Node { Size = Vector2.Zero, Children = [new Image("spin/wheel"), bulbs, prizes] };
        all = new Node
        {
            Size = Vector2.Zero,
            IgnoresPointer = true,
            Children =
            [
                CreateImage("spin/wheel-stand", 500, 60),
                wheel,
                new Image("spin/wheel-light"),
                CreateImage("spin/wheel-head", HeadAxleX, HeadAxleY),
                gaze,
                pointer,
                fountain,
            ],
        };
        Children = [all, new Rim { Clicked = StopSpin }];
        StopAt(targetAngle = GetMiddleAngle(0));
    }

    enum Phase { Resting, Swinging, Fast, Slowing }

    public bool IsWheelSpinning => State != Phase.Resting;

    Phase State { get; set; }

    public void Setup(IReadOnlyList<SpinReward> rewards) => prizes.Children =
    [
        .. rewards.Take(DailySpins.SegmentCount).Select((reward, segment) => new Node
        {
            Size = Vector2.Zero,
            Rotation = GetMiddleAngle(segment),
            Children =
            [
                new Icon(reward.Currency, 108) { Position = new(0, 212) },
                new DynamicFont(FontStyle.Button)
                {
                    FontSize = 46, Position = new(0, 128), Text = Stringonicer.MakeFancyNumberString(reward.Amount, maxValueBeforeShortening: 1000),
                },
            ],
        }),
    ];

    /// <summary>Turns until the first of these segments is at the top.</summary>
    /// <param name="segments">One for each spin. More than one adds a particle effect.</param>
    /// <param name="stopped">Called when the player has had time to see the prize. Not called if the wheel is hidden before.</param>
    public void Spin(IReadOnlyList<int> segments, Action stopped)
    {
        this.stopped = stopped;
        angle = targetAngle % 360;
        targetAngle = SpinRounds * 360 + GetMiddleAngle(segments[0]);
        State = Phase.Swinging;
        bulbs.IsFast = true;
        if (segments.Count > 1)
            fountain.Play();
        Tween.To(() => angle, TurnTo, angle - Swing, SwingTime, Ease.OutQuad, this).Then(() => State = Phase.Fast);
    }

    /// <summary>Only works while it turns fast. Later it stops soon anyway.</summary>
    public void StopSpin()
    {
        if (State != Phase.Fast)
            return;
        State = Phase.Slowing;
        // At this speed nobody sees that the wheel skips the turns in between.
        angle = targetAngle - BrakingSegments * 360 / DailySpins.SegmentCount;
    }

    protected override void OnUpdate()
    {
        if (State is not (Phase.Fast or Phase.Slowing))
            return;
        var seconds = (float)Math.Min(Stage!.Loop.DeltaTime, MaxFrameTime);
        var slowingDistance = SlowRounds * 360 + targetAngle % 360;
        var remaining = targetAngle - angle;
        if (State == Phase.Fast && remaining <= slowingDistance)
            State = Phase.Slowing;
        var speed = State == Phase.Fast ? SpinSpeed : MinSpinSpeed + (SpinSpeed - MinSpinSpeed) * remaining / slowingDistance;
        TurnTo(MathF.Min(targetAngle, angle + speed * seconds));
        if (angle >= targetAngle)
            Stop();
    }

    /// <summary>A hidden wheel goes to its final position at once.</summary>
    protected override void OnDeactivated()
    {
        this.StopAnimations();
        StopAt(targetAngle);
    }

    static float GetMiddleAngle(int segment) => (segment + .5f) * 360 / DailySpins.SegmentCount;

    static Image CreateImage(string picture, float left, float above) => new(picture) { Pivot = new(0, 1), Position = new(-left, above) };

    void TurnTo(float newAngle)
    {
        const float SegmentAngle = 360f / DailySpins.SegmentCount;
        if (MathF.Floor(newAngle / SegmentAngle) > MathF.Floor(angle / SegmentAngle))
            Sounds.Play("Spin_Tick");
        angle = newAngle;
        wheel.Rotation = -angle;
        // A peg pushes the pointer aside over the first quarter of a segment, and releases it over the second.
        var passedQuarters = (angle % SegmentAngle + SegmentAngle) % SegmentAngle / (SegmentAngle / 4);
        pointer.Rotation = MaxPointerAngle * MathF.Max(0, 1 - MathF.Abs(passedQuarters - 1));
        gaze.Follow(passedQuarters / 4);
    }

    void Stop()
    {
        StopAt(targetAngle);
        Sounds.Play("Spin_Win");
        new Sequence(all).Append(all.MoveYTo(-4, .05)).Append(all.MoveYTo(0, .3, Ease.OutElastic)).Start();
        all.Add(new ParticleNode("confetti") { Position = new(0, 300) });
        this.After(Pause, () => stopped?.Invoke());
    }

    void StopAt(float finalAngle)
    {
        State = Phase.Resting;
        bulbs.IsFast = false;
        fountain.Stop();
        angle = finalAngle;
        TurnTo(finalAngle);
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
        /// <summary>How far the pupils move to each side.</summary>
        const float Reach = 13;

        /// <summary>Units per second for each unit that remains, so they slow down towards their target.</summary>
        const float Speed = 16;

        float targetOffset, offset;

        public Gaze() => (Size, IgnoresPointer) = (Vector2.Zero, true);

        /// <param name="progress">The fraction of a segment that has passed the pointer, from 0 to 1.</param>
        public void Follow(float progress) => targetOffset = Reach * 2 * (progress < .5f ? progress : progress - 1);

        protected override void OnUpdate()
        {
            if (MathF.Abs(targetOffset - offset) < .05f)
                return;
            offset += (targetOffset - offset) * MathF.Min(1, Speed * (float)Stage!.Loop.DeltaTime);
            Invalidate();
        }

        protected override void OnDraw(DrawContext context)
        {
            DrawEye(context, 244 - HeadAxleX);
            DrawEye(context, 376 - HeadAxleX);
        }

        void DrawEye(DrawContext context, float x)
        {
            const float Y = 162 - HeadAxleY;
            var canvas = context.Canvas;
            canvas.DrawOval(x + offset, Y, 12, 17, Paints.Fill(Palette.Ink.MultiplyAlpha(context.Alpha)));
            canvas.DrawCircle(x + offset - 4, Y - 8, 5, Paints.Fill(SKColors.White.MultiplyAlpha(context.Alpha)));
        }
    }

    /// <summary>Lights that run around the rim, faster while the wheel turns.</summary>
    sealed class Bulbs : Node
    {
        /// <summary>One bulb in four is lit.</summary>
        const int Spacing = 4;

        const float Radius = 347;

        static readonly SKColor glow = Palette.Gold.WithAlpha(110);
        double phase;

        public Bulbs() => Size = Vector2.Zero;

        public bool IsFast { get; set; }

        protected override void OnUpdate()
        {
            var previous = (int)phase;
            phase = (phase + Stage!.Loop.DeltaTime * (IsFast ? 14 : 1.5)) % Spacing;
            if ((int)phase != previous)
                Invalidate();
        }

        protected override void OnDraw(DrawContext context)
        {
            // Two bulbs between each pair of pegs.
            for (var bulb = 0; bulb < 2 * DailySpins.SegmentCount; bulb++)
            {
                if (bulb % Spacing != (int)phase)
                    continue;
                var angle = (bulb / 2 * 360 / DailySpins.SegmentCount + (bulb % 2 == 0 ? 15 : 30)) * MathF.PI / 180;
                var (x, y) = (Radius * MathF.Sin(angle), -Radius * MathF.Cos(angle));
                context.Canvas.DrawCircle(x, y, 24, Paints.Fill(glow.MultiplyAlpha(context.Alpha)));
                context.Canvas.DrawCircle(x, y, 9, Paints.Fill(Palette.NextValue.MultiplyAlpha(context.Alpha)));
            }
        }
    }
}
