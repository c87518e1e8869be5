namespace Brindlefog;

/// <summary>
/// A member of a swarm. It avoids close neighbours, moves in the direction of the others and stays among them. It only calculates
/// its velocity: the view must move it. The ground is the XZ plane.
/// </summary>
public sealed class SwarmObject(Swarm swarm, SwarmObjectOptions options) : ViewModel, ISwarmObject
{
    const float NoLength = 1e-5f;

    public Vector3 Position { get; set => setProperty(ref field, value); }

    public Vector3 Acceleration { get; set => setProperty(ref field, value); }

    public Vector3 Velocity { get; set => setProperty(ref field, value); }

    public void Update(Swarm _, float deltaTime)
    {
        Vector3 away = default, along = default, middle = default;
        var count = 0;
        foreach (var other in swarm)
        {
            var way = Position - other.Position;
            if (other == this || way.LengthSquared() >= options.Radius * options.Radius)
                continue;
            away += (1 - MathF.Min(way.Length() / options.Radius, 1)) * Unit(way);
            along += other.Velocity;
            middle += other.Position;
            count++;
        }
        var wish = Acceleration;
        if (count > 0)
        {
            wish += Unit(away / count) * options.SeparationFactor
                + Unit(middle / count - Position) * options.CohesionFactor
                + Unit(along / count) * options.AlignmentFactor;
        }
        Acceleration = AtMost(wish, options.MaxAcceleration).SetY(0);
        Velocity = AtMost(Velocity + Acceleration, options.MaxSpeed);
    }

    static Vector3 Unit(Vector3 vector) => vector.Length() > NoLength ? Vector3.Normalize(vector) : Vector3.Zero;

    static Vector3 AtMost(Vector3 vector, float length) => vector.Length() > length ? Vector3.Normalize(vector) * length : vector;
}
