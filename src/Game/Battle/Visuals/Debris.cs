namespace Brindlefog;

/// <summary>
/// Things that fall off a unit when it is hit, like feathers or nuts. They hop, stay for a few seconds and fade. When there are
/// too many, the oldest are replaced.
/// </summary>
sealed class Debris : Node
{
    const float Chance = .5f;
    const int MaxPieces = 100;
    const float Lies = 5, Fades = .5f;
    const float Rises = .5f, Falls = .3f, Rocks = .4f;
    const float DrawnAt = .3f;

    static readonly Dictionary<string, Spark> sparks = FightContent.Read<Dictionary<string, string>>("drops")
        .ToDictionary(kind => kind.Key, kind => Spark.Parse("bits " + kind.Value)[0]);
    static readonly Dictionary<string, Sprite> sprites = sparks.Values.Select(static spark => spark.Shape).Distinct()
        .ToDictionary(static shape => shape, static shape => new Sprite(() => ParticleLibrary.Shared.GetShape(shape)));

    readonly Drop[] drops = new Drop[MaxPieces];
    int next;

    public Debris() => ZIndex = -1;

    /// <summary>By the name of the figure.</summary>
    public static IReadOnlyDictionary<string, Spark> Sparks => sparks;

    /// <summary>Drops one or two things in half of the cases.</summary>
    /// <param name="figure">The name of a minion's figure. Other figures drop nothing.</param>
    public void Scatter(string figure, Vector2 place, RandomGenerator random)
    {
        if (random.Value() > Chance || !sparks.TryGetValue(figure, out var kind))
            return;
        for (var count = random.Range(1, 3); count > 0; count--)
        {
            var turn = random.Range(-180, 180);
            drops[next] = new()
            {
                Sprite = sprites[kind.Shape],
                Color = ColorFilters.Tint(SKColor.Parse(kind.Color)),
                Start = place,
                Height = random.Range(1f, 1.5f),
                Below = random.Range(-.3f, .3f),
                Way = random.Range(.8f, 1.5f) * (random.Value() < .5f ? 1 : -1),
                Turn = turn,
                LastTurn = turn + random.Range(-10, 10),
            };
            next = (next + 1) % MaxPieces;
        }
    }

    public void Clear() => Array.Clear(drops);

    protected override void OnUpdate()
    {
        var seconds = Stage!.Loop.DeltaTime;
        foreach (ref var drop in drops.AsSpan())
            drop.Age += seconds;
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Scale(1 / WorldCanvas.UnitsPerWorldUnit);
        foreach (ref readonly var drop in drops.AsSpan())
        {
            var visible = Math.Min(1, (Lies + Fades - drop.Age) / Fades);
            if (drop.Sprite is null || visible <= 0)
                continue;
            var place = drop.Place;
            canvas.Save();
            canvas.Translate(place.X * WorldCanvas.UnitsPerWorldUnit, -place.Y * WorldCanvas.UnitsPerWorldUnit);
            canvas.RotateDegrees(drop.Rotation);
            canvas.Scale(DrawnAt);
            drop.Sprite.Draw(canvas, visible, drop.Color);
            canvas.Restore();
        }
    }

    struct Drop
    {
        public Sprite? Sprite;
        public SKColorFilter? Color;
        public Vector2 Start;
        public float Height, Below, Way, Turn, LastTurn, Age;

        public readonly Vector2 Place
        {
            get
            {
                var up = Eased(Age / Rises);
                var down = Math.Clamp((Age - Rises) / Falls, 0, 1);
                return Start + new Vector2(
                    Way * Eased(Age / (Rises + Falls)),
                    Age < Rises ? Height * up : float.Lerp(Height, Below, down * down));
            }
        }

        public readonly float Rotation => Age < Rises + Falls
            ? Turn * Eased(Age / (Rises + Falls))
            : float.Lerp(Turn, LastTurn, Eased((Age - Rises - Falls) / Rocks));

        static float Eased(float share)
        {
            share = 1 - Math.Clamp(share, 0, 1);
            return 1 - share * share;
        }
    }
}
