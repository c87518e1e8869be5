namespace Brindlefog;

/// <summary>
/// The figure of a unit. It follows the unit with a small delay and shows what happens to it. It has no influence on the fight.
/// </summary>
public partial class MonoAvatar : Node
{
    /// <summary>The scale on the battlefield, relative to the drawings.</summary>
    public const float FigureScale = .6f;

    /// <summary>The field ends at the window's edge. Figures stay further inside, otherwise half of them would be cut off.</summary>
    internal const float MaxX = Battleground.Right - .6f;

    /// <summary>From the middle of the body to the point where attacks hit, in world units.</summary>
    const float ContactDistance = .42f;

    /// <summary>
    /// The range in which it faces an enemy, and the horizontal distance below which the enemy is neither left nor right. In
    /// world units.
    /// </summary>
    const float FacingRange = 1.9f, MinSideDistance = .25f;

    const float FollowSpeed = 10;
    const float WalkStopDelay = .15f;
    const float DustInterval = .26f;

    /// <summary>Seconds until a figure has appeared, and between two figures.</summary>
    const float EnterDuration = .45f, EnterInterval = .018f;

    /// <summary>
    /// The scale for each evolution level. The drawings become taller with each level, and are reduced here so that their heads don't
    /// hide the faces behind them.
    /// </summary>
    static readonly float[] evolutionScales = [1, .8f, .74f];

    /// <summary>
    /// The outlines of the player's and the enemies' units. The player's are brighter, for players who can't tell red from green.
    /// </summary>
    static readonly SKColor ownOutline = new(0xFF8BEA4C), enemyOutline = new(0xFFFF5A52);

    static readonly Sprite[] behaviourIcons = [Sprite.Get("icons/behaviour-1"), Sprite.Get("icons/behaviour-2"), Sprite.Get("icons/behaviour-3")];

    readonly PropertyBinding binding = new();
    readonly Figure figure;
    readonly Task preparation;
    Vector2 smoothPosition, previousPosition;
    float sinceStep = 1, sinceDust, sinceEntered, lookingAwayTime;
    string pose = "idle";

    /// <summary>Follows <see cref="LookDirection"/> while the figure turns, from -1 to 1.</summary>
    float facing;

    public MonoAvatar(ISquadMember source)
    {
        Source = source;
        figure = new(FindLook(source));
        // The window isn't known yet. If a canvas unit isn't one pixel, the right size is loaded when the figure is first drawn.
        preparation = figure.Look.Prepare(BodyScale);
        if (Figures.Library.WaitsForPictures)
            preparation.Wait();
        figure.Play(pose);
        facing = LookDirection = source.LookDirection;
        binding
            .Register("ReceiveDamage", change => ReceiveDamage(change.NewValue<DamageTakenNotification>()))
            .Register("ReceiveHealing", change => ReceiveHealing(change.NewValue<float>()))
            .Register(nameof(ISquadMember.CurrentAction), StartAction)
            .Register(nameof(ISquadMember.IsDead), Die);
        binding.Bind(source);
        source.OnHitAction += Hit;
        source.Projectiles.OnAdded += Launch;
        JumpToSource();
    }

    public ISquadMember Source { get; }

    /// <summary>-1 is left, as for the unit. The unit also turns away from an enemy when it steps back; the figure doesn't.</summary>
    public float LookDirection { get; private set; }

    /// <summary>The current scale, relative to the drawings.</summary>
    internal virtual float BodyScale => FigureScale * evolutionScales[figure.Look.Step];

    internal bool IsBoss => Footprint is not null;

    /// <summary>The radii of the area around its feet that other figures must leave free; null for normal units.</summary>
    internal virtual Vector2? Footprint => null;

    /// <summary>Whether the figure lies down when stunned, and stops moving when paralysed.</summary>
    protected virtual bool ReactsToStuns => true;

    protected Figure Figure => figure;

    /// <summary>The top of its head, in canvas units above its feet.</summary>
    public float Top { get; private set; } = 170;

    /// <summary>From its middle to its sides, in canvas units.</summary>
    internal float HalfWidth { get; private set; } = 60;

    /// <summary>The offset from its unit's position, so that figures on the same spot don't hide each other.</summary>
    internal Vector2 SeparationOffset { get; set; }

    /// <summary>
    /// The point where an attacker in this position hits it. It is on the side, because effects would cover the face otherwise.
    /// </summary>
    internal Vector2 GetContactPoint(Vector2 attacker)
    {
        if (Footprint is { X: var radius })
            return Vector2.Clamp(attacker, Position - new Vector2(.5f * radius, 1), Position + new Vector2(.5f * radius, 1));
        return attacker == Position ? Position : Position + Vector2.Normalize(attacker - Position) * ContactDistance;
    }

    internal BattleWorld World => (BattleWorld)Parent!;

    /// <summary>The middle of its body, in canvas units above its feet. Lower on a boss, which is much taller than its attackers.</summary>
    internal float Middle => Top * (IsBoss ? .22f : .42f);

    internal string FigureName => figure.Look.Name;

    /// <summary>Where its projectiles start, in canvas units from its feet.</summary>
    internal Vector2 ProjectileOrigin
    {
        get
        {
            var slot = figure.Look.PartIn("weapon") is null ? "hand_right" : "weapon";
            var position = figure.GetSlotPosition(slot) * BodyScale;
            return position with { Y = -position.Y };
        }
    }

    /// <summary>The icon of the selected behaviour.</summary>
    internal Sprite BehaviourIcon => behaviourIcons[Math.Clamp(Source.SelectedBehaviourId, 1, behaviourIcons.Length) - 1];

    /// <summary>The scale of the status bar above its head. It appears with the figure, and disappears when that dies or is dragged.</summary>
    internal float StatusBarScale { get; private set; }

    /// <summary>1 shows the complete status bar, 0 a lower one without skills, because a face is behind it.</summary>
    internal float StatusBarDetail { get; set; } = 1;

    /// <summary>Moves the figure to its unit without walking.</summary>
    public void JumpToSource()
    {
        smoothPosition = previousPosition = ToFigurePosition(Source);
        UpdatePosition();
    }

    internal static Vector2 ToFigurePosition(IBattlePlaceable unit) => ToFigurePosition(unit.Position);

    internal static Vector2 ToFigurePosition(Vector3 position) => new(Math.Clamp(position.X, -MaxX, MaxX), position.Y);

    void UpdatePosition() => Position = ClampToField(GetFlight().Offset);

    /// <summary>Keeps the figure inside the field and the window, although it was pushed aside.</summary>
    Vector2 ClampToField(Vector2 offset)
    {
        var limit = new Vector2(MaxX, Battleground.Top);
        return Vector2.Clamp(smoothPosition + SeparationOffset + offset, -limit, limit);
    }

    /// <summary>Renders everything in advance that its skills show.</summary>
    /// <param name="scale">Pixels per canvas unit on the field.</param>
    internal void Prepare(float scale)
    {
        foreach (var action in Source.Actions)
            World.Prepare(SkillLook.Of(action.EffectType), scale);
    }

    /// <summary>Starts the animation at a random time, otherwise all figures would move in unison.</summary>
    protected override void OnFirstUpdate() => figure.Update(World.Random.Value() * 1.6f);

    protected override void OnUpdate()
    {
        var seconds = Stage!.Loop.DeltaTime;
        if (preparation.IsCompleted)
        {
            var bounds = figure.Look.Bounds;
            (Top, HalfWidth) = (-bounds.Top * BodyScale, Math.Max(-bounds.Left, bounds.Right) * BodyScale);
        }
        StatusBarScale = Math.Clamp(StatusBarScale + (Source.IsDead || !IsVisible || sinceEntered < EnterDuration / 2 ? -seconds : seconds) / .3f, 0, 1);
        figure.OutlineColor = !World.IsFighting || Source.IsDead || IsBoss ? default : Source.IsPlayer ? ownOutline : enemyOutline;
        UpdateReactions(seconds);
        UpdateVisibleEffects(seconds);
        if (freezeTime > 0)
        {
            freezeTime -= seconds;
            return;
        }
        Enter(seconds);
        FollowUnit(seconds);
        UpdateBody(seconds);
        figure.Update(isParalysed ? 0 : seconds);
    }

    protected override void OnDestroyed()
    {
        binding.Free(Source);
        Source.OnHitAction -= Hit;
        Source.Projectiles.OnAdded -= Launch;
        ClearVisibleEffects();
        (Parent as BattleWorld)?.Unregister(this);
    }

    static FigureLook FindLook(ISquadMember unit) =>
        unit is IBattleAvatar minion ? Figures.Find(minion.Name, minion.EvolutionLevel) : Figures.Find((unit as IBoss)?.Name ?? "");

    /// <summary>The figures appear one after the other, the front ones first. Each hops out of the ground.</summary>
    void Enter(float seconds)
    {
        if (sinceEntered >= EnterDuration || !preparation.IsCompleted)
            return;
        if (sinceEntered == 0)
            sinceEntered = World.IsFighting ? 0 : -EnterInterval * Math.Max(0, Source.Placement);
        var previous = sinceEntered;
        sinceEntered += seconds;
        if (previous <= 0 && sinceEntered > 0)
        {
            stretch.Push(9);
            World.Play(dust, Position);
        }
        (figure.FillAmount, figure.FillColor) = (Math.Clamp(.9f - sinceEntered / EnterDuration, 0, 1), entryColor);
    }

    void FollowUnit(float seconds)
    {
        var position = ToFigurePosition(Source);
        var step = (position - previousPosition).Length();
        previousPosition = position;
        sinceStep = step > 1e-4f ? 0 : sinceStep + seconds;
        smoothPosition += (position - smoothPosition) * Math.Clamp(FollowSpeed * seconds, 0, 1);
        UpdatePosition();

        var newPose = Source.IsDead ? pose : GetPose();
        if (newPose != pose)
        {
            // Leans back when it starts to run, and swings forward when it stops.
            swing.Push((newPose == "walk" ? -2.2f : 2.6f) * Source.LookDirection);
            if (pose == "stunned")
                stretch.Push(-5);
            pose = newPose;
            figure.Play(pose, seconds: pose == "walk" ? GetWalkDuration() : null);
        }
        if (pose == "walk" && (sinceDust += seconds) > DustInterval)
        {
            sinceDust = 0;
            World.Play(dust, Position, mirrored: facing < 0);
        }
        UpdateLookDirection(seconds);
    }

    /// <summary>Turns with a delay, because in a crowd the nearest enemy changes all the time.</summary>
    void UpdateLookDirection(float seconds)
    {
        var direction = World.IsFighting ? GetLookDirection() : Source.LookDirection;
        lookingAwayTime = direction == LookDirection ? 0 : lookingAwayTime + seconds;
        if (lookingAwayTime > (World.IsFighting ? .22f : 0) && !Source.IsDead)
            LookDirection = direction;
        facing += Math.Clamp(LookDirection - facing, -18 * seconds, 18 * seconds);
        figure.Mirrored = facing < 0;
    }

    /// <summary>Faces an enemy that is close enough to attack.</summary>
    float GetLookDirection()
    {
        if (IsBoss || currentSkill is not null || World.FindNearestEnemy(this) is not { } enemy)
            return Source.LookDirection;
        var offset = enemy.GetContactPoint(Position) - Position;
        return offset.Length() > FacingRange ? Source.LookDirection : MathF.Abs(offset.X) < MinSideDistance ? LookDirection : MathF.Sign(offset.X);
    }

    protected virtual string GetPose() =>
        isDown ? "stunned" : World.HasWon(Source) ? "cheer" : sinceStep < WalkStopDelay ? "walk" : "idle";

    /// <summary>The duration of the walk animation. Faster units take faster steps.</summary>
    float GetWalkDuration() =>
        Math.Clamp(.68f / MathF.Sqrt(Math.Max(.2f, ((Source as IBattleAvatar)?.Speed ?? 1) * Source.SpeedBoost * World.Speed)), .3f, .95f);
}
