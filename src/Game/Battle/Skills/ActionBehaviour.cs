namespace Brindlefog;

/// <summary>
/// The common base of all skills. A skill cools down, finds targets and starts. Then its delay passes while the owner's animation
/// plays, and it takes effect. The start and the effect never happen in the same attempt. Without a target in range the skill
/// waits, even after its start.
/// </summary>
public abstract class ActionBehaviour : Model, IActionBehaviour
{
    readonly SkillSlot slot;
    readonly TargetList targets, unitsInArea;
    bool isStarted;
    float remainingDelay, remainingInterval;

    protected ActionBehaviour(SkillSlot slot)
    {
        this.slot = slot;
        var action = slot.Action;
        EffectType = action.EffectType;
        Value = action.Value;
        Range = action.Range;
        Duration = action.Duration;
        Cooldown = action.Cooldown;
        Targets = action.Targets;
        Area = action.Area;
        targets = new(Targets);
        unitsInArea = new(Targets);
        StartCooldown();
    }

    public ActionTarget TargetSide { get; init; }

    public TargetChoice TargetChoice { get; init; }

    /// <summary>Melee attacks can be reflected by a shell.</summary>
    public bool IsMelee { get; init; }

    /// <summary>What happens to each target, in this order.</summary>
    public IReadOnlyList<Impact> TargetImpacts { get; init; } = [];

    public IActionSource Source => slot.Source;

    public SpecialActionType Slot => slot.Type;

    public ActionType EffectType { get; }

    public float Value { get; }

    public float Range { get; }

    public float Duration { get; }

    public float Cooldown { get; }

    public int Targets { get; }

    public float Area { get; }

    public int SummonId => slot.Action.SummonId;

    public int SummonEvo => slot.Action.SummonEvo;

    public float Delay => slot.Action.Delay;

    public bool IsSupport => slot.Action.IsSupport;

    public bool IsHeal => slot.Action.IsHeal;

    public bool IsTargetingAllies => slot.Action.IsTargetingAllies;

    public bool IsStarted
    {
        get => isStarted;
        private set => setProperty(ref isStarted, value);
    }

    /// <summary>Seconds until the skill is ready.</summary>
    public float RemainingInterval
    {
        get => remainingInterval;
        private set => setProperty(ref remainingInterval, value);
    }

    public bool CanStart => remainingInterval <= 0;

    /// <summary>Whether the delay after the start is over.</summary>
    public bool CanPerform => remainingDelay < 0;

    /// <summary>The owner's current multiplier for this skill.</summary>
    public float Boost => slot.BoostFunc();

    public float Progress => Cooldown > 0 ? RemainingInterval / Cooldown : 0;

    public virtual ActionBehaviourResult Perform()
    {
        // Skips the search for targets, because skills are on cooldown most of the time.
        if (!isStarted && !CanStart)
            return ActionBehaviourResult.NotStarted;

        var squad = TargetSide == ActionTarget.Own ? Source.CurrentOwnSquad : Source.CurrentEnemySquad;
        if (!FindTargets(squad, targets))
            return ActionBehaviourResult.NotStarted;

        if (!isStarted)
        {
            Start();
            return ActionBehaviourResult.Started(targets);
        }
        if (!CanPerform)
            return ActionBehaviourResult.Started(targets);

        OnPerform(targets, squad, OverflowUtility.MultiplyOverflowSafe(Value, Boost));
        // Skills for the user alone have no targets.
        if (targets.Count > 0)
            slot.HitAction(EffectType, targets);
        IsStarted = false;
        return ActionBehaviourResult.Performed(targets);
    }

    public void Reset() => IsStarted = false;

    public void StartCooldown() => RemainingInterval = Cooldown;

    /// <summary>For traps, which are ready at once.</summary>
    public void NoStartDelay() => RemainingInterval = remainingDelay = -1;

    public void ReduceTimer(float deltaTime)
    {
        remainingDelay -= deltaTime;
        if (remainingInterval != 0)
            RemainingInterval = Math.Max(remainingInterval - deltaTime, 0);
    }

    /// <summary>Applies everything in <see cref="TargetImpacts"/> to one target.</summary>
    public virtual void OnHitTarget(IBattleTarget target, float value, ISquad squad)
    {
        for (var i = 0; i < TargetImpacts.Count; i++)
            TargetImpacts[i](this, target, value);
    }

    /// <summary>The effect of the skill, once its delay is over.</summary>
    /// <param name="squad">The squad that was searched for targets.</param>
    /// <param name="value">The strength with its owner's boost.</param>
    protected abstract void OnPerform(IReadOnlyList<IBattleTarget> targets, ISquad squad, float value);

    /// <summary>Returns false if the skill has nothing to do.</summary>
    private protected virtual bool FindTargets(ISquad squad, TargetList results)
    {
        FindTargetsInRange(squad, Source, results);
        return results.Count > 0;
    }

    /// <summary>Hexed units can't be targeted, but effects on an area still hit them.</summary>
    private protected void FindTargetsInRange(ISquad squad, IBattlePlaceable center, TargetList results)
    {
        results.Clear();
        var position = center.Position;
        var members = squad.Members;
        for (var i = 0; i < members.Count; i++)
        {
            var member = members[i];
            if (member.IsDead || member.IsHexed)
                continue;
            var squaredDistance = Vector3.DistanceSquared(position, member.Position);
            if (IsInRange(squaredDistance, Range + member.Radius) && IsValidTarget(member, center))
                results.Offer(member, GetRank(member, squaredDistance));
        }
    }

    protected IReadOnlyList<IBattleTarget> FindTargetsInArea(ISquad squad, Vector3 position, IBattlePlaceable? except = null) =>
        FindTargetsIn(squad, position, Area, except);

    /// <summary>
    /// The living units around a point, nearest first, at most <see cref="Targets"/>. The list is reused by the next call.
    /// </summary>
    protected IReadOnlyList<IBattleTarget> FindTargetsIn(ISquad squad, Vector3 position, float range, IBattlePlaceable? except = null)
    {
        unitsInArea.Clear();
        var members = squad.Members;
        for (var i = 0; i < members.Count; i++)
        {
            var member = members[i];
            if (member.IsDead || ReferenceEquals(member, except))
                continue;
            var squaredDistance = Vector3.DistanceSquared(position, member.Position);
            if (IsInRange(squaredDistance, range + member.Radius))
                unitsInArea.Offer(member, squaredDistance);
        }
        return unitsInArea;
    }

    bool IsValidTarget(IBattleTarget member, IBattlePlaceable center) => TargetChoice == TargetChoice.MostWounded
        ? member.Health < member.MaxHealth
        : !ReferenceEquals(member, center);

    /// <summary>Targets with the lowest rank come first.</summary>
    float GetRank(IBattleTarget member, float squaredDistance) => TargetChoice switch
    {
        TargetChoice.Nearest => squaredDistance,
        TargetChoice.Farthest => -squaredDistance,
        TargetChoice.Weakest => member.Health,
        _ => member.NormalizedHealth,
    };

    static bool IsInRange(float squaredDistance, float range) => range > 0 && squaredDistance < range * range;

    void Start()
    {
        remainingDelay = Delay;
        StartCooldown();
        IsStarted = true;
    }
}
