namespace Brindlefog;

/// <summary>A unit in its shell: nothing hurts it, it does nothing, and who strikes it gets part of the blow back.</summary>
public sealed class ReflectEffect(float duration, float value, IBattlePlaceable? source)
    : Effect(EffectType.Reflect, duration, value, source)
{
    /// <summary>In percent of the blow.</summary>
    public float AmountOfReflection => Value;

    public override void ApplyTo(IEffectReceiver receiver) => Close(receiver, true);

    public override void RemoveFrom(IEffectReceiver receiver) => Close(receiver, false);

    static void Close(IEffectReceiver receiver, bool closed)
    {
        receiver.IsInvulnerable = closed;
        receiver.CanMove = !closed;
        receiver.CanAttack = !closed;
    }
}
