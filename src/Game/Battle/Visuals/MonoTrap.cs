/*
 * Shows a trap from the state that its ITrap has in each frame; only the timing of the drawings is
 * kept here. OnUpdate notes the snap and counts sinceDeath from the trap's death on, and OnDraw
 * picks the drawing and the dissolve from these two. The constructor subscribes to events of the
 * trap, which pass launches and hits on to the BattleWorld, and OnDestroyed takes the
 * subscriptions back. The parent must be a BattleWorld.
 */
namespace Brindlefog;

/// <summary>A trap on the field: it waits, snaps, lies there broken and dissolves.</summary>
public sealed class MonoTrap : Node
{
    const float SnapDuration = .5f, BrokenDuration = 1.1f, DissolveDuration = 1;

    static readonly SKColor embers = new(0xFFFFC83D);

    readonly Sprite waiting, snap, broken;
    Spring squash = new(24, .3f);
    float age, sinceDeath;
    bool hasSnapped;

    public MonoTrap(ITrap trap)
    {
        Trap = trap;
        var name = TrapArt.NameOf(trap.ID);
        (waiting, snap, broken) = (Sprite.Get(name), Sprite.Get(name + "-snap"), Sprite.Get(name + "-broken"));
        trap.Projectiles.OnAdded += Launch;
        // The only kind of trap there is. The interface doesn't have this event.
        if (trap is Trap concrete)
            concrete.OnHitAction += Hit;
        Position = MonoAvatar.ToFigurePosition(trap);
    }

    public ITrap Trap { get; }

    BattleWorld World => (BattleWorld)Parent!;

    protected override void OnUpdate()
    {
        var seconds = Stage!.Loop.DeltaTime;
        age += seconds;
        squash.Update(seconds);
        // A trap that dies without an attack snaps too. The flag is never reset, so the push and
        // the sound come once.
        if (!hasSnapped && (Trap.IsAttackStarted || Trap.IsDead))
        {
            hasSnapped = true;
            squash.Push(-9);
            World.PlaySound("Trap:Snap", Position);
        }
        if (!Trap.IsDead)
            return;
        var previous = sinceDeath;
        sinceDeath += seconds;
        // True only in the frame in which the time crosses .5, so a long frame can't skip the
        // break and a later one can't repeat it.
        if (previous < SnapDuration && sinceDeath >= SnapDuration)
        {
            squash.Push(-7);
            World.PlaySound("Trap:Break", Position);
        }
        if (sinceDeath > SnapDuration + BrokenDuration + DissolveDuration)
            Destroy();
    }

    protected override void OnDestroyed()
    {
        // The trap would otherwise keep a reference to this node and go on calling it.
        Trap.Projectiles.OnAdded -= Launch;
        if (Trap is Trap concrete)
            concrete.OnHitAction -= Hit;
        (Parent as BattleWorld)?.Unregister(this);
    }

    protected override void OnDraw(DrawContext context)
    {
        var sprite = !hasSnapped ? waiting : sinceDeath < SnapDuration ? snap : broken;
        var canvas = context.Canvas;
        canvas.Save();
        canvas.Scale(MonoAvatar.FigureScale / WorldCanvas.UnitsPerWorldUnit);
        // A waiting trap moves a little now and then.
        var fidget = hasSnapped ? 0 : .03f * MathF.Sin(age * 3.1f) * MathF.Max(0, MathF.Sin(age * .7f + Trap.ID));
        var height = Math.Clamp(1 + squash.Value + fidget, .5f, 1.5f);
        // What it loses in height it gains in width: a height of .8 gives a width of 1.2.
        canvas.Scale(2 - height, height);
        // Negative until 1.6 seconds after the death, then from 0 to 1 within a second.
        var dissolveProgress = (sinceDeath - SnapDuration - BrokenDuration) / DissolveDuration;
        using (DissolveScope.Begin(canvas, sprite.Bounds, dissolveProgress, embers))
            sprite.Draw(canvas, context.Alpha);
        canvas.Restore();
    }

    void Launch(Projectile projectile, int index)
    {
        if (Stage is not null)
            World.Projectiles.Launch(projectile, thrower: null);
    }

    void Hit(ActionType kind, IReadOnlyList<IBattleTarget> targets)
    {
        if (Stage is null)
            return;
        World.Shake(4);
        for (var i = 0; i < targets.Count; i++)
            if (World.Find(targets[i]) is { } target)
                World.ShowTrapHit(SkillLook.Of(kind), this, target);
    }
}
