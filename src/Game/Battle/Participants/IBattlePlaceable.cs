namespace Brindlefog;

/// <summary>Whatever stands on the battleground: minions, guild bosses, traps.</summary>
public interface IBattlePlaceable : IPropertyNotifier
{
    Battleground Ground { get; }

    Vector3 Position { get; }

    /// <summary>Its place before the fight.</summary>
    int Placement { get; }

    void Place(int placement);

    void MoveTo(Vector3 targetPosition);

    void Idle();

    /// <summary>Lets time pass for its timers, effects and projectiles, dead or alive.</summary>
    void Update(float deltaTime);
}
