namespace Brindlefog;

/// <summary>Delivers its value per second in small portions, and the rest when it ends.</summary>
public abstract class OverTimeEffect(EffectType type, float duration, float value, IBattlePlaceable? source)
    : Effect(type, duration, value, source)
{
    const float InflictionInterval = 0.25f;

    float gathered, gatheredTime;

    public override void RemoveFrom(IEffectReceiver receiver) => Deliver(receiver);

    protected override void onUpdate(IEffectReceiver receiver, float deltaTime)
    {
        gathered += Value * deltaTime;
        gatheredTime += deltaTime;
        if (gatheredTime <= InflictionInterval)
            return;
        gatheredTime -= InflictionInterval;
        Deliver(receiver);
    }

    protected abstract void Inflict(IEffectReceiver receiver, float amount);

    void Deliver(IEffectReceiver receiver)
    {
        var amount = gathered;
        gathered = 0;
        Inflict(receiver, amount);
    }
}
