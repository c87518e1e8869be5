namespace Brindlefog;

/// <summary>An attack, after the rolls for a hit and a critical hit. The receiver decides about the effect.</summary>
public interface IDamageResult
{
    /// <summary>Before the critical multiplier.</summary>
    float Damage { get; }

    bool IsCritical { get; }

    bool IsHit { get; }

    float CriticalMultiplier { get; }

    /// <summary>After the critical multiplier, even if the attack misses.</summary>
    float FinalDamage { get; }

    /// <summary>The skill that caused the damage; null for reflected damage and for most effects.</summary>
    IAction? Action { get; }
}
