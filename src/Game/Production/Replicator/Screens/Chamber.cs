namespace Brindlefog;

/// <summary>
/// A chamber of the replicator: a glass with a minion and its copy. The pipe above continues in the next chamber.
/// </summary>
sealed class Chamber : Node
{
    public static readonly Vector2 DesignSize = new(376, 900);

    const float FloorY = 516, CenterX = 188;

    static readonly SKColor copyTint = new(0xff7fb8f0);

    readonly Cutout glassBack = CreatePart("glass_back"), glassFront = CreatePart("glass_front"), light = CreatePart("done_light"), plate = CreatePart("stand_here");
    readonly AnimatedSprite bell = new AnimatedSprite("replicator/chamber#bell")
    {
        Transform = static (canvas, time) => canvas.RotateDegrees(time % 2 < .7f ? 5 * MathF.Sin(time * 38) : 0, 188, 100),
    }.At(0, 0);

    readonly Image crate = new Image("replicator/crate") { IgnoresPointer = true }.At(0, 0);
    readonly Water water = new();
    readonly Node minions = new() { PinnedTo = Anchors.Fill, IgnoresPointer = true };

    /// <param name="hasHousing">Whether there is a housing for the controls below the glass.</param>
    public Chamber(bool hasHousing = true)
    {
        Size = DesignSize;
        IgnoresPointer = true;
        Children = [CreatePart("pipe"), glassBack, light, plate, water, minions, water.Bubbles, glassFront, bell, crate];
        if (hasHousing)
            Add(CreatePart("housing"));
        State = ReplicatorSlotUI.State.Free;
    }

    public ReplicatorSlotUI.State State
    {
        get;
        set
        {
            field = value;
            crate.Active = value == ReplicatorSlotUI.State.ForSale;
            glassBack.Active = glassFront.Active = !crate.Active;
            plate.Active = value == ReplicatorSlotUI.State.Free;
            water.Active = water.Bubbles.Active = value == ReplicatorSlotUI.State.Running;
            light.Active = bell.Active = value == ReplicatorSlotUI.State.Finished;
            ShowMinions();
        }
    }

    public FigureLook? Minion
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            ShowMinions();
        }
    }

    /// <summary>The remaining part of the duration, from 1 to 0. The water sinks with it, and the copy gets clearer.</summary>
    public float RemainingFraction
    {
        get;
        set
        {
            field = value;
            water.Level = value;
            FadeCopy();
        }
    }

    /// <summary>Whether the plate for the minion is visible. Setting <see cref="State"/> resets it.</summary>
    public bool IsPlateVisible { set => plate.Active = value; }

    /// <summary>Only the pipe, for where there is no chamber.</summary>
    public static Cutout Pipe() => CreatePart("pipe_run");

    static Cutout CreatePart(string name) => new Cutout("replicator/chamber#" + name).At(0, 0);

    void ShowMinions()
    {
        minions.Children = (Minion, State) switch
        {
            // The first minion is the copy: FadeCopy relies on it.
            ({ } look, ReplicatorSlotUI.State.Running) =>
                [CreateMinion(look, CenterX + 46, 250, isMirrored: false), CreateMinion(look, CenterX - 46, 250, isMirrored: false)],
            ({ } look, ReplicatorSlotUI.State.Finished) =>
                [CreateMinion(look, CenterX + 66, 220, isMirrored: true), CreateMinion(look, CenterX - 66, 220, isMirrored: false)],
            _ => [],
        };
        FadeCopy();
    }

    void FadeCopy()
    {
        if (State != ReplicatorSlotUI.State.Running || minions.Children is not [FigureNode copy, ..])
            return;
        copy.Alpha = .75f - .45f * RemainingFraction;
        copy.Figure.Tint = copyTint.Lerp(SKColors.White, 1 - RemainingFraction);
    }

    static FigureNode CreateMinion(FigureLook look, float x, float height, bool isMirrored)
    {
        var minion = new FigureNode(look) { Size = new(height * 1.1f, height), IgnoresPointer = true }.At(x - height * .55f, FloorY - height);
        minion.Figure.Mirrored = isMirrored;
        return minion;
    }

    /// <summary>The water in the glass. Its level shows the remaining time.</summary>
    sealed class Water : Node
    {
        const float Top = 230, Depth = 250, WaveLength = 180;

        static readonly SKPath glass = SKPath.ParseSvgPathData("M32,532 V270 Q32,128 188,128 Q344,128 344,270 V532 Z");

        static readonly Sprite liquid = Sprite.Get("replicator/chamber#liquid");

        float level;

        public Water()
        {
            IgnoresPointer = true;
            this.Fill();
            Bubbles = new RisingBubbles(this);
        }

        /// <summary>A node of its own, because the bubbles are in front of the minions.</summary>
        public Node Bubbles { get; }

        /// <summary>1 is full, 0 is empty.</summary>
        public float Level
        {
            set
            {
                level = value;
                Invalidate();
            }
        }

        float Surface => Top + Depth * (1 - level);

        protected override void OnUpdate() => Invalidate();

        protected override void OnDraw(DrawContext context)
        {
            var canvas = context.Canvas;
            canvas.Save();
            canvas.ClipPath(glass, antialias: true);
            canvas.Translate((float)(context.Time * 40 % WaveLength), Surface - Top);
            liquid.Draw(canvas, context.Alpha);
            canvas.Restore();
        }

        sealed class RisingBubbles : Node
        {
            static readonly SKColor foam = new(0xffe2f6ff);

            /// <summary>The speed is how often a bubble rises in a second.</summary>
            static readonly (float X, float Size, float Speed)[] bubbles =
                [(86, 9, .21f), (108, 13, .16f), (292, 11, .19f), (270, 7, .27f), (74, 8, .24f), (304, 12, .14f), (240, 7, .3f)];

            readonly Water water;

            public RisingBubbles(Water water)
            {
                this.water = water;
                IgnoresPointer = true;
                this.Fill();
            }

            protected override void OnDraw(DrawContext context)
            {
                var distance = FloorY - 20 - water.Surface;
                for (var i = 0; i < bubbles.Length; i++)
                {
                    var (x, size, speed) = bubbles[i];
                    var age = (float)((context.Time * speed + i * .37) % 1);
                    var alpha = context.Alpha * MathF.Min(1, 8 * MathF.Min(age, 1 - age));
                    context.Canvas.DrawCircle(x + 5 * MathF.Sin(age * 14 + i), FloorY - 10 - distance * age, size, Paints.Stroke(foam.MultiplyAlpha(alpha), 5));
                }
            }
        }
    }
}
