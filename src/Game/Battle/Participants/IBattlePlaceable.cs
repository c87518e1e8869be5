namespace Brindlefog;

/// <summary>Anything with a position in a fight: minions, guild bosses and traps.</summary>
public interface IBattlePlaceable : IPropertyNotifier
{
    Battleground Ground { get; }

    Vector3 Position { get; }

    /// <summary>The index of its starting position; -1 for a summoned unit.</summary>
    int Placement { get; }

    void Place(int placement);

    void MoveTo(Vector3 targetPosition);

    /// <summary>Raises "Idle" to say that it stands still.</summary>
    void Idle();

    /// <summary>Advances timers, effects and projectiles. Also called for dead units.</summary>
    void Update(float deltaTime);
}
