namespace Brindlefog;

/// <summary>
/// A fight between two squads, with the player's traps. It advances frame by frame and needs no window. The same squads, frame
/// times and random numbers always give the same result.
/// </summary>
public sealed class Battle : ViewModel
{
    public const float MinSpeed = 1;

    public const float MaxSpeed = 2;

    readonly Battleground ground;
    readonly ISquad ownSquad, enemySquad;
    readonly List<ISquadMember> updateOrder = [], behaviourOrder = [];
    IReadOnlyList<ITrap> traps = [];
    float speed = MinSpeed, duration;

    /// <param name="duration">Seconds until the player loses.</param>
    public Battle(Battleground ground, ISquad ownSquad, ISquad enemySquad, float duration)
    {
        this.ground = ground;
        this.ownSquad = ownSquad;
        this.enemySquad = enemySquad;
        this.duration = Math.Max(duration, 0);
        foreach (var member in ownSquad.Members)
            member.InitializeSquads(ownSquad, enemySquad);
        foreach (var member in enemySquad.Members)
            member.InitializeSquads(enemySquad, ownSquad);
    }

    public ISquad OwnSquad => ownSquad;

    public ISquad EnemySquad => enemySquad;

    public IReadOnlyList<ITrap> Traps => traps;

    public bool IsStarted { get; private set => setProperty(ref field, value); }

    public bool IsPaused { get; private set => setProperty(ref field, value); } = true;

    /// <summary>Changes during <see cref="Update"/>. <see cref="BattleResult"/> is final by then.</summary>
    public bool IsOver { get; private set => setProperty(ref field, value); }

    /// <summary>1 is normal speed.</summary>
    public float Speed
    {
        get => speed;
        set => setProperty(ref speed, Math.Clamp(value, MinSpeed, MaxSpeed));
    }

    /// <summary>The remaining seconds. Can only decrease.</summary>
    public float Duration
    {
        get => duration;
        set => setProperty(ref duration, Math.Clamp(value, 0, duration));
    }

    public bool IsTimeOut => Duration <= 0;

    /// <summary>The result if the fight ended now.</summary>
    public Result BattleResult => new(ownSquad, enemySquad, traps.Count, IsTimeOut);

    public void UpdateTraps(IReadOnlyList<ITrap> newTraps)
    {
        traps = newTraps;
        foreach (var trap in traps)
            trap.InitializeSquads(ownSquad, enemySquad);
    }

    public void Start()
    {
        ground.PlaySound("Battle:Start");
        IsStarted = true;
        Resume();
    }

    public override void Resume() => IsPaused = false;

    public override void Pause() => IsPaused = true;

    /// <summary>Revives both squads, so that the fight can start again. The remaining time stays.</summary>
    public void Reset()
    {
        ownSquad.Resurrect();
        enemySquad.Resurrect();
        IsStarted = IsPaused = IsOver = false;
    }

    public void Update(float deltaTime)
    {
        if (IsPaused)
            return;

        FillShuffled(updateOrder, onlyAlive: false);
        FillShuffled(behaviourOrder, onlyAlive: true);
        if (!IsOver && (ownSquad.IsDead || enemySquad.IsDead || IsTimeOut))
            End();

        var time = Speed * deltaTime;
        foreach (var member in updateOrder)
            member.Update(time);
        foreach (var trap in traps)
            trap.Update(time);
        if (!IsStarted || IsOver)
            return;

        Duration -= time;
        foreach (var member in behaviourOrder)
            if (!member.IsDead)
                member.UpdateBehaviour(time);
        foreach (var trap in traps)
            trap.UpdateBehaviour();
    }

    void End()
    {
        foreach (var member in behaviourOrder)
            member.Idle();
        foreach (var trap in traps)
            trap.Idle();
        IsOver = true;
    }

    /// <summary>The order is random in every frame, so that no side and no unit is always first.</summary>
    void FillShuffled(List<ISquadMember> order, bool onlyAlive)
    {
        order.Clear();
        AddMembers(ownSquad);
        AddMembers(enemySquad);
        order.Shuffle(ground.Random);

        void AddMembers(ISquad squad)
        {
            var members = squad.Members;
            for (var i = 0; i < members.Count; i++)
                if (!onlyAlive || !members[i].IsDead)
                    order.Add(members[i]);
        }
    }

    public sealed class Result(ISquad ownSquad, ISquad enemySquad, int trapUses, bool isTimeout)
    {
        public ISquad OwnSquad => ownSquad;

        public ISquad EnemySquad => enemySquad;

        /// <summary>The enemies also win if the time is up or if both squads are dead.</summary>
        public ISquad Winner { get; } = ownSquad.IsDead || isTimeout ? enemySquad : ownSquad;

        public bool IsPlayerWinner => Winner == OwnSquad;

        /// <summary>Dead enemies, including summoned ones.</summary>
        public int AvatarKills { get; } = enemySquad.Members.Count(member => member.IsDead);

        /// <summary>The number of times that the boss's health reached 0.</summary>
        public int BossKills { get; } = enemySquad.Boss is { } boss ? boss.Level - 1 : 0;

        /// <summary>The traps that were placed, whether they were triggered or not.</summary>
        public int TrapUses => trapUses;

        public bool IsTimeout => isTimeout;
    }
}
