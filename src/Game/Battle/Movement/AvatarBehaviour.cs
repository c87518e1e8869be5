namespace Brindlefog;

/// <summary>
/// Decides what a minion does next: use a special skill, otherwise attack, otherwise move into position. The player selects one
/// of three behaviours for each minion.
/// </summary>
public abstract class AvatarBehaviour(IBattleAvatar self)
{
    /// <summary>Between these fractions of the desired distance to its target, the unit doesn't approach or retreat.</summary>
    const float MinKeepDistanceModifier = 0.5f, MaxKeepDistanceModifier = 0.9f;

    const float SquaredAvoidanceRadius = 0.5f;

    /// <summary>Seconds from the last step until the unit counts as idle.</summary>
    const float WalkTime = 0.2f;

    /// <summary>The minimum seconds between two turns while walking.</summary>
    const float TurnTime = 0.2f;

    const float Epsilon = 1e-6f;

    float walkTimer, turnTimer;

    /// <summary>1 for aggressive, 2 for prudent, 3 for supporting. Saves contain it.</summary>
    public abstract int Id { get; }

    public abstract string TitleKey { get; }

    public abstract string DescriptionKey { get; }

    protected IBattleAvatar Self => self;

    protected float AttackRange => self.AttackAction.Range;

    protected float SpecialRange => self.SpecialAction.Range;

    public void Update(float deltaTime)
    {
        walkTimer -= deltaTime;
        turnTimer -= deltaTime;
        if (TurnIfStarted(self.TryPerformSpecial()) || TurnIfStarted(self.TryPerformAttack()))
            return;
        if (GetNextTarget() is not { } target)
            return;

        var offset = GetTargetPositionOffset(target);
        if (offset.LengthSquared() >= Epsilon * Epsilon)
        {
            walkTimer = WalkTime;
            self.MoveTowards(offset, deltaTime);
            if (turnTimer > 0)
                return;
            turnTimer = TurnTime;
            self.LookInDirection(new(offset.X, offset.Y));
        }
        else if (walkTimer <= 0)
            self.Idle();
    }

    protected abstract ISquadMember? GetNextTarget();

    protected abstract float GetDesiredTargetDistance(ISquadMember target);

    protected ISquadMember? FindAnyTarget(ISquad squad) => FindNearest(squad, float.PositiveInfinity, onlyOffensive: false);

    /// <summary>
    /// Compares the squared distance with the plain range. Don't correct this: all ranged minions are balanced for it. They
    /// attack from afar, but only a very close enemy keeps them from supporting their allies.
    /// </summary>
    protected ISquadMember? FindTargetInAttackRange(ISquad enemySquad) =>
        FindNearest(enemySquad, AttackRange, onlyOffensive: false);

    protected ISquadMember? GetClosestOffensiveCharacter(ISquad squad) =>
        FindNearest(squad, float.PositiveInfinity, onlyOffensive: true);

    protected ISquadMember? GetMostDamagedCharacter(ISquad squad)
    {
        ISquadMember? mostDamaged = null;
        var members = squad.Members;
        for (var i = 0; i < members.Count; i++)
            if (IsLivingOther(members[i]) && (mostDamaged is null || members[i].NormalizedHealth < mostDamaged.NormalizedHealth))
                mostDamaged = members[i];
        return mostDamaged;
    }

    /// <summary>The last supporters of a squad have to attack, because no fighter does it for them.</summary>
    protected bool OnlySupportingCharactersLeft(ISquad squad) => self.IsSupport && GetClosestOffensiveCharacter(squad) is null;

    protected ISquadMember? FindTargetToSupport(ISquad ownSquad) =>
        self.IsSupport && self.IsTargetingAllies && !OnlySupportingCharactersLeft(ownSquad)
            ? GetMostDamagedCharacter(ownSquad)
            : null;

    protected static bool AnyHealingCharacterInSquad(ISquad squad)
    {
        var members = squad.Members;
        for (var i = 0; i < members.Count; i++)
            if (!members[i].IsDead && members[i].IsHealer)
                return true;
        return false;
    }

    /// <summary>Turns the unit to the target of a skill. Returns false if the skill wasn't started.</summary>
    bool TurnIfStarted(in ActionBehaviourResult attempt)
    {
        if (!attempt.IsStarted)
            return false;
        if (attempt.HasTargets)
        {
            var offsetToTarget = attempt.Targets[0].Position - self.Position;
            self.LookInDirection(new(offsetToTarget.X, offsetToTarget.Y));
        }
        return true;
    }

    bool IsLivingOther(ISquadMember member) => !member.IsDead && !ReferenceEquals(member, self);

    ISquadMember? FindNearest(ISquad squad, float squaredRange, bool onlyOffensive)
    {
        ISquadMember? nearest = null;
        var nearestSquared = float.PositiveInfinity;
        var position = self.Position;
        var members = squad.Members;
        for (var i = 0; i < members.Count; i++)
        {
            var member = members[i];
            if (!IsLivingOther(member) || (onlyOffensive && member is { Type: AvatarType.Ranged, IsSupport: true }))
                continue;
            var squaredDistance = Vector3.DistanceSquared(position, member.Position);
            if (squaredDistance < nearestSquared && squaredDistance < squaredRange + member.Radius)
                (nearest, nearestSquared) = (member, squaredDistance);
        }
        return nearest;
    }

    /// <summary>
    /// Towards a target that is too far away, away from one that is too close, and always a little away from close neighbours.
    /// </summary>
    Vector3 GetTargetPositionOffset(ISquadMember target)
    {
        var desiredDistance = Math.Max(GetDesiredTargetDistance(target), 1);
        var offset = Vector3.Zero;
        var neighbourCount = 0;
        Avoid(self.CurrentOwnSquad, ref offset, ref neighbourCount);
        Avoid(self.CurrentEnemySquad, ref offset, ref neighbourCount);
        if (neighbourCount > 0)
            offset /= neighbourCount;

        var offsetToTarget = target.Position - self.Position;
        var squaredDistance = offsetToTarget.LengthSquared();
        if (squaredDistance > Square(MaxKeepDistanceModifier * desiredDistance))
            offset += offsetToTarget;
        else if (squaredDistance < Square(MinKeepDistanceModifier * desiredDistance))
            offset -= offsetToTarget;
        return offset;
    }

    void Avoid(ISquad squad, ref Vector3 offset, ref int neighbourCount)
    {
        var position = self.Position;
        var members = squad.Members;
        for (var i = 0; i < members.Count; i++)
        {
            var offsetToSelf = position - members[i].Position;
            if (offsetToSelf.LengthSquared() >= SquaredAvoidanceRadius || !IsLivingOther(members[i]))
                continue;
            offset += offsetToSelf;
            neighbourCount++;
        }
    }

    static float Square(float number) => number * number;
}
