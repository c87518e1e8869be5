/*
 * Runs one unit through a fight in two steps per frame. Update moves timers, effects, projectiles
 * and slides forward, even for a dead unit, and UpdateBehaviour then lets the current behaviour
 * act if the unit is alive, not stunned and not pausing. A performed skill sets Cooldown, which
 * holds back both the behaviour and the skill timers. InitializeSquads has to come before the
 * first frame, because until then both squads are Squad.None.
 */
namespace Brindlefog;

/// <summary>
/// A minion in a fight. Its stats are copied at the start. Only its placement and its behaviour are written back to the minion.
/// </summary>
public sealed partial class BattleAvatar : Combatant, IBattleAvatar
{
    /// <summary>After a skill the unit pauses for this fraction of the skill's cooldown.</summary>
    const float PauseAfterSkill = 0.1f;

    readonly IAvatar avatar;
    readonly AvatarGroupData? group;
    readonly CreateSummonFunc? createSummon;
    readonly Func<bool> cannotDieFunc;
    readonly ActionBehaviour attack;
    readonly List<ActionBehaviour> specials = [];
    /// <summary>
    /// The attack and then the specials, copied once at the end of the constructor. A skill added
    /// to specials later would be missing here, so its timer would neither run down nor be reset.
    /// </summary>
    readonly ActionBehaviour[] actions;
    readonly float critChance, evadeChance;
    AvatarBehaviour behaviour;
    ISquad ownSquad = Squad.None, enemySquad = Squad.None;
    float cooldown;

    /// <param name="group">Stores the placement; null for a summoned unit.</param>
    /// <param name="createSummon">Null if the unit can't summon others.</param>
    /// <param name="cannotDieFunc">While this returns true, the unit evades every attack that would kill it.</param>
    public BattleAvatar(
        Battleground ground, bool isPlayer, IAvatar avatar, AvatarGroupData? group, CreateSummonFunc? createSummon,
        Func<StatBonus> statBonusFunc, Func<bool> cannotDieFunc, Func<bool>? showBehaviourIconFunc) : base(ground)
    {
        IsPlayer = isPlayer;
        this.avatar = avatar;
        this.group = group;
        this.createSummon = createSummon;
        this.cannotDieFunc = cannotDieFunc;
        StatBonusFunc = statBonusFunc;
        ShowBehaviourIconFunc = showBehaviourIconFunc;

        Speed = avatar.SpeedValueAtCurrentLevel;
        // The cast drops the fraction, so 120.9 becomes 120. The lower limit of 0 matters because
        // Math.Clamp in the Health setter throws if its maximum is below its minimum.
        MaxHealth = Math.Max(0, (int)avatar.HealthValueAtCurrentLevel);
        // This writes the field and not the property, so no event is raised and IsDead has to be
        // set by hand in the next line. A unit with a MaxHealth of 0 starts dead.
        health = MaxHealth;
        IsDead = health < MinLivingHealth;
        critChance = avatar.CritChance;
        evadeChance = avatar.EvadeChance;
        AttackAction = avatar.AttackActionAtCurrentLevel;
        SpecialAction = avatar.SpecialActionAtCurrentLevel;
        IsSupport = SpecialAction.IsSupport;
        IsHealer = SpecialAction.IsHeal;
        IsTargetingAllies = SpecialAction.IsTargetingAllies;
        DesiredTargetDistance = SpecialAction.Range;
        Type = avatar.Type;

        // The factory receives a unit that is only partly built. The values assigned above are
        // ready, but attack and actions are still null, so a new property that a behaviour needs
        // while it is created must be set before this line.
        behaviour = AvatarBehaviourFactory.ForAvatar(this);
        SelectedBehaviourId = behaviour.Id;

        // The boost is passed as a function, so that the skill can read the value during the fight
        // instead of keeping the one from the start.
        attack = CreateSkill(AttackAction, SpecialActionType.DefaultSpecial, () => TotalAttackBoost);
        AddSpecial(SpecialAction, SpecialActionType.DefaultSpecial);
        AddSpecial(avatar.EvolutionSpecial.EvolutionSpecial1AtCurrentLevel, SpecialActionType.Evolution1Special);
        AddSpecial(avatar.EvolutionSpecial.EvolutionSpecial2AtCurrentLevel, SpecialActionType.Evolution2Special);
        actions = [attack, .. specials];
    }

    /// <param name="level">Returns the upgrade level of the new minion for its summoner.</param>
    public delegate IBattleAvatar CreateSummonFunc(
        IBattleAvatar summoner, int shardId, int evolutionLevel, Func<IBattleAvatar, int> level, Vector3 position);

    public event Action<ActionType, IReadOnlyList<IBattleTarget>>? OnHitAction;

    public event Action? HealthChanged;

    public event Action<ISquadMember, DamageTakenNotification>? DamageTaken;

    public bool IsPlayer { get; }

    public Func<StatBonus> StatBonusFunc { get; }

    public Func<bool>? ShowBehaviourIconFunc { get; }

    /// <summary>
    /// Read from the minion on each access, unlike the stats that the constructor copies.
    /// </summary>
    public int Id => avatar.ShardId;

    public int ShardId => avatar.ShardId;

    public string Name => avatar.Name;

    public AvatarType Type { get; }

    public AvatarFaction Faction => avatar.Faction;

    public Rarity Rarity => avatar.Rarity;

    public int EvolutionLevel => avatar.EvolutionLevel;

    public int ActionVariant => avatar.EvolutionLevel;

    public IAvatarDescription AvatarDescription => avatar;

    public IEnumerable<ArtefactSlot> ArtefactSlots => avatar.ArtefactSlots;

    public IAction AttackAction { get; }

    public IAction SpecialAction { get; }

    public bool IsSupport { get; }

    public bool IsHealer { get; }

    public bool IsTargetingAllies { get; }

    public int SpecialUpgradeLevel => avatar.SpecialUpgradeLevel;

    public int SpecialEvolution1UpgradeLevel => avatar.EvolutionSpecial.EvolutionSpecial1UpgradeLevel;

    public int SpecialEvolution2UpgradeLevel => avatar.EvolutionSpecial.EvolutionSpecial2UpgradeLevel;

    public float DesiredTargetDistance { get; }

    public float Radius => 0;

    public bool CanBeMoved => true;

    public bool CanInteract { get; set; } = true;

    public IReadOnlyList<IActionBehaviour> Actions => actions;

    public IActionBehaviour NormalAttack => attack;

    /// <summary>Seconds. While this is above 0, the unit doesn't act and its skills don't cool down.</summary>
    public float Cooldown
    {
        get => cooldown;
        private set => setProperty(ref cooldown, value);
    }

    public bool IsOnCooldown => Cooldown > 0;

    /// <summary>
    /// A hex swaps the sides here and leaves the fields alone, so the unit returns to its own side
    /// as soon as the hex count is back at 0.
    /// </summary>
    public ISquad CurrentOwnSquad => IsHexed ? enemySquad : ownSquad;

    public ISquad CurrentEnemySquad => IsHexed ? ownSquad : enemySquad;

    /// <summary>
    /// The value lives in the minion. Setting it doesn't replace the running behaviour;
    /// SetBehaviour changes both together.
    /// </summary>
    public int SelectedBehaviourId
    {
        get => avatar.SelectedBehaviourId;
        set => setProperty(
            () => avatar.SelectedBehaviourId, id => avatar.SelectedBehaviourId = id, value);
    }

    /// <summary>
    /// A unit without a group gets -1, which Battleground.GetUnitPosition clamps to place 0.
    /// </summary>
    public int Placement => group?.GetPlacement(avatar) ?? -1;

    /// <summary>
    /// The name is passed explicitly because the property that changes is Placement, not this
    /// method. Without a group nothing is stored.
    /// </summary>
    public void Place(int placement) =>
        setProperty(() => Placement, place => group?.Place(avatar, place), placement, nameof(Placement));

    public void InitializeSquads(ISquad own, ISquad enemy) => (ownSquad, enemySquad) = (own, enemy);

    public void Update(float deltaTime)
    {
        // The timers run before the effects, so a stun that ends in this frame still holds them
        // back until the next one.
        UpdateTimers(deltaTime);
        effects.Update(deltaTime);
        projectiles.Update(deltaTime);
        UpdateSlide(deltaTime);
    }

    public void UpdateBehaviour(float deltaTime)
    {
        if (!IsDead && !IsStunned && !IsOnCooldown)
            behaviour.Update(deltaTime);
    }

    public void SetBehaviour(AvatarBehaviour newBehaviour)
    {
        behaviour = newBehaviour;
        SelectedBehaviourId = newBehaviour.Id;
    }

    /// <summary>
    /// A shell blocks the normal attack, but TryPerformSpecial has no such check.
    /// </summary>
    public ActionBehaviourResult TryPerformAttack() => IsInShell ? ActionBehaviourResult.NotStarted : TryPerform(attack);

    /// <summary>Tries all special skills. Returns the first one that was performed, otherwise the first one that was started.</summary>
    public ActionBehaviourResult TryPerformSpecial()
    {
        var best = ActionBehaviourResult.NotStarted;
        // The loop goes on after a success, so one call can perform several skills. The pause then
        // comes from the last one performed, because TryPerform overwrites Cooldown.
        foreach (var special in specials)
        {
            var result = TryPerform(special);
            if ((result.IsPerformed && !best.IsPerformed) || (result.IsStarted && !best.IsStarted))
                best = result;
        }
        return best;
    }

    public void Summon(int shardId, int evolutionLevel, Func<IBattleAvatar, int> levelFnc, Vector3 summonPosition)
    {
        if (createSummon is not null)
            AddSummon(createSummon(this, shardId, evolutionLevel, levelFnc, summonPosition));
    }

    /// <summary>
    /// The lambda looks up OnHitAction at the moment of the hit. Passing the event itself would
    /// hand over null, since nobody can subscribe before the constructor has finished.
    /// </summary>
    ActionBehaviour CreateSkill(IAction action, SpecialActionType type, Func<float> boost) =>
        ActionFactory.ForAction(this, action, boost, (kind, targets) => OnHitAction?.Invoke(kind, targets), type);

    void AddSpecial(IAction? action, SpecialActionType type)
    {
        if (action is not null)
            specials.Add(CreateSkill(action, type, () => TotalSpecialBoost));
    }

    ActionBehaviourResult TryPerform(ActionBehaviour skill)
    {
        var result = Perform(skill);
        // A skill that only started causes no pause. A performed skill with a cooldown of 5
        // seconds pauses the unit for 0.5 seconds.
        if (result.IsPerformed)
            Cooldown = skill.Cooldown * PauseAfterSkill;
        return result;
    }

    void UpdateTimers(float deltaTime)
    {
        if (IsDead || IsStunned)
            return;
        Cooldown -= deltaTime;
        // The pause is reduced first, and the frame in which it ends counts fully for the skills:
        // with 0.01 seconds left and a frame of 0.016, each skill timer is reduced by the whole
        // 0.016.
        if (IsOnCooldown)
            return;
        foreach (var action in actions)
            action.ReduceTimer(deltaTime);
    }
}
