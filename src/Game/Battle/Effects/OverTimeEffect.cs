/*
 * Gathers Value times the elapsed time on each update, and passes the sum to the subclass through
 * Inflict.
 */
namespace Brindlefog;

/// <summary>Delivers its value per second in small portions, and the rest when it ends.</summary>
public abstract class OverTimeEffect(EffectType type, float duration, float value, IBattlePlaceable? source)
    : Effect(type, duration, value, source)
{
    const float InflictionInterval = 0.25f;

    float pendingAmount, timeSinceDelivery;

    public override void RemoveFrom(IEffectReceiver receiver) => Deliver(receiver);

    protected override void onUpdate(IEffectReceiver receiver, float deltaTime)
    {
        pendingAmount += Value * deltaTime;
        timeSinceDelivery += deltaTime;
        if (timeSinceDelivery <= InflictionInterval)
            return;
        // Keeps the excess instead of resetting to 0: with updates of 0.1 s, the third reaches 0.3
        // and leaves 0.05 for the next portion.
        timeSinceDelivery -= InflictionInterval;
        Deliver(receiver);
    }

    protected abstract void Inflict(IEffectReceiver receiver, float amount);

    void Deliver(IEffectReceiver receiver)
    {
        var amount = pendingAmount;
        // Cleared before Inflict, so that a nested call can't deliver the same amount twice.
        pendingAmount = 0;
        Inflict(receiver, amount);
    }
}
