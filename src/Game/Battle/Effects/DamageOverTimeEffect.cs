namespace Brindlefog;

/// <summary>Bleeding, burning and poison. This damage never misses and is never critical.</summary>
public sealed class DamageOverTimeEffect(EffectType type, float duration, float value, IBattlePlaceable? source)
    : OverTimeEffect(type, duration, value, source)
{
    protected override void Inflict(IEffectReceiver receiver, float amount) =>
        receiver.ReceiveDamage(DamageResult.Guaranteed(amount));
}
