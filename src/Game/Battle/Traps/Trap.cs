/*
 * Wraps a single attack whose strength is fixed at construction from the raid level. The squads
 * must be assigned before the fight, or the trap sees only empty ones. Update then advances the
 * attack's timer and the projectiles, while UpdateBehaviour tries the attack and publishes its
 * state. Once the attack is performed, the trap is dead and ignores moves, idling and further
 * attempts.
 */
namespace Brindlefog;

/// <summary>
/// A trap on the field. It waits until an enemy comes near, takes effect once and is dead then. It can't take damage or effects. Its
/// projectiles keep flying after its death.
/// </summary>
public sealed class Trap : ViewModel, ITrap
{
    readonly TrapConfig config;
    readonly ActionBehaviour attack;
    readonly ProjectileList projectiles = [];

    public Trap(Battleground ground, TrapConfig config, int currentRaidLevel)
    {
        Ground = ground;
        this.config = config;
        var action = new TrapAction(config.Attack, config.ValueAt(currentRaidLevel));
        // The lambda reads the event at the moment of the hit, so handlers added after
        // construction are called. Passing the event itself would hand over null here.
        attack = ActionFactory.ForAction(
            this, action, boostFunc: () => 1, (type, targets) => OnHitAction?.Invoke(type, targets), SpecialActionType.TrapAction);
        attack.NoStartDelay();
    }

    /// <summary>Raised when the trap has hit. The list is reused.</summary>
    public event Action<ActionType, IReadOnlyList<IBattleTarget>>? OnHitAction;

    public Battleground Ground { get; }

    public int ID => config.Id;

    public string Name => config.Name;

    public string Description => config.Description;

    public int ActionVariant => 0;

    public float TotalCritChance => 0;

    public float TotalAccuracy => 100;

    public int Summons => 0;

    public IEnumerable<ArtefactSlot> ArtefactSlots => [];

    public ISquad CurrentOwnSquad { get; private set; } = Squad.None;

    public ISquad CurrentEnemySquad { get; private set; } = Squad.None;

    public IReadOnlyObservableList<Projectile> Projectiles => projectiles;

    public int Placement { get; private set; }

    public Vector3 Position { get; private set => setProperty(ref field, value); }

    public bool IsAttackStarted { get; private set => setProperty(ref field, value); }

    public bool IsDead { get; private set => setProperty(ref field, value); }

    public void InitializeSquads(ISquad own, ISquad enemy) => (CurrentOwnSquad, CurrentEnemySquad) = (own, enemy);

    /// <summary>
    /// Stores only the number of the place. The position is set separately by MoveTo, as
    /// TrapShelf.Move does.
    /// </summary>
    public void Place(int placement) => Placement = placement;

    public void MoveTo(Vector3 targetPosition)
    {
        if (!IsDead)
            Position = Battleground.Clamp(targetPosition);
    }

    /// <summary>
    /// Changes no state, only notifies observers.
    /// </summary>
    public void Idle()
    {
        if (!IsDead)
            onPropertyChanged("Idle");
    }

    public void Update(float deltaTime)
    {
        if (!IsDead)
            attack.ReduceTimer(deltaTime);
        projectiles.Update(deltaTime);
    }

    public void UpdateBehaviour()
    {
        if (IsDead)
            return;
        var result = attack.Perform();
        IsAttackStarted = attack.IsStarted;
        // Stays false while the attack is waiting or only started, so the next call tries again.
        IsDead = result.IsPerformed;
    }

    public void AddProjectile(Projectile projectile) => projectiles.Launch(projectile);

    public void ApplyEffect(Effect effect) { }

    /// <summary>
    /// Does nothing, which fits the constant zero in Summons.
    /// </summary>
    public void Summon(int shardId, int evolutionLevel, Func<IBattleAvatar, int> levelFnc, Vector3 summonPosition) { }
}
