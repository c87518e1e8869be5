namespace Brindlefog;

/// <summary>Plays particle effects. Finished ones are reused, so that a long fight doesn't allocate.</summary>
sealed class SparkLayer : Node
{
    readonly Dictionary<Spark, Stack<PlayingEffect>> free = [];
    readonly List<PlayingEffect> shows = [];

    /// <param name="order">Negative for below the units, positive for above them.</param>
    public SparkLayer(int order) => ZIndex = order;

    BattleWorld World => (BattleWorld)Parent!;

    /// <param name="place">In world coordinates.</param>
    /// <param name="height">In canvas units above the place.</param>
    /// <param name="size">Relative to the original size.</param>
    public PlayingEffect Play(Spark spark, Vector2 place, float height = 0, bool mirrored = false, float size = 1)
    {
        var show = Take(spark);
        show.Place = place;
        show.Height = height;
        show.Mirrored = mirrored;
        show.Size = size;
        show.Effect.Position = Vector2.Zero;
        show.Effect.Play();
        shows.Add(show);
        return show;
    }

    /// <summary>Creates and renders an effect in advance.</summary>
    public void Prepare(Spark spark, float scale)
    {
        if (free.TryGetValue(spark, out var waiting) && waiting.Count > 0)
            return;
        var show = Take(spark);
        show.Effect.Prepare(scale);
        free[spark].Push(show);
    }

    public void Clear()
    {
        foreach (var show in shows)
            Free(show);
        shows.Clear();
    }

    protected override void OnUpdate()
    {
        var seconds = Stage!.Loop.DeltaTime;
        for (var i = shows.Count - 1; i >= 0; i--)
        {
            if (shows[i].Effect.Update(seconds) && shows[i].Effect.IsAlive)
                continue;
            Free(shows[i]);
            shows[i] = shows[^1];
            shows.RemoveAt(shows.Count - 1);
        }
    }

    protected override void OnDraw(DrawContext context)
    {
        if (shows.Count == 0)
            return;
        var canvas = context.Canvas;
        canvas.Scale(1 / WorldCanvas.UnitsPerWorldUnit);
        foreach (var show in shows)
        {
            canvas.Save();
            canvas.Translate(show.Place.X * WorldCanvas.UnitsPerWorldUnit, -show.Place.Y * WorldCanvas.UnitsPerWorldUnit - show.Height);
            canvas.Scale(show.Mirrored ? -show.Size : show.Size, show.Size);
            show.Effect.Draw(canvas);
            canvas.Restore();
        }
    }

    PlayingEffect Take(Spark spark)
    {
        if (!free.TryGetValue(spark, out var waiting))
            free.Add(spark, waiting = []);
        return waiting.TryPop(out var show) ? show : new(spark, World.Random);
    }

    void Free(PlayingEffect show)
    {
        show.Effect.Clear();
        free[show.Spark].Push(show);
    }

    /// <summary>An effect that is playing. The layer reuses it when its last particle has vanished.</summary>
    public sealed class PlayingEffect(Spark spark, RandomGenerator chance)
    {
        public Spark Spark => spark;

        public ParticleEffect Effect { get; } = ParticleLibrary.Shared.Create(spark.Movement, chance, spark.Shape, spark.Color);

        public Vector2 Place { get; set; }

        public float Height { get; set; }

        public bool Mirrored { get; set; }

        public float Size { get; set; } = 1;

        /// <summary>New particles appear at the new place, while existing ones stay where they are.</summary>
        public void MoveTo(Vector2 place, float height)
        {
            var way = (place - Place) * WorldCanvas.UnitsPerWorldUnit;
            Effect.Position = new((Mirrored ? -1 : 1) * way.X, -way.Y - height + Height);
        }
    }
}
