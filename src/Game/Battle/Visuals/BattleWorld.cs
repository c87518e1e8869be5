namespace Brindlefog;

/// <summary>
/// Displays a fight: the field, the units, and everything that flies, bursts and lies around. Its only influence on the fight is
/// that the player can cheer on units.
/// <code>
/// var world = new BattleWorld(settings.Background);
/// world.Show(battle);      // works before the start, too: the squads are in their places
/// </code>
/// Update the fight before this node in each frame. Positions are the same as in the fight;
/// <see cref="WorldView.CanvasToWorld"/> converts a point of the screen.
/// </summary>
public sealed partial class BattleWorld : WorldView
{
    /// <summary>The height of projectiles above the ground, in world units.</summary>
    internal const float FlightHeight = .62f;

    readonly BattleScenery scenery;
    readonly List<MonoAvatar> units = [];
    readonly List<MonoTrap> traps = [];
    Battle? battle;
    bool? hasPlayerWon;
    Vector2 shakeOffset;
    float shakeStrength;
    bool showsTraps;

    public BattleWorld(Backgrounds background)
    {
        scenery = new(background);
        VisibleSize = initialVisibleSize;
        Children = [Cheering, GroundEffects, Debris, AirEffects, Projectiles, StatusBars, DamageNumbers];
    }

    /// <summary>All figures on the field, including dying ones.</summary>
    public IReadOnlyList<MonoAvatar> Units => units;

    /// <summary>The same list, but iterating over it doesn't allocate.</summary>
    internal List<MonoAvatar> AllUnits => units;

    /// <summary>The number of living units.</summary>
    internal int LivingCount
    {
        get
        {
            var count = 0;
            foreach (var unit in units)
                if (!unit.Source.IsDead)
                    count++;
            return count;
        }
    }

    /// <summary>The speed of the fight, for animations that must keep up with it.</summary>
    public float Speed => battle?.Speed ?? 1;

    /// <summary>Whether the fight has started. Health bars and skills are shown then, instead of the selected behaviours.</summary>
    public bool IsFighting => battle is { IsStarted: true };

    /// <summary>Whether the fight is running, so that cheering has an effect.</summary>
    internal bool CanCheer => battle is { IsStarted: true, IsOver: false, IsPaused: false };

    /// <summary>Separate from the fight's random numbers, because the display must not influence the fight.</summary>
    internal RandomGenerator Random { get; } = new(Environment.TickCount);

    internal CheeringManager Cheering { get; } = new();

    /// <summary>Effects on the ground, below the units.</summary>
    internal SparkLayer GroundEffects { get; } = new(-1);

    internal Debris Debris { get; } = new();

    internal ProjectileLayer Projectiles { get; } = new();

    internal SparkLayer AirEffects { get; } = new(1);

    internal UnitStatusBars StatusBars { get; } = new();

    internal DamageNumbers DamageNumbers { get; } = new();

    /// <summary>Pixels per canvas unit for drawings on the field.</summary>
    float FieldPixelScale => WindowScale * Zoom / WorldCanvas.UnitsPerWorldUnit;

    /// <summary>Pixels per canvas unit.</summary>
    float WindowScale => (Stage!.ToWindow(Vector2.UnitX) - Stage.ToWindow(Vector2.Zero)).Length();

    /// <summary>Shows both squads of a fight, and all units that join them later. Replaces the previous fight.</summary>
    public void Show(Battle newBattle)
    {
        Clear();
        battle = newBattle;
        foreach (var squad in (ReadOnlySpan<ISquad>)[battle.OwnSquad, battle.EnemySquad])
        {
            foreach (var member in squad.Members)
                AddFigure(member);
            squad.PropertyChanged += OnSquadChanged;
        }
    }

    /// <summary>Removes all figures, traps and effects.</summary>
    public void Clear()
    {
        if (battle is not null)
        {
            battle.OwnSquad.PropertyChanged -= OnSquadChanged;
            battle.EnemySquad.PropertyChanged -= OnSquadChanged;
        }
        (battle, hasPlayerWon, showsTraps) = (null, null, false);
        ResetCamera();
        for (var i = units.Count - 1; i >= 0; i--)
            units[i].Destroy();
        units.Clear();
        for (var i = traps.Count - 1; i >= 0; i--)
            traps[i].Destroy();
        traps.Clear();
        Projectiles.Clear();
        GroundEffects.Clear();
        AirEffects.Clear();
        Debris.Clear();
        DamageNumbers.Clear();
    }

    /// <summary>The figure of a unit; null if it isn't on the field.</summary>
    public MonoAvatar? Find(object unit)
    {
        foreach (var figure in units)
            if (ReferenceEquals(figure.Source, unit))
                return figure;
        return null;
    }

    internal void Unregister(MonoAvatar unit) => units.Remove(unit);

    internal void Unregister(MonoTrap trap) => traps.Remove(trap);

    internal bool HasWon(ISquadMember unit) => hasPlayerWon == unit.IsPlayer && !unit.IsDead;

    internal bool HasLost(ISquadMember unit) => hasPlayerWon == !unit.IsPlayer;

    internal MonoAvatar? FindNearestEnemy(MonoAvatar unit)
    {
        MonoAvatar? nearest = null;
        var nearestSquared = float.MaxValue;
        foreach (var other in units)
        {
            if (other.Source.IsPlayer == unit.Source.IsPlayer || other.Source.IsDead)
                continue;
            var squaredDistance = Vector2.DistanceSquared(other.Position, unit.Position);
            if (squaredDistance < nearestSquared)
                (nearestSquared, nearest) = (squaredDistance, other);
        }
        return nearest;
    }

    protected override void OnFirstUpdate()
    {
        foreach (var unit in units)
            unit.Prepare(FieldPixelScale);
        // For the normal and for the closest view, so that the first hit doesn't wait for its drawings.
        foreach (var scale in (ReadOnlySpan<float>)[1, FightCamera.MaxZoom])
            Sprite.Prepare(EffectLook.Sprites.Concat(ProjectileLook.Sprites), FieldPixelScale * scale * MonoAvatar.FigureScale).Forget();
        scenery.Prepare(WindowScale);
    }

    protected override void OnUpdate()
    {
        var seconds = Stage!.Loop.DeltaTime;
        if (IsFighting && !showsTraps)
            ShowTraps();
        if (hasPlayerWon is null && battle is { IsOver: true })
        {
            hasPlayerWon = HasPlayerWon(battle.BattleResult);
            if (!battle.IsTimeOut)
                camera.ZoomInBriefly();
        }
        if (shakeStrength > 0 || shakeOffset != Vector2.Zero)
        {
            shakeStrength = Math.Max(0, shakeStrength - 40 * seconds);
            shakeOffset = new Vector2(Random.Range(-1f, 1f), Random.Range(-1f, 1f)) * shakeStrength;
            InvalidateChildTransforms();
        }
        SeparateFigures(seconds);
        FollowFight(seconds);
        UpdateSpectators(seconds);
        scenery.Update(seconds, IsFighting, IsUnitIn(lowerLeft), IsUnitIn(lowerRight));
        Invalidate();
    }

    protected override void OnDestroyed() => Clear();

    protected override void OnDraw(DrawContext context) => scenery.DrawBehind(context.Canvas, Size, Stage!.WindowArea.Size.X, WindowScale, camera);

    protected override void OnDrawForeground(DrawContext context) => scenery.DrawInFront(context.Canvas, Size, camera);

    void OnSquadChanged(object squad, PropertyChange change)
    {
        if (change is VMPropertyChangedEventArgs { PropertyName: "Add" } joined && joined.Get<ISquadMember>(0) is var member && Find(member) is null)
            AddFigure(member);
    }

    /// <summary>A boss is never dead. The squad also cheers if it has beaten the boss at least once and is still alive.</summary>
    static bool HasPlayerWon(Battle.Result result) =>
        result.IsPlayerWinner || result is { BossKills: > 0, OwnSquad.IsDead: false };

    void UpdateSpectators(float seconds)
    {
        var (sum, count) = (0f, 0);
        foreach (var unit in units)
            if (!unit.Source.IsDead)
                (sum, count) = (sum + unit.Position.X, count + 1);
        var lead = battle is null ? 0 : battle.OwnSquad.NormalizedSquadHealth - battle.EnemySquad.NormalizedSquadHealth;
        scenery.Spectators.Watch(count > 0 ? sum / count / Battleground.Right : 0, lead, count, seconds);
    }

    /// <summary>Called at the start of the fight, because the player can still move the traps until then.</summary>
    void ShowTraps()
    {
        showsTraps = true;
        foreach (var trap in battle!.Traps)
        {
            traps.Add(new(trap));
            Add(traps[^1]);
        }
    }

    void AddFigure(ISquadMember member)
    {
        var unit = member is IBoss boss ? new MonoBoss(boss) : new MonoAvatar(member);
        units.Add(unit);
        Add(unit);
        if (Stage is not null && IsFighting)
            unit.Prepare(FieldPixelScale);
    }
}
