namespace Brindlefog;

/// <summary>
/// The figure of a unit. It follows its unit a little behind, as a body follows a thought, and turns whatever happens to the unit
/// into something to look at. It holds no rules.
/// </summary>
public sealed partial class MonoAvatar : Node
{
    /// <summary>On the battlefield, against the size in which figures are drawn.</summary>
    public const float FigureScale = .6f;

    const float CatchUp = 10;
    const float StepsStopAfter = .15f;

    readonly PropertyBinding binding = new();
    readonly Figure figure;
    Vector2 last;
    float sinceStep = 1;

    public MonoAvatar(ISquadMember source)
    {
        Source = source;
        figure = new(LookOf(source));
        _ = figure.Look.Prepare(FigureScale * 1.5f);
        figure.Play("idle");
        binding
            .Register("ReceiveDamage", told => ReceiveDamage(told.NewValue<DamageTakenNotification>()))
            .Register("ReceiveHealing", told => ReceiveHealing(told.NewValue<float>()))
            .Register(nameof(ISquadMember.CurrentAction), StartAction)
            .Register(nameof(ISquadMember.IsDead), Die);
        binding.Bind(source);
        JumpToSource();
    }

    public ISquadMember Source { get; }

    /// <summary>Where its head ends, in canvas units above its feet.</summary>
    public float Top { get; private set; } = 180;

    internal BattleWorld World => (BattleWorld)Parent!;

    /// <summary>The unit was put somewhere: the figure doesn't walk there.</summary>
    public void JumpToSource() => Position = last = PlaceOf(Source);

    protected override void OnUpdate()
    {
        var seconds = Stage!.Loop.DeltaTime;
        var place = PlaceOf(Source);
        Position += (place - Position) * Math.Clamp(CatchUp * seconds, 0, 1);
        sinceStep = (place - last).LengthSquared() > 1e-7f ? 0 : sinceStep + seconds;
        last = place;
        var walks = sinceStep < StepsStopAfter;
        if (!Source.IsDead && figure.Playing() is { } playing && playing.Name != (walks ? "walk" : "idle"))
            figure.Play(walks ? "walk" : "idle");
        figure.Mirrored = Source.LookDirection < 0;
        figure.Update(seconds);
    }

    protected override void OnDestroyed()
    {
        binding.Free(Source);
        (Parent as BattleWorld)?.Forget(this);
        Source.Dispose();
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Save();
        canvas.Scale(FigureScale / WorldArt.Unit);
        figure.Draw(canvas, context.Alpha);
        canvas.Restore();
    }

    static Vector2 PlaceOf(IBattlePlaceable unit) => new(unit.Position.X, unit.Position.Y);

    static FigureLook LookOf(ISquadMember unit) =>
        unit is IBattleAvatar minion ? Figures.Find(minion.Name, minion.EvolutionLevel) : Figures.Find((unit as IBoss)?.Name ?? "");

    void StartAction()
    {
        if (Source.CurrentAction is not { } action)
            return;
        figure.Play(action.IsSupport ? "cast_up" : "attack", loops: false, track: 1);
        figure.QueueEnd(track: 1);
    }

    void ReceiveDamage(DamageTakenNotification blow)
    {
    }

    void ReceiveHealing(float amount)
    {
    }

    void Die()
    {
        if (!Source.IsDead)
            return;
        figure.Play("stunned", loops: false);
        this.After(1, Destroy);
    }
}
