namespace Brindlefog;

/// <summary>Health, and effects on a boss.</summary>
public sealed partial class Boss
{
    public int MaxHealth { get; private set => setProperty(ref field, value); }

    public float Health { get; private set => setProperty(ref field, value); }

    public float NormalizedHealth => Health / MaxHealth;

    public bool IsDead => false;

    public float TotalEvadeChance => Math.Clamp(EvadeChanceBoost * config.EvadeChance, 0, 100);

    /// <summary>A boss can't be hexed. It wouldn't change sides, but no unit could target it any more.</summary>
    public bool IsHexed => false;

    /// <summary>Accepts one effect of each type at a time, because many minions could otherwise weaken it without limit.</summary>
    public void ApplyEffect(Effect effect)
    {
        for (var i = 0; i < effects.Count; i++)
            if (effects[i].Type == effect.Type)
                return;
        effects.Apply(effect);
    }

    public void ReceiveDamage(IDamageResult damage)
    {
        var evaded = Evades(damage.Action);
        var loss = Shells > 0 || !damage.IsHit || evaded ? 0 : damage.FinalDamage / DamageReduction;
        ReduceHealth(loss);
        var notification = new DamageTakenNotification(loss, damage.IsCritical, evaded, !damage.IsHit);
        DamageTaken?.Invoke(this, notification);
        if (HasSubscribers)
            onPropertyChanged("ReceiveDamage", this, notification);
    }

    /// <summary>A boss can't be healed.</summary>
    public void ReceiveHealing(IHealingResult result) { }

    /// <summary>Restores the full health, but keeps the level.</summary>
    public void Resurrect()
    {
        // First, because some effects deal their last damage when they end.
        effects.EndAll();
        UpdateStats();
        foreach (var action in actions)
        {
            action.Reset();
            action.StartCooldown();
        }
    }

    /// <summary>Camouflage only helps against ranged attacks.</summary>
    bool Evades(IAction? action)
    {
        var chance = TotalEvadeChance;
        if (action is not null and not InstantActionBehaviour { IsMelee: true })
            for (var i = 0; i < effects.Count; i++)
                if (effects[i] is CamouflageEffect camouflage)
                {
                    chance += camouflage.AmountOfRangedEvasion;
                    break;
                }
        return chance > Ground.Random.Value() * 100;
    }

    /// <summary>Excess damage is lost, so that one attack raises the level at most once.</summary>
    void ReduceHealth(float loss)
    {
        Health = Math.Clamp(Health - loss, 0, MaxHealth);
        if (Health <= 0)
        {
            Level++;
            UpdateStats();
        }
        HealthChanged?.Invoke();
    }

    /// <summary>Applies the current level, and restores the full health.</summary>
    void UpdateStats()
    {
        MaxHealth = Math.Max(1, config.HealthAt(Level));
        Boost = config.BoostAt(Level);
        Health = MaxHealth;
    }
}
