namespace Brindlefog;

/// <summary>Receives the damage events of the player's squad, for statistics.</summary>
public interface IDamageObserver
{
    void PlayerCausedDamage(float damage);

    /// <summary>Called in addition to <see cref="PlayerCausedDamage"/>.</summary>
    void PlayerCriticalCausedDamage(float damage);

    void PlayerEvaded();
}
