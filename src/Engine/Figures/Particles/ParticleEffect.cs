namespace Engine;

/// <summary>One effect that plays somewhere: all its kinds of particles together.</summary>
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

    /// <summary>Where new particles appear. Those that fly already stay where they are.</summary>
    public Vector2 Position { get; set; }

    /// <summary>Multiplies how many particles appear in a second.</summary>
    public float Rate { get; set; } = 1;

    /// <summary>Whether there is still something to see or to come. An effect that loops lives until it is stopped.</summary>
    public bool IsAlive => Array.Exists(emitters, static emitter => emitter.IsAlive);

    public int Count => emitters.Sum(emitter => emitter.Count);

    /// <summary>Begins from the start; particles that still fly go on.</summary>
    public void Play()
    {
        foreach (var emitter in emitters)
            emitter.Play();
    }

    /// <summary>Has its shapes drawn in the background, so that a short effect is there in its first frame.</summary>
    /// <param name="scale">Pixels for one unit of the canvas on which it will be drawn.</param>
    public void Prepare(float scale)
    {
        foreach (var emitter in emitters)
            emitter.Prepare(scale);
    }

    /// <summary>Nothing new appears; what flies goes on until its end.</summary>
    public void Stop()
    {
        foreach (var emitter in emitters)
            emitter.Stop();
    }

    /// <summary>Ends at once.</summary>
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
