/*
 * Health changes go through one setter, which clamps the value, updates the death flag and then
 * tells the listeners. Damage and healing are ignored once the unit is dead, and only a
 * resurrection brings it back. The totals multiply the squad's bonus by the boosts on each read,
 * so a changed bonus counts at once.
 */
namespace Brindlefog;

/// <summary>Health, and the stats that effects change.</summary>
public sealed partial class BattleAvatar
{
    /// <summary>A unit with less health is dead.</summary>
    const float MinLivingHealth = 1;

    float health;

    public int MaxHealth { get; }

    public float Health
    {
        get => health;
        private set
        {
            // An unchanged value stops here. Otherwise IsDead is updated before HealthChanged, so
            // its handlers see the new state.
            if (!setProperty(ref health, Math.Clamp(value, 0, MaxHealth)))
                return;
            IsDead = health < MinLivingHealth;
            HealthChanged?.Invoke();
        }
    }

    public float NormalizedHealth => MaxHealth > 0 ? health / MaxHealth : 0;

    public bool IsDead { get; private set => setProperty(ref field, value); }

    bool IsInShell => Shells > 0;

    public bool IsStunned => Stuns > 0;

    public bool IsHexed => Hexes > 0;

    public float TotalAttackBoost => StatBonusFunc().AttackBonus * AttackBoost;

    public float TotalSpecialBoost => StatBonusFunc().SpecialBonus * SpecialBoost;

    public float TotalDamageReduction => StatBonusFunc().DamageReductionBonus * DamageReduction;

    /// <summary>
    /// A boost of 0.85 gives 85 percent, and anything above 1 stays at 100.
    /// </summary>
    public float TotalAccuracy => Math.Clamp(AccuracyBoost * 100, 0, 100);

    public float TotalCritChance => Math.Clamp(CritChanceBoost * critChance, 0, 100);

    public float TotalEvadeChance => Math.Clamp(EvadeChanceBoost * evadeChance, 0, 100);

    public void ApplyEffect(Effect effect) => effects.Apply(effect);

    public void ReceiveDamage(IDamageResult damage)
    {
        if (IsDead)
            return;
        TryReflectDamage(damage);

        // The reduction is a divisor: 100 damage at 1.25 costs 80 health.
        var loss = damage.FinalDamage / TotalDamageReduction;
        // The roll comes first, so cannotDieFunc is only asked when the unit hasn't already
        // evaded.
        var evaded = Ground.Random.Value() * 100 < TotalEvadeChance
            || (cannotDieFunc() && Health - loss < MinLivingHealth);
        if (!IsInShell && damage.IsHit && !evaded)
            Health -= loss;
        else
            loss = 0;
        // A hit on a shell reports a loss of 0 without being marked as a miss.
        var notification = new DamageTakenNotification(loss, damage.IsCritical, evaded, !damage.IsHit);
        DamageTaken?.Invoke(this, notification);
        if (HasSubscribers)
            onPropertyChanged("ReceiveDamage", this, notification);
    }

    public void ReceiveHealing(IHealingResult result)
    {
        if (IsDead)
            return;
        Health += result.Healing;
        // Listeners get the full healing, including any part that the cap at MaxHealth cut off.
        if (HasSubscribers)
            onPropertyChanged("ReceiveHealing", this, result.Healing);
    }

    public void Resurrect()
    {
        // First, because some effects deal their last damage when they end.
        effects.EndAll();
        Health = MaxHealth;
        foreach (var action in actions)
        {
            action.Reset();
            action.StartCooldown();
        }
    }

    /// <summary>
    /// A unit in a shell returns part of a melee attack's damage, even if the attack misses. The returned damage has no skill, so
    /// it can't be reflected again.
    /// </summary>
    void TryReflectDamage(IDamageResult damage)
    {
        if (damage.Action is not InstantActionBehaviour { IsMelee: true, Source: BattleAvatar attacker })
            return;
        for (var i = 0; i < effects.Count; i++)
            if (effects[i] is ReflectEffect shell)
            {
                // Only the first reflecting effect counts. It works on the damage before this
                // unit's reduction: 200 at 30 percent passes 60 to the roll, and the attacker's
                // own reduction then applies.
                attacker.ReceiveDamage(DamageResult.Roll(action: null, damage.FinalDamage * shell.AmountOfReflection / 100, this));
                return;
            }
    }
}
