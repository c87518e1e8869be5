namespace Engine;

/// <summary>
/// Particles that fly from the node's place. <see cref="Keep"/> it to play it again; otherwise it removes itself when the last
/// one has vanished.
/// </summary>
/// <param name="name">One of the effects in the game's content.</param>
/// <param name="library">Without one, the game's own.</param>
/// <param name="shape">What flies, where the effect leaves that open.</param>
/// <param name="color">Of what flies.</param>
public class Particles(string name, ParticleLibrary? library = null, string shape = "glint", string color = "#ffffff") : Node
{
    readonly ParticleEffect effect = (library ?? ParticleLibrary.Shared).Create(name, shape: shape, color: color);

    /// <summary>It neither starts nor ends by itself.</summary>
    public bool Keep { get; init; }

    public bool IsPlaying => effect.IsAlive;

    /// <summary>Multiplies how many particles appear in a second.</summary>
    public float Rate { get => effect.Rate; set => effect.Rate = value; }

    /// <summary>Begins from the start; particles that still fly go on.</summary>
    public void Play() => effect.Play();

    /// <summary>Nothing new appears; what flies goes on until its end.</summary>
    public void Stop() => effect.Stop();

    /// <summary>Adds a single particle of the first kind.</summary>
    /// <param name="position">Its place in the node's own space.</param>
    /// <param name="velocity">Units a second, y upwards.</param>
    /// <param name="life">Seconds until it vanishes.</param>
    public void Emit(Vector2 position, Vector2 velocity, float life) => effect.Emit(Flipped(position), Flipped(velocity), life);

    protected override void OnActivated()
    {
        if (!Keep)
            Play();
    }

    protected override void OnDeactivated() => effect.Clear();

    protected override void OnUpdate()
    {
        var wasAlive = effect.IsAlive;
        if (effect.Update(Stage!.Loop.DeltaTime))
            Invalidate();
        if (!Keep && !effect.IsAlive)
            Destroy();
        else if (wasAlive && !effect.IsAlive)
            Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        if (!effect.IsAlive)
            return;
        var canvas = context.Canvas;
        var origin = Flipped(Bounds.Min with { Y = Bounds.Max.Y });
        canvas.Save();
        canvas.Translate(-origin.X, -origin.Y);
        effect.Draw(canvas);
        canvas.Restore();
    }

    static Vector2 Flipped(Vector2 vector) => vector with { Y = -vector.Y };
}
