/*
 * Heals a unit by wrapping each portion that OverTimeEffect delivers in a HealingResult.
 */
namespace Brindlefog;

public sealed class HealEffect(float duration, float value, IBattlePlaceable? source)
    : OverTimeEffect(EffectType.Heal, duration, value, source)
{
    protected override void Inflict(IEffectReceiver receiver, float amount) =>
        receiver.ReceiveHealing(new HealingResult(amount));
}
