namespace Brindlefog;

/// <summary>One blow, with what its attacker threw. What it does is up to who receives it.</summary>
public interface IDamageResult
{
    /// <summary>Before the critical multiplier.</summary>
    float Damage { get; }

    bool IsCritical { get; }

    bool IsHit { get; }

    float CriticalMultiplier { get; }

    float FinalDamage { get; }

    /// <summary>The skill behind it; none for what bleeds, burns, or comes back from a shell.</summary>
    IAction? Action { get; }
}
