/*
 * Keeps the state that fighting units share: active effects, projectiles in flight, summoned
 * minions and the skill started last. The boosts are not stored but read from the effect list on
 * each access, so a change there shows at once. Nothing here advances by itself: a derived class
 * updates both lists, as Boss does in Update, and runs its skills through Perform so that
 * CurrentAction and its notification stay in step.
 */
namespace Brindlefog;

/// <summary>The common base of minions and bosses in a fight: effects, projectiles and summoned minions.</summary>
public abstract class Combatant : ViewModel
{
    /// <summary>
    /// Created before the constructor body of the derived class runs, with this unit as the
    /// receiver; the cast throws if the class lacks IEffectReceiver.
    /// </summary>
    private protected readonly EffectList effects;
    private protected readonly ProjectileList projectiles = [];
    readonly List<IBattleAvatar> summons = [];

    /// <summary>Every derived class must implement <see cref="IEffectReceiver"/>.</summary>
    private protected Combatant(Battleground ground) => (Ground, effects) = (ground, new((IEffectReceiver)this, ground));

    public Battleground Ground { get; }

    public float AttackBoost => effects.GetMultiplier(BoostableStats.Attack);

    public float SpecialBoost => effects.GetMultiplier(BoostableStats.Special);

    public float SpeedBoost => effects.GetMultiplier(BoostableStats.Speed);

    public float AccuracyBoost => effects.GetMultiplier(BoostableStats.Accuracy);

    public float CritChanceBoost => effects.GetMultiplier(BoostableStats.CritChance);

    public float EvadeChanceBoost => effects.GetMultiplier(BoostableStats.EvadeChance);

    public float DamageReduction => effects.GetMultiplier(BoostableStats.DamageReduction);

    public int Stuns { get; set; }

    public int Hexes { get; set; }

    /// <summary>
    /// A count, not a flag: when one of two shells ends, 1 remains and Boss.ReceiveDamage still
    /// sets the loss to 0.
    /// </summary>
    public int Shells { get; set; }

    public IReadOnlyObservableList<Effect> Effects => effects;

    public IReadOnlyObservableList<Projectile> Projectiles => projectiles;

    public IActionBehaviour? CurrentAction { get; private set; }

    /// <summary>The number of living summoned minions.</summary>
    public int Summons
    {
        get
        {
            // Counted anew on each read, because dead minions stay in the list; one that is
            // resurrected counts again.
            var alive = 0;
            foreach (var summon in summons)
                if (!summon.IsDead)
                    alive++;
            return alive;
        }
    }

    public void AddProjectile(Projectile projectile) => projectiles.Launch(projectile);

    private protected void AddSummon(IBattleAvatar summon) => summons.Add(summon);

    private protected ActionBehaviourResult Perform(ActionBehaviour skill)
    {
        // Must be read before Perform, which can start the skill. Only a change from not started
        // to started counts below.
        var wasStarted = skill.IsStarted;
        var result = skill.Perform();
        if (wasStarted || !skill.IsStarted)
            return result;

        // Raised even if the same skill starts again, because the figure then replays its animation.
        var previous = CurrentAction;
        // Set before the notification, so that a subscriber that reads CurrentAction already gets
        // the new skill.
        CurrentAction = skill;
        if (HasSubscribers)
            onPropertyChanged(nameof(CurrentAction), this, skill, previous);
        return result;
    }
}
