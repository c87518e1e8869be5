/*
 * Exposes a unit's health and the calls that damage or resurrect it.
 */
namespace Brindlefog;

public interface IDamageReceiver
{
    bool IsDead { get; }

    float Health { get; }

    int MaxHealth { get; }

    /// <summary>From 0 to 1.</summary>
    float NormalizedHealth { get; }

    void ReceiveDamage(IDamageResult damageResult);

    void Resurrect();
}
