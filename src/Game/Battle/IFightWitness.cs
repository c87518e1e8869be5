namespace Brindlefog;

/// <summary>Hears how the player's squad does in a fight, blow by blow.</summary>
public interface IFightWitness
{
    void PlayerCausedDamage(float damage);

    /// <summary>Told besides the damage itself.</summary>
    void PlayerCriticalCausedDamage(float damage);

    void PlayerEvaded();
}
