namespace Brindlefog;

/// <summary>The multipliers that effects can change.</summary>
[Flags]
public enum BoostableStats
{
    Attack = 1,
    Special = 2,
    Speed = 4,
    Accuracy = 8,
    CritChance = 16,
    EvadeChance = 32,
    DamageReduction = 64,
    AllExceptChances = Attack | Special | Speed | DamageReduction,
}
