using System.Globalization;

namespace Brindlefog;

/// <summary>Four multipliers that a fighting minion gets from outside, 1 being neutral.</summary>
public sealed class StatBonus(float hpBonus, float speedBonus, float attackBonus, float specialBonus)
{
    /// <summary>More health is told as less damage taken, so that nobody's health changes in the middle of a fight.</summary>
    public float DamageReductionBonus => hpBonus;

    public float SpeedBonus => speedBonus;

    public float AttackBonus => attackBonus;

    public float SpecialBonus => specialBonus;

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"DR {hpBonus} SP {speedBonus} ATT {attackBonus} SPC {specialBonus}");
}
