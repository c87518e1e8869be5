namespace Brindlefog.Battle.Effects;

/// <summary>Multiplies or divides some of a unit's multipliers by 1 + value %.</summary>
public sealed class BoostEffect(
    EffectType type, float duration, float value, IBattlePlaceable? source, Boosts boosts, bool lowers)
    : Effect(type, duration, value, source)
{
    /// <summary>Far beyond anything configured; two shamans who inspire each other would get to infinity without it.</summary>
    const float LargestFactor = 1000;

    readonly float factor = Math.Clamp(1 + value / 100, 1 / LargestFactor, LargestFactor);

    public override void ApplyTo(IEffectReceiver receiver) => Scale(receiver, lowers ? 1 / factor : factor);

    public override void RemoveFrom(IEffectReceiver receiver) => Scale(receiver, lowers ? factor : 1 / factor);

    void Scale(IEffectReceiver receiver, float by)
    {
        if ((boosts & Boosts.Attack) != 0)
            receiver.AttackBoost *= by;
        if ((boosts & Boosts.Special) != 0)
            receiver.SpecialBoost *= by;
        if ((boosts & Boosts.Speed) != 0)
            receiver.SpeedBoost *= by;
        if ((boosts & Boosts.Accuracy) != 0)
            receiver.AccuracyBoost *= by;
        if ((boosts & Boosts.CritChance) != 0)
            receiver.CritChanceBoost *= by;
        if ((boosts & Boosts.EvadeChance) != 0)
            receiver.EvadeChanceBoost *= by;
        if ((boosts & Boosts.DamageReduction) != 0)
            receiver.DamageReduction *= by;
    }
}
