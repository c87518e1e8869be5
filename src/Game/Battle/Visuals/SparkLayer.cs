namespace Brindlefog;

/// <summary>Plays particle effects. Finished ones are reused, so that a long fight doesn't allocate.</summary>
sealed class SparkLayer : Node
{
    readonly Dictionary<Spark, Stack<PlayingEffect>> pool = [];
    readonly List<PlayingEffect> playing = [];

    /// <param name="zIndex">Negative for below the units, positive for above them.</param>
    public SparkLayer(int zIndex) => ZIndex = zIndex;

    BattleWorld World => (BattleWorld)Parent!;

    /// <param name="position">In world coordinates.</param>
    /// <param name="height">In canvas units above the position.</param>
    /// <param name="size">Relative to the original size.</param>
    public PlayingEffect Play(Spark spark, Vector2 position, float height = 0, bool mirrored = false, float size = 1)
    {
        var effect = Rent(spark);
        effect.Position = position;
        effect.Height = height;
        effect.Mirrored = mirrored;
        effect.Size = size;
        effect.Effect.Position = Vector2.Zero;
        effect.Effect.Play();
        playing.Add(effect);
        return effect;
    }

    /// <summary>Creates and renders an effect in advance.</summary>
    /// <param name="scale">Pixels per canvas unit.</param>
    public void Prepare(Spark spark, float scale)
    {
        if (pool.TryGetValue(spark, out var unused) && unused.Count > 0)
            return;
        var effect = Rent(spark);
        effect.Effect.Prepare(scale);
        pool[spark].Push(effect);
    }

    public void Clear()
    {
        foreach (var effect in playing)
            Return(effect);
        playing.Clear();
    }

    protected override void OnUpdate()
    {
        var seconds = Stage!.Loop.DeltaTime;
        for (var i = playing.Count - 1; i >= 0; i--)
        {
            playing[i].Effect.Update(seconds);
            if (playing[i].Effect.IsAlive)
                continue;
            Return(playing[i]);
            playing[i] = playing[^1];
            playing.RemoveAt(playing.Count - 1);
        }
    }

    protected override void OnDraw(DrawContext context)
    {
        if (playing.Count == 0)
            return;
        var canvas = context.Canvas;
        canvas.Scale(1 / WorldCanvas.UnitsPerWorldUnit);
        foreach (var effect in playing)
        {
            canvas.Save();
            canvas.Translate(effect.Position.X * WorldCanvas.UnitsPerWorldUnit, -effect.Position.Y * WorldCanvas.UnitsPerWorldUnit - effect.Height);
            canvas.Scale(effect.Mirrored ? -effect.Size : effect.Size, effect.Size);
            effect.Effect.Draw(canvas);
            canvas.Restore();
        }
    }

    PlayingEffect Rent(Spark spark)
    {
        if (!pool.TryGetValue(spark, out var unused))
            pool.Add(spark, unused = []);
        return unused.TryPop(out var effect) ? effect : new(spark, World.Random);
    }

    void Return(PlayingEffect effect)
    {
        effect.Effect.Clear();
        pool[effect.Spark].Push(effect);
    }

    /// <summary>An effect that is playing. The layer reuses it when its last particle has vanished.</summary>
    public sealed class PlayingEffect(Spark spark, RandomGenerator random)
    {
        public Spark Spark => spark;

        public ParticleEffect Effect { get; } = ParticleLibrary.Shared.Create(spark.Movement, random, spark.Shape, spark.Color);

        public Vector2 Position { get; set; }

        public float Height { get; set; }

        public bool Mirrored { get; set; }

        public float Size { get; set; } = 1;

        /// <summary>New particles appear at the new position, while existing ones stay where they are.</summary>
        public void MoveTo(Vector2 position, float height)
        {
            var offset = (position - Position) * WorldCanvas.UnitsPerWorldUnit;
            Effect.Position = new((Mirrored ? -1 : 1) * offset.X, -offset.Y - height + Height);
        }
    }
}
