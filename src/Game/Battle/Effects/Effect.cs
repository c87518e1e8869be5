namespace Brindlefog;

/// <summary>
/// A temporary change of a unit. Effects are never merged or refreshed: each application is a separate instance, and reverts its
/// own change when it is removed.
/// </summary>
public abstract class Effect(EffectType type, float duration, float value, IBattlePlaceable? source) : ViewModel
{
    public EffectType Type => type;

    /// <summary>A percentage, an amount per second or a single amount, depending on the type.</summary>
    public float Value => value;

    /// <summary>The unit that caused the effect; null for the player's cheering.</summary>
    public IBattlePlaceable? Source => source;

    public float RemainingDuration { get; private set; } = duration;

    public bool IsExpired { get; private set => setProperty(ref field, value); }

    public string? SoundName => EffectSounds.Of(type);

    public static Effect Create(EffectType type, float duration, float value, IBattlePlaceable? source)
    {
        return type switch
        {
            EffectType.Anger => Raises(BoostableStats.Attack),
            EffectType.Fear => Lowers(BoostableStats.Attack),
            EffectType.Inspiration or EffectType.PowerDrainBuff => Raises(BoostableStats.Special),
            EffectType.Panic or EffectType.PowerDrainDebuff => Lowers(BoostableStats.Special),
            EffectType.Fortitude or EffectType.ResistanceDrainBuff => Raises(BoostableStats.DamageReduction),
            EffectType.Impale or EffectType.ResistanceDrainDebuff => Lowers(BoostableStats.DamageReduction),
            EffectType.Haste => Raises(BoostableStats.Speed),
            EffectType.Slow or EffectType.Earthquake => Lowers(BoostableStats.Speed),
            EffectType.Precision => Raises(BoostableStats.CritChance),
            EffectType.Agility => Raises(BoostableStats.EvadeChance),
            EffectType.Blind => Lowers(BoostableStats.Accuracy),
            EffectType.Blessing or EffectType.Cheering => Raises(BoostableStats.AllExceptChances),
            EffectType.Weaken or EffectType.ElectricShock => Lowers(BoostableStats.AllExceptChances),
            EffectType.Stun or EffectType.Paralysis or EffectType.Petrify or EffectType.Hex =>
                new LossOfControlEffect(type, duration, value, source),
            EffectType.Reflect => new ReflectEffect(duration, value, source),
            EffectType.Bleed or EffectType.Burn or EffectType.Poison => new DamageOverTimeEffect(type, duration, value, source),
            EffectType.Heal => new HealEffect(duration, value, source),
            EffectType.DelayedDamage or EffectType.Splash => new DelayedDamageEffect(type, duration, value, source, action: null),
            EffectType.Attract => new AttractEffect(duration, value, source),
            EffectType.Camouflage => new CamouflageEffect(duration, value, source),
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, "No such effect"),
        };

        BoostEffect Raises(BoostableStats stats) => new(type, duration, value, source, stats, lowers: false);

        BoostEffect Lowers(BoostableStats stats) => new(type, duration, value, source, stats, lowers: true);
    }

    /// <summary>The same effect for another unit, with the remaining duration.</summary>
    public virtual Effect Copy() => Create(type, RemainingDuration, value, source);

    public virtual void ApplyTo(IEffectReceiver receiver) { }

    /// <summary>Reverts the effect's change, and deals damage that is still due.</summary>
    public virtual void RemoveFrom(IEffectReceiver receiver) { }

    public void Update(IEffectReceiver receiver, float deltaTime)
    {
        RemainingDuration -= deltaTime;
        IsExpired = RemainingDuration < 0;
        if (!IsExpired)
            onUpdate(receiver, deltaTime);
    }

    public void Expire()
    {
        RemainingDuration = 0;
        IsExpired = true;
    }

    protected virtual void onUpdate(IEffectReceiver receiver, float deltaTime) { }
}
