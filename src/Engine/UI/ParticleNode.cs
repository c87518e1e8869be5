namespace Engine;

/// <summary>Plays a particle effect at the node's position and then destroys the node, unless <see cref="IsReusable"/> is set.</summary>
/// <param name="name">An effect in the game's content.</param>
/// <param name="library">Null for the one of the game.</param>
/// <param name="shape">The shape of the particles, if the effect leaves it to the caller.</param>
/// <param name="color">The colour of the particles, if the effect leaves it to the caller.</param>
public class ParticleNode(string name, ParticleLibrary? library = null, string shape = "glint", string color = "#ffffff") : Node
{
    readonly ParticleEffect effect = (library ?? ParticleLibrary.Shared).Create(name, shape: shape, color: color);

    /// <summary>Whether the effect waits for <see cref="Play"/> and can be played again.</summary>
    public bool IsReusable { get; init; }

    public bool IsPlaying => effect.IsAlive;

    /// <summary>Multiplies the number of new particles per second.</summary>
    public float Rate { get => effect.Rate; set => effect.Rate = value; }

    /// <summary>Plays the effect from its beginning. Particles that are still flying stay.</summary>
    public void Play() => effect.Play();

    /// <summary>Ends the effect. Particles that are still flying stay until their end.</summary>
    public void Stop() => effect.Stop();

    /// <summary>Adds a single particle of the effect's first kind.</summary>
    /// <param name="position">In local space.</param>
    /// <param name="velocity">Units per second, y upwards.</param>
    /// <param name="life">In seconds.</param>
    public void Emit(Vector2 position, Vector2 velocity, float life) => effect.Emit(FlipY(position), FlipY(velocity), life);

    protected override void OnActivated()
    {
        if (!IsReusable)
            Play();
    }

    protected override void OnDeactivated() => effect.Clear();

    protected override void OnUpdate()
    {
        var wasAlive = effect.IsAlive;
        if (effect.Update(Stage!.Loop.DeltaTime))
            Invalidate();
        if (!IsReusable && !effect.IsAlive)
            Destroy();
        else if (wasAlive && !effect.IsAlive)
            Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        if (!effect.IsAlive)
            return;
        var canvas = context.Canvas;
        // The canvas begins at the node's upper left corner, the effect at its position.
        var upperLeft = FlipY(Bounds.Min with { Y = Bounds.Max.Y });
        canvas.Save();
        canvas.Translate(-upperLeft.X, -upperLeft.Y);
        effect.Draw(canvas);
        canvas.Restore();
    }

    static Vector2 FlipY(Vector2 vector) => vector with { Y = -vector.Y };
}
