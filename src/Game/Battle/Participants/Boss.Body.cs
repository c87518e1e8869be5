namespace Brindlefog;

/// <summary>Its health, and what effects can do to somebody of its size.</summary>
public sealed partial class Boss
{
    public int MaxHealth { get; private set => setProperty(ref field, value); }

    public float Health { get; private set => setProperty(ref field, value); }

    public float NormalizedHealth => Health / MaxHealth;

    public bool IsDead => false;

    public float TotalEvadeChance => Math.Clamp(EvadeChanceBoost * config.EvadeChance, 0, 100);

    /// <summary>It takes nobody's side but its own. Else the hex would only keep everybody from hitting it.</summary>
    public bool IsHexed => false;

    /// <summary>One of a kind at a time. Else a crowd of minions would weaken it to nothing.</summary>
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
        Lose(loss);
        var taken = new DamageTakenNotification(loss, damage.IsCritical, evaded, !damage.IsHit);
        DamageTaken?.Invoke(this, taken);
        if (IsListenedTo)
            onPropertyChanged("ReceiveDamage", this, taken);
    }

    /// <summary>Nobody heals a boss.</summary>
    public void ReceiveHealing(IHealingResult result) { }

    /// <summary>The level stays.</summary>
    public void Resurrect()
    {
        UpdateStats();
        foreach (var action in actions)
        {
            action.Reset();
            action.StartCooldown();
        }
        effects.EndAll();
    }

    /// <summary>Who hides is hard to hit from afar.</summary>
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
        return chance > Ground.Chance.Value() * 100;
    }

    /// <summary>What a blow takes beyond the last health is lost: it is one level at most.</summary>
    void Lose(float loss)
    {
        Health = Math.Clamp(Health - loss, 0, MaxHealth);
        if (Health <= 0)
        {
            Level++;
            UpdateStats();
        }
        HealthChanged?.Invoke();
    }

    void UpdateStats()
    {
        MaxHealth = Math.Max(1, config.HealthAt(Level));
        Boost = config.BoostAt(Level);
        Health = MaxHealth;
    }
}
