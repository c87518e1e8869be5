namespace Engine;

/// <summary>In the units of <see cref="EmitterData"/>. Shape and colour are indices of its lists.</summary>
struct Particle
{
    public Vector2 Position;
    public Vector2 Velocity;
    public float Age;
    public float Life;
    public float Size;
    public float Rotation;
    public float Spin;
    public float Tumble;
    public int Shape;
    public int Color;
}
