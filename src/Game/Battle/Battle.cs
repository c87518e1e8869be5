namespace Brindlefog;

/// <summary>
/// One fight between two squads, with the traps that the player laid. It is moved on frame by frame and needs no window: the same
/// squads, frames and random numbers give the same fight, blow for blow.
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

    /// <param name="duration">Seconds until the player has lost.</param>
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

    /// <summary>Told in the middle of a frame; whoever listens finds the result ready.</summary>
    public bool IsOver { get; private set => setProperty(ref field, value); }

    /// <summary>How much faster than the clock the fight goes.</summary>
    public float Speed
    {
        get => speed;
        set => setProperty(ref speed, Math.Clamp(value, MinSpeed, MaxSpeed));
    }

    /// <summary>The seconds left. They can only become fewer.</summary>
    public float Duration
    {
        get => duration;
        set => setProperty(ref duration, Math.Clamp(value, 0, duration));
    }

    public bool IsTimeOut => Duration <= 0;

    /// <summary>How things stand now.</summary>
    public Result BattleResult => new(ownSquad, enemySquad, traps.Count, IsTimeOut);

    public void UpdateTraps(IReadOnlyList<ITrap> newTraps)
    {
        traps = newTraps;
        foreach (var trap in traps)
            trap.InitializeSquads(ownSquad, enemySquad);
    }

    public void Start()
    {
        ground.Play("Battle:Start");
        IsStarted = true;
        Resume();
    }

    public override void Resume() => IsPaused = false;

    public override void Pause() => IsPaused = true;

    /// <summary>Everybody stands again, and the fight waits for its start. The clock keeps what was left.</summary>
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

        Shuffle(updateOrder, onlyAlive: false);
        Shuffle(behaviourOrder, onlyAlive: true);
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

    /// <summary>A new order each frame, so that no side and no unit is always first.</summary>
    void Shuffle(List<ISquadMember> order, bool onlyAlive)
    {
        order.Clear();
        Take(ownSquad);
        Take(enemySquad);
        order.Shuffle(ground.Chance);

        void Take(ISquad squad)
        {
            var members = squad.Members;
            for (var i = 0; i < members.Count; i++)
                if (!onlyAlive || !members[i].IsDead)
                    order.Add(members[i]);
        }
    }

    /// <summary>How a fight ended, for whoever asked for it.</summary>
    public sealed class Result(ISquad ownSquad, ISquad enemySquad, int trapUses, bool isTimeout)
    {
        public ISquad OwnSquad => ownSquad;

        public ISquad EnemySquad => enemySquad;

        /// <summary>The enemies also when the time is up, and when nobody is left.</summary>
        public ISquad Winner { get; } = ownSquad.IsDead || isTimeout ? enemySquad : ownSquad;

        public bool IsPlayerWinner => Winner == OwnSquad;

        /// <summary>The dead of the enemy, those it summoned included.</summary>
        public int AvatarKills { get; } = enemySquad.Members.Count(member => member.IsDead);

        /// <summary>How often the boss's health ran out.</summary>
        public int BossKills { get; } = enemySquad.Boss is { } boss ? boss.Level - 1 : 0;

        /// <summary>The traps that were laid, whether they snapped or not.</summary>
        public int TrapUses => trapUses;

        public bool IsTimeout => isTimeout;
    }
}
