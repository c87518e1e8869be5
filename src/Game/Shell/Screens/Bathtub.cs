namespace Brindlefog;

/// <summary>The bathtub in the fog, with five passengers and a rubber duck.</summary>
public sealed class Bathtub : Node
{
    const string Bubble = "title/bubble", Duck = "title/duck";

    static readonly string[] behind = ["title/tub-back#inside", "title/tub-back#broom"];
    static readonly string[] inFront = ["title/tub#bath", "title/tub#tap", "title/tub#lamp"];

    /// <summary>Seconds from one wave to the next.</summary>
    const double WavePeriod = 4;

    /// <summary>Average rotation of the tub, in degrees.</summary>
    const float Lean = -1.5f;

    /// <summary>The upper left corner of the viewBox in both drawings of the tub.</summary>
    static readonly Vector2 drawingOrigin = new(-60, -190);

    static readonly Vector2 hullPosition = new(24, -208);
    static readonly Vector2 duckPosition = new(-730, -282);

    readonly Node hull;
    readonly Node duck;

    public Bathtub()
    {
        PinnedTo = Anchors.Center;
        Size = Vector2.Zero;
        Children =
        [
            (duck = new Image(Duck) { Position = duckPosition }),
            new Rope(this),
            (hull = new Node
            {
                Size = new(1340, 620),
                Position = hullPosition,
                Children =
                [
                    .. behind.Select(CreatePart),
                    .. Passengers,
                    new Bubbles(),
                    .. inFront.Select(CreatePart),
                ],
            }),
        ];
    }

    /// <summary>All pictures of the tub, without the passengers.</summary>
    public static IEnumerable<string> Drawings => [.. behind, .. inFront, Bubble, Duck];

    /// <summary>In drawing order: the last one is in front.</summary>
    internal IReadOnlyList<Passenger> Passengers { get; } =
    [
        new("mizzlepuff", new(1016, 436), 292),
        new("boohilda", new(852, 430), 306),
        new("nibknuckle", new(668, 458), 300) { CheersByItself = true },
        new("tonka", new(250, 462), 300),
        new("toastfang", new(502, 446), 300),
    ];

    protected override void OnUpdate()
    {
        hull.Position = hullPosition + new Vector2(0, 8 * GetSwell(0));
        hull.Rotation = Lean + GetSwell(.25);
        duck.Position = duckPosition + new Vector2(0, 8 * GetSwell(.125));
        duck.Rotation = 3 * GetSwell(.4);
    }

    /// <summary>Only as large as the visible part of the picture, because the whole tub rotates in every frame.</summary>
    static Image CreatePart(string name)
    {
        var picture = Pictures.Get(name);
        return new Image(picture)
        {
            PinnedTo = Anchors.TopLeft,
            Position = new(picture.Bounds.Left - drawingOrigin.X, drawingOrigin.Y - picture.Bounds.Top),
            IgnoresPointer = true,
        };
    }

    /// <summary>The height of the waves, from -1 to 1.</summary>
    /// <param name="delay">In periods.</param>
    float GetSwell(double delay) => (float)Math.Sin((Stage!.Loop.Time / WavePeriod - delay) * Math.Tau);

    /// <summary>Connects the duck to the tap.</summary>
    sealed class Rope(Bathtub tub) : Node
    {
        static readonly SKColor hemp = new(0xffb87543);

        protected override void OnDraw(DrawContext context)
        {
            var start = ToLocal(tub.duck, new(26, -28));
            var end = ToLocal(tub.hull, new(-630, -74));
            using var builder = new SKPathBuilder();
            builder.MoveTo(start);
            builder.QuadTo((start.X + end.X) / 2, MathF.Max(start.Y, end.Y) + 24, end.X, end.Y);
            using var path = builder.Detach();
            context.Canvas.DrawPath(path, Paints.Stroke(Palette.Ink.MultiplyAlpha(context.Alpha), 12));
            context.Canvas.DrawPath(path, Paints.Stroke(hemp.MultiplyAlpha(context.Alpha), 5));
        }

        SKPoint ToLocal(Node node, Vector2 point)
        {
            var local = CanvasToLocal(node.LocalToCanvas(point));
            return new(local.X, -local.Y);
        }
    }

    sealed class Bubbles : Node
    {
        static readonly (Vector2 Start, float Size, float Seconds)[] bubbles =
        [
            (new(770, 300), 44, 7), (new(800, 290), 26, 9), (new(400, 280), 30, 11), (new(1130, 240), 22, 8), (new(760, 310), 20, 6),
        ];

        readonly Picture picture = Pictures.Get(Bubble);

        public Bubbles()
        {
            this.Fill();
            IgnoresPointer = true;
        }

        protected override void OnDraw(DrawContext context)
        {
            for (var i = 0; i < bubbles.Length; i++)
            {
                var (start, size, seconds) = bubbles[i];
                var age = (float)((context.Time / seconds + i * .37) % 1);
                var (x, y) = (start.X + 14 * MathF.Sin(age * 9 + i), start.Y - 380 * age);
                // Grows at first, and swells just before it bursts.
                var half = size / 2 * MathF.Min(1, .4f + 3 * age) * (age > .97f ? 1.25f : 1);
                picture.Paint(context.Canvas, new SKRect(x - half, y - half, x + half, y + half), context.Alpha * MathF.Min(1, (1 - age) * 20));
            }
        }
    }
}
