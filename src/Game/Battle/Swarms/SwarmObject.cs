namespace Brindlefog;

/// <summary>
/// A member of a swarm. It avoids close neighbours, moves in the direction of the others and stays among them. It only calculates
/// its velocity: the view must move it. The ground is the XZ plane.
/// </summary>
public sealed class SwarmObject(Swarm swarm, SwarmObjectOptions options) : ViewModel, ISwarmObject
{
    const float Epsilon = 1e-5f;

    public Vector3 Position { get; set => setProperty(ref field, value); }

    public Vector3 Acceleration { get; set => setProperty(ref field, value); }

    public Vector3 Velocity { get; set => setProperty(ref field, value); }

    /// <summary>Ignores both arguments: the swarm is the one from the constructor, and each update is an equal step.</summary>
    public void Update(Swarm _, float deltaTime)
    {
        Vector3 separation = default, velocitySum = default, positionSum = default;
        var count = 0;
        foreach (var other in swarm)
        {
            var offset = Position - other.Position;
            if (other == this || offset.LengthSquared() >= options.Radius * options.Radius)
                continue;
            separation += (1 - MathF.Min(offset.Length() / options.Radius, 1)) * NormalizeOrZero(offset);
            velocitySum += other.Velocity;
            positionSum += other.Position;
            count++;
        }
        var desired = Acceleration;
        if (count > 0)
        {
            desired += NormalizeOrZero(separation / count) * options.SeparationFactor
                + NormalizeOrZero(positionSum / count - Position) * options.CohesionFactor
                + NormalizeOrZero(velocitySum / count) * options.AlignmentFactor;
        }
        Acceleration = LimitLength(desired, options.MaxAcceleration).SetY(0);
        Velocity = LimitLength(Velocity + Acceleration, options.MaxSpeed);
    }

    static Vector3 NormalizeOrZero(Vector3 vector) => vector.Length() > Epsilon ? Vector3.Normalize(vector) : Vector3.Zero;

    static Vector3 LimitLength(Vector3 vector, float maxLength) => vector.Length() > maxLength ? Vector3.Normalize(vector) * maxLength : vector;
}
