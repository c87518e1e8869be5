namespace Brindlefog;

/// <summary>A shell, in which a unit does nothing until the last of several opens. Who strikes it gets part of the blow back.</summary>
public sealed class ReflectEffect(float duration, float value, IBattlePlaceable? source)
    : Effect(EffectType.Reflect, duration, value, source)
{
    /// <summary>In percent of the blow.</summary>
    public float AmountOfReflection => Value;

    public override void ApplyTo(IEffectReceiver receiver) => receiver.Shells++;

    public override void RemoveFrom(IEffectReceiver receiver) => receiver.Shells--;
}
