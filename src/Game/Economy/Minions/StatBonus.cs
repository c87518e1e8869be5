using System.Globalization;

namespace Brindlefog;

/// <summary>Stat multipliers for a minion in a fight. 1 changes nothing.</summary>
public sealed class StatBonus(float hpBonus, float speedBonus, float attackBonus, float specialBonus)
{
    /// <summary>
    /// Damage is divided by this. That is how a health bonus works, so that the health of a minion never changes in the middle of a fight.
    /// </summary>
    public float DamageReductionBonus => hpBonus;

    public float SpeedBonus => speedBonus;

    public float AttackBonus => attackBonus;

    public float SpecialBonus => specialBonus;

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"DR {hpBonus} SP {speedBonus} ATT {attackBonus} SPC {specialBonus}");
}
