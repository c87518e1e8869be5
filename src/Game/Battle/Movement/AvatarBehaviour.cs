namespace Brindlefog;

/// <summary>
/// How a minion decides: a special skill if one is ready, else its attack, else a step towards where it wants to stand. The player
/// picks one of three characters for each minion.
/// </summary>
public abstract class AvatarBehaviour(IBattleAvatar self)
{
    const float MinKeepDistanceModifier = 0.5f;
    const float MaxKeepDistanceModifier = 0.9f;
    const float SqrDistanceRadius = 0.5f;
    const float WalkTime = 0.2f;
    const float TurnTime = 0.2f;
    const float AlmostNothing = 1e-6f;

    float walkTimer, turnTimer;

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
        if (IsBusy(self.TryPerformSpecial()) || IsBusy(self.TryPerformAttack()))
            return;
        if (GetNextTarget() is not { } target)
            return;

        var offset = GetTargetPositionOffset(target);
        if (offset.LengthSquared() >= AlmostNothing * AlmostNothing)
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
    /// The squared distance is held against the plain range. All ranged minions are balanced to it: they shoot from afar, but only
    /// who is really close keeps them from helping their friends.
    /// </summary>
    protected ISquadMember? FindTargetInAttackRange(ISquad enemySquad) =>
        FindNearest(enemySquad, AttackRange, onlyOffensive: false);

    protected ISquadMember? GetClosestOffensiveCharacter(ISquad squad) =>
        FindNearest(squad, float.PositiveInfinity, onlyOffensive: true);

    protected ISquadMember? GetMostDamagedCharacter(ISquad squad)
    {
        ISquadMember? found = null;
        var members = squad.Members;
        for (var i = 0; i < members.Count; i++)
            if (IsOther(members[i]) && (found is null || members[i].NormalizedHealth < found.NormalizedHealth))
                found = members[i];
        return found;
    }

    /// <summary>Supporters without anybody to support have to fight themselves.</summary>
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

    bool IsBusy(in ActionBehaviourResult attempt)
    {
        if (!attempt.IsStarted)
            return false;
        if (attempt.HasTargets)
        {
            var way = attempt.Targets[0].Position - self.Position;
            self.LookInDirection(new(way.X, way.Y));
        }
        return true;
    }

    bool IsOther(ISquadMember member) => !member.IsDead && !ReferenceEquals(member, self);

    ISquadMember? FindNearest(ISquad squad, float squaredRange, bool onlyOffensive)
    {
        ISquadMember? found = null;
        var nearest = float.PositiveInfinity;
        var position = self.Position;
        var members = squad.Members;
        for (var i = 0; i < members.Count; i++)
        {
            var member = members[i];
            if (!IsOther(member) || (onlyOffensive && member is { Type: AvatarType.Ranged, IsSupport: true }))
                continue;
            var distance = Vector3.DistanceSquared(position, member.Position);
            if (distance < nearest && distance < squaredRange + member.Radius)
                (found, nearest) = (member, distance);
        }
        return found;
    }

    /// <summary>
    /// Towards the target from too far, away from it from too near, and always a little away from whoever stands too close.
    /// </summary>
    Vector3 GetTargetPositionOffset(ISquadMember target)
    {
        var wanted = Math.Max(GetDesiredTargetDistance(target), 1);
        var offset = Vector3.Zero;
        var crowd = 0;
        Avoid(self.CurrentOwnSquad, ref offset, ref crowd);
        Avoid(self.CurrentEnemySquad, ref offset, ref crowd);
        if (crowd > 0)
            offset /= crowd;

        var way = target.Position - self.Position;
        var distance = way.LengthSquared();
        if (distance > Square(MaxKeepDistanceModifier * wanted))
            offset += way;
        else if (distance < Square(MinKeepDistanceModifier * wanted))
            offset -= way;
        return offset;
    }

    void Avoid(ISquad squad, ref Vector3 offset, ref int crowd)
    {
        var position = self.Position;
        var members = squad.Members;
        for (var i = 0; i < members.Count; i++)
        {
            var away = position - members[i].Position;
            if (away.LengthSquared() >= SqrDistanceRadius || !IsOther(members[i]))
                continue;
            offset += away;
            crowd++;
        }
    }

    static float Square(float number) => number * number;
}
