namespace Brindlefog;

/// <summary>
/// A guild's boss in a fight. It never moves and never dies: each time its health reaches 0, it gains a level and full health. It
/// uses the first skill that is ready.
/// </summary>
public sealed partial class Boss : Combatant, IBoss
{
    /// <summary>The middle of its side.</summary>
    const int DefaultPlacement = 14;

    /// <summary>After a skill the boss pauses for this fraction of the skill's cooldown.</summary>
    const float PauseAfterSkill = .25f;

    /// <summary>The upgrade levels of summoned minions, multiplied by <see cref="Boost"/>.</summary>
    const int SummonLevels = 10;

    /// <summary>In percent, however many enemies blind the boss.</summary>
    const float MinAccuracy = 50;

    readonly BossesConfig rules;
    readonly BossConfig config;
    readonly CreateSummonFunc? createSummon;
    readonly ActionBehaviour[] actions;
    float remainingPause;

    /// <param name="fightNr">The number of this fight among the guild's boss fights.</param>
    /// <param name="createSummon">Null for a boss that is only displayed.</param>
    public Boss(BossesConfig rules, BossConfig config, int fightNr, Battleground ground, CreateSummonFunc? createSummon = null) : base(ground)
    {
        (this.rules, this.config, this.createSummon) = (rules, config, createSummon);
        FightNr = fightNr;
        actions = [.. config.Specials.Select(CreateSkill)];
        NormalAttack = actions.FirstOrDefault(skill => skill.EffectType == ActionType.Damage);
        UpdateStats();
    }

    /// <summary>Creates a minion with this many upgrades, which joins the boss's squad.</summary>
    public delegate IBattleAvatar CreateSummonFunc(Boss boss, int shardId, int level, Vector3 position);

    public event Action<ActionType, IReadOnlyList<IBattleTarget>>? OnHitAction;

    public event Action? HealthChanged;

    public event Action<ISquadMember, DamageTakenNotification>? DamageTaken;

    public int Id => config.Id;

    public string Name => config.Name;

    public int FightNr { get; }

    public int Level { get; private set => setProperty(ref field, value); } = 1;

    /// <summary>The multiplier for all skills.</summary>
    public int Boost { get; private set; }

    public int FinalReward => config.XpRewardTotal;

    public int KillsRequired => config.KillsRequired;

    public float Growth => Level == 1 ? 0 : Math.Clamp((float)Level / rules.MaxKillsPerFight, 0, 1);

    public AvatarType Type => AvatarType.Tank;

    public bool IsPlayer => false;

    public bool IsSupport => false;

    public bool IsHealer => false;

    public float LookDirection => -1;

    public float Radius => 2;

    public float DesiredTargetDistance => 0;

    public bool CanBeMoved => false;

    public bool CanInteract { get; set; }

    public int SelectedBehaviourId { get; set; }

    public Func<bool>? ShowBehaviourIconFunc => null;

    public int ActionVariant => 0;

    public float TotalCritChance => 0;

    public float TotalAccuracy => Math.Clamp(AccuracyBoost * 100, MinAccuracy, 100);

    public Vector3 Position { get; private set => setProperty(ref field, value); }

    public int Placement { get; private set => setProperty(ref field, value); } = DefaultPlacement;

    public IReadOnlyList<IActionBehaviour> Actions => actions;

    /// <summary>Usually the last skill, because the boss prefers the first ones.</summary>
    public IActionBehaviour? NormalAttack { get; }

    public IEnumerable<ArtefactSlot> ArtefactSlots => [];

    public ISquad CurrentOwnSquad { get; private set; } = Squad.None;

    public ISquad CurrentEnemySquad { get; private set; } = Squad.None;

    public int DiamondCost(int cooldownMinutes) => rules.DiamondCost(cooldownMinutes);

    public void InitializeSquads(ISquad own, ISquad enemy) => (CurrentOwnSquad, CurrentEnemySquad) = (own, enemy);

    public void Place(int placement) => Placement = placement;

    public void MoveTo(Vector3 targetPosition) => Position = targetPosition;

    public void MoveOverTime(Vector3 targetPosition, float duration) { }

    public void KnockBack(Vector3 offset) { }

    public void LookInDirection(Vector2 direction) { }

    public void Idle() => onPropertyChanged("Idle");

    public void Update(float deltaTime)
    {
        projectiles.Update(deltaTime);
        effects.Update(deltaTime);
    }

    /// <summary>Tries the skills in the order of the configuration. Once one is performed, all of them pause.</summary>
    public void UpdateBehaviour(float deltaTime)
    {
        remainingPause -= deltaTime;
        if (remainingPause > 0)
            return;
        foreach (var action in actions)
        {
            action.ReduceTimer(deltaTime);
            if (!Perform(action).IsPerformed)
                continue;
            remainingPause = action.Cooldown * PauseAfterSkill;
            return;
        }
    }

    /// <summary>
    /// Ignores the level of the skill, because the boss determines how strong its minions are. Does nothing while more of them are alive
    /// than the boss has levels.
    /// </summary>
    public void Summon(int shardId, int evolutionLevel, Func<IBattleAvatar, int> levelFnc, Vector3 summonPosition)
    {
        if (createSummon is not null && Summons <= Level)
            AddSummon(createSummon(this, shardId, (int)Math.Min(int.MaxValue, (long)Boost * SummonLevels), summonPosition));
    }

    ActionBehaviour CreateSkill(ActionConfig skill) => ActionFactory.ForAction(
        this, skill, () => (skill.EffectType == ActionType.Damage ? AttackBoost : SpecialBoost) * Boost,
        (kind, targets) => OnHitAction?.Invoke(kind, targets), SpecialActionType.BossAction);
}
