namespace Brindlefog;

/// <summary>
/// A shell. While a unit has at least one, it neither moves, attacks nor takes damage, but can still use special skills. Melee
/// attackers receive part of their own damage.
/// </summary>
public sealed class ReflectEffect(float duration, float value, IBattlePlaceable? source)
    : Effect(EffectType.Reflect, duration, value, source)
{
    /// <summary>Percentage of the attack's damage.</summary>
    public float AmountOfReflection => Value;

    public override void ApplyTo(IEffectReceiver receiver) => receiver.Shells++;

    public override void RemoveFrom(IEffectReceiver receiver) => receiver.Shells--;
}
