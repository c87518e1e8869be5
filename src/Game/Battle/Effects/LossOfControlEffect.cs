namespace Brindlefog;

/// <summary>
/// Stuns a unit, or makes it fight for the other side. A unit with several such effects recovers when the last one ends.
/// </summary>
public sealed class LossOfControlEffect(EffectType type, float duration, float value, IBattlePlaceable? source)
    : Effect(type, duration, value, source)
{
    public override void ApplyTo(IEffectReceiver receiver) => ChangeCount(receiver, 1);

    public override void RemoveFrom(IEffectReceiver receiver) => ChangeCount(receiver, -1);

    void ChangeCount(IEffectReceiver receiver, int delta)
    {
        if (Type == EffectType.Hex)
            receiver.Hexes += delta;
        else
            receiver.Stuns += delta;
    }
}
