using Brindlefog.Framework.Lists;

namespace Brindlefog.Battle.Effects;

/// <summary>The effects that somebody carries, and the one way in which they come, work and go.</summary>
public sealed class EffectList(IEffectReceiver owner, Battleground ground) : ObservableList<Effect>
{
    public void Apply(Effect effect)
    {
        if (Contains(effect))
            return;
        effect.ApplyTo(owner);
        ground.Play(effect.SoundName);
        Add(effect);
    }

    public void Update(float deltaTime)
    {
        if (Count == 0)
            return;
        for (var i = 0; i < Count; i++)
            this[i].Update(owner, deltaTime);
        for (var i = 0; i < Count;)
            if (this[i].IsExpired)
                End(this[i]);
            else
                i++;
    }

    public void EndAll()
    {
        while (Count > 0)
            End(this[0]);
    }

    void End(Effect effect)
    {
        effect.RemoveFrom(owner);
        Remove(effect);
        effect.Expire();
    }
}
