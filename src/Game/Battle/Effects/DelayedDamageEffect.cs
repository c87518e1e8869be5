namespace Brindlefog;

/// <summary>Damage that is dealt when the effect ends. Whether it hits is only decided then.</summary>
public sealed class DelayedDamageEffect(
    EffectType type, float duration, float value, IBattlePlaceable? source, IAction? action)
    : Effect(type, duration, value, source)
{
    public override Effect Copy() => new DelayedDamageEffect(Type, RemainingDuration, Value, Source, action);

    public override void RemoveFrom(IEffectReceiver receiver) =>
        receiver.ReceiveDamage(Source is IActionSource attacker
            ? DamageResult.Roll(action, Value, attacker)
            : DamageResult.Guaranteed(Value));
}
