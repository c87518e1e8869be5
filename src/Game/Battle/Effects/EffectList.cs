namespace Brindlefog;

/// <summary>The effects on a unit, and the multipliers that result from them.</summary>
public sealed class EffectList(IEffectReceiver owner, Battleground ground) : ObservableList<Effect>
{
    /// <summary>
    /// Far above any single effect. Without this limit, shamans who inspire each other would hit a million times as hard within
    /// ten seconds.
    /// </summary>
    const float MaxMultiplier = 20;

    /// <summary>One for each stat, in the order of the bits of <see cref="BoostableStats"/>.</summary>
    readonly float[] multipliers = [1, 1, 1, 1, 1, 1, 1];

    bool isStale;

    /// <summary>The product of all effects on one stat; 1 without any.</summary>
    public float GetMultiplier(BoostableStats stat)
    {
        if (isStale)
            UpdateMultipliers();
        return multipliers[BitOperations.Log2((uint)stat)];
    }

    public void Apply(Effect effect)
    {
        if (Contains(effect))
            return;
        effect.ApplyTo(owner);
        ground.PlaySound(effect.SoundName);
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

    protected override void InsertItem(int index, Effect item)
    {
        isStale |= item is BoostEffect;
        base.InsertItem(index, item);
    }

    protected override void RemoveItem(int index)
    {
        isStale |= this[index] is BoostEffect;
        base.RemoveItem(index);
    }

    void End(Effect effect)
    {
        effect.RemoveFrom(owner);
        Remove(effect);
        effect.Expire();
    }

    /// <summary>Recalculates everything instead of dividing by removed factors, which would leave rounding errors.</summary>
    void UpdateMultipliers()
    {
        isStale = false;
        Array.Fill(multipliers, 1);
        for (var i = 0; i < Count; i++)
            if (this[i] is BoostEffect effect)
                for (var stat = 0; stat < multipliers.Length; stat++)
                    if (((int)effect.Stats & (1 << stat)) != 0)
                        multipliers[stat] *= effect.Factor;
        for (var i = 0; i < multipliers.Length; i++)
            multipliers[i] = Math.Clamp(multipliers[i], 1 / MaxMultiplier, MaxMultiplier);
    }
}
