namespace Engine;

/// <summary>A playing effect with all its kinds of particles.</summary>
public sealed class ParticleEffect
{
    readonly Emitter[] emitters;
    readonly RandomGenerator random;

    internal ParticleEffect(string name, Emitter[] emitters, RandomGenerator random)
    {
        Name = name;
        this.emitters = emitters;
        this.random = random;
    }

    public string Name { get; }

    /// <summary>Where new particles appear. Existing ones stay where they are.</summary>
    public Vector2 Position { get; set; }

    /// <summary>Multiplies the particles per second.</summary>
    public float Rate { get; set; } = 1;

    /// <summary>Whether there are particles, or more will come. An effect that loops lives until it is stopped.</summary>
    public bool IsAlive => Array.Exists(emitters, static emitter => emitter.IsAlive);

    public int Count => emitters.Sum(emitter => emitter.Count);

    /// <summary>Starts from the beginning. Existing particles fly on.</summary>
    public void Play()
    {
        foreach (var emitter in emitters)
            emitter.Play();
    }

    /// <summary>Renders the shapes in the background, so that a short effect is visible from its first frame.</summary>
    /// <param name="scale">Pixels per unit of the canvas on which it will be drawn.</param>
    public void Prepare(float scale)
    {
        foreach (var emitter in emitters)
            emitter.Prepare(scale);
    }

    /// <summary>Emits nothing more. Existing particles fly on.</summary>
    public void Stop()
    {
        foreach (var emitter in emitters)
            emitter.Stop();
    }

    /// <summary>Stops and removes all particles.</summary>
    public void Clear()
    {
        foreach (var emitter in emitters)
            emitter.Clear();
    }

    /// <summary>Adds a single particle of the first kind.</summary>
    public void Emit(Vector2 position, Vector2 velocity, float life) => emitters[0].Emit(position, velocity, life, random);

    /// <returns>Whether it must be drawn again.</returns>
    public bool Update(float seconds)
    {
        if (!IsAlive)
            return false;
        foreach (var emitter in emitters)
            emitter.Update(seconds, Position, Rate, random);
        return true;
    }

    public void Draw(SKCanvas canvas)
    {
        foreach (var emitter in emitters)
            emitter.Draw(canvas);
    }
}
