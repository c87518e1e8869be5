/*
 * Lets a swarm update members, which read each other's position and velocity.
 */
namespace Brindlefog;

public interface ISwarmObject
{
    Vector3 Position { get; }

    Vector3 Acceleration { get; }

    Vector3 Velocity { get; }

    void Update(Swarm swarm, float deltaTime);
}
