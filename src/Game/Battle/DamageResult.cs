namespace Brindlefog;

public sealed record DamageResult(IAction? Action, float Damage, bool IsHit, bool IsCritical, float CriticalMultiplier)
    : IDamageResult
{
    const float DefaultCriticalMultiplier = 2;

    public float FinalDamage => IsCritical ? OverflowUtility.MultiplyOverflowSafe(Damage, CriticalMultiplier) : Damage;

    /// <summary>Always hits and is never critical.</summary>
    public static DamageResult Guaranteed(float damage) => new(Action: null, damage, IsHit: true, IsCritical: false, DefaultCriticalMultiplier);

    /// <summary>Rolls for a hit and then for a critical hit, with the attacker's current chances.</summary>
    public static DamageResult Roll(IAction? action, float damage, IActionSource source)
    {
        var random = source.Ground.Random;
        var isHit = source.TotalAccuracy >= random.Value() * 100;
        var isCritical = source.TotalCritChance >= random.Value() * 100;
        return new(action, damage, isHit, isCritical, DefaultCriticalMultiplier);
    }
}
