/*
 * Keeps small pieces that hop off a hit unit in a fixed ring of slots, so a fight allocates no
 * further storage for them. Scatter fills the slots, OnUpdate only ages them, and OnDraw works out
 * place, turn and opacity from that age alone. A slot without a sprite counts as empty, which is
 * how both unused and cleared slots are skipped.
 */
namespace Brindlefog;

/// <summary>
/// Things that fall off a unit when it is hit, like feathers or nuts. They hop, stay for a few seconds and fade. When there are
/// too many, the oldest are replaced.
/// </summary>
sealed class Debris : Node
{
    const float DropChance = .5f;
    const int MaxPieces = 100;
    /// <summary>
    /// LieTime counts from the drop's creation, hop included, so a piece fades from age 5 to 5.5.
    /// </summary>
    const float LieTime = 5, FadeTime = .5f;
    const float RiseTime = .5f, FallTime = .3f, RockTime = .4f;
    const float SpriteScale = .3f;

    /// <summary>Only their shapes and colours are used, so the movement "bits" has no effect.</summary>
    static readonly Dictionary<string, Spark> sparks = FightContent.Read<Dictionary<string, string>>("drops")
        .ToDictionary(kind => kind.Key, kind => Spark.Parse("bits " + kind.Value)[0]);
    /// <summary>
    /// Must stay below sparks, because static fields are initialised in textual order. Figures with
    /// the same shape share one sprite.
    /// </summary>
    static readonly Dictionary<string, Sprite> sprites = sparks.Values.Select(static spark => spark.Shape).Distinct()
        .ToDictionary(static shape => shape, static shape => new Sprite(() => ParticleLibrary.Shared.GetShape(shape)));

    readonly Drop[] drops = new Drop[MaxPieces];
    int next;

    public Debris() => ZIndex = -1;

    /// <summary>By the name of the figure.</summary>
    public static IReadOnlyDictionary<string, Spark> Sparks => sparks;

    /// <summary>Drops one or two things, in half of the cases.</summary>
    /// <param name="figure">The name of a minion's figure. Other figures drop nothing.</param>
    public void Scatter(string figure, Vector2 position, RandomGenerator random)
    {
        if (random.Value() > DropChance || !sparks.TryGetValue(figure, out var kind))
            return;
        for (var count = random.Range(1, 3); count > 0; count--)
        {
            // Kept in a local because the final rotation is at most 10 degrees away from it.
            var landingRotation = random.Range(-180, 180);
            drops[next] = new()
            {
                Sprite = sprites[kind.Shape],
                Color = ColorFilters.Tint(SKColor.Parse(kind.Color)),
                Start = position,
                Height = random.Range(1f, 1.5f),
                EndHeight = random.Range(-.3f, .3f),
                Distance = random.Range(.8f, 1.5f) * (random.Value() < .5f ? 1 : -1),
                LandingRotation = landingRotation,
                FinalRotation = landingRotation + random.Range(-10, 10),
            };
            // After slot 99 comes slot 0, which holds the oldest piece once the ring is full.
            next = (next + 1) % MaxPieces;
        }
    }

    /// <summary>
    /// The next index may stay where it is, since any slot can be the first.
    /// </summary>
    public void Clear() => Array.Clear(drops);

    protected override void OnUpdate()
    {
        var seconds = Stage!.Loop.DeltaTime;
        // By reference, because Drop is a struct and a copy would lose the new age.
        foreach (ref var drop in drops.AsSpan())
            drop.Age += seconds;
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Scale(1 / WorldCanvas.UnitsPerWorldUnit);
        foreach (ref readonly var drop in drops.AsSpan())
        {
            // At age 5.25 this is .25 / .5, half visible; from 5.5 on the piece is skipped though
            // its slot stays filled.
            var alpha = Math.Min(1, (LieTime + FadeTime - drop.Age) / FadeTime);
            if (drop.Sprite is null || alpha <= 0)
                continue;
            var position = drop.Position;
            canvas.Save();
            // World Y points up and canvas Y down, hence the minus.
            canvas.Translate(position.X * WorldCanvas.UnitsPerWorldUnit, -position.Y * WorldCanvas.UnitsPerWorldUnit);
            canvas.RotateDegrees(drop.Rotation);
            canvas.Scale(SpriteScale);
            drop.Sprite.Draw(canvas, alpha, drop.Color);
            canvas.Restore();
        }
    }

    struct Drop
    {
        public Sprite? Sprite;
        public SKColorFilter? Color;
        public Vector2 Start;

        /// <summary>In world units.</summary>
        public float Height, EndHeight, Distance;

        /// <summary>In degrees.</summary>
        public float LandingRotation, FinalRotation;

        public float Age;

        /// <summary>
        /// Rises with decreasing speed, then falls with increasing speed: at age .65 down is .5, so
        /// a quarter of the fall is done. The sideways way spans both phases, .8 seconds.
        /// </summary>
        public readonly Vector2 Position
        {
            get
            {
                var up = EaseOut(Age / RiseTime);
                var down = Math.Clamp((Age - RiseTime) / FallTime, 0, 1);
                return Start + new Vector2(
                    Distance * EaseOut(Age / (RiseTime + FallTime)),
                    Age < RiseTime ? Height * up : float.Lerp(Height, EndHeight, down * down));
            }
        }

        /// <summary>
        /// Reaches the landing rotation exactly at touchdown, then rocks on to the final one
        /// without a jump.
        /// </summary>
        public readonly float Rotation => Age < RiseTime + FallTime
            ? LandingRotation * EaseOut(Age / (RiseTime + FallTime))
            : float.Lerp(LandingRotation, FinalRotation, EaseOut((Age - RiseTime - FallTime) / RockTime));

        /// <summary>
        /// Fast first, then slower: .5 gives .75. Clamping holds the end value for later ages.
        /// </summary>
        static float EaseOut(float progress)
        {
            progress = 1 - Math.Clamp(progress, 0, 1);
            return 1 - progress * progress;
        }
    }
}
