namespace Brindlefog;

/// <summary>
/// What a fight looks like: the field, everybody on it, and all that flies, bursts and lies around. It only watches: the fight
/// goes the same way without it.
/// <code>
/// var world = new BattleWorld(settings.Background);
/// world.Show(battle);      // also before the start: the squads stand on their places
/// </code>
/// Whoever moves the fight on does so before this node's turn in the frame.
/// </summary>
public sealed class BattleWorld : WorldView
{
    /// <summary>How far the middle of the battlefield lies below the middle of the screen.</summary>
    const float Lowered = 124;

    readonly Field field;
    readonly List<MonoAvatar> units = [];
    Battle? battle;

    public BattleWorld(Backgrounds background)
    {
        field = new(background);
        // The battlefield is lower than that; the rest of the screen's height belongs to the scenery and the bars.
        Seen = new(Battlefield.X, Engine.Stage.Height / WorldArt.Unit);
        Children = [new Plates()];
    }

    /// <summary>Everybody who is on the field, the dying too.</summary>
    public IReadOnlyList<MonoAvatar> Units => units;

    /// <summary>How fast the fight goes; swings keep up with it.</summary>
    public float Speed => battle?.Speed ?? 1;

    /// <summary>Whether the fight has begun: life bars and skills are shown, and no more thoughts.</summary>
    public bool IsFighting => battle is { IsStarted: true };

    /// <summary>What is only to be looked at throws dice of its own.</summary>
    internal RandomGenerator Chance { get; } = new(Environment.TickCount);

    protected override Matrix3x2 ChildSpace => base.ChildSpace * Matrix3x2.CreateTranslation(0, -Lowered);

    /// <summary>Shows both squads of a fight and everybody who joins them, in place of those who were here.</summary>
    public void Show(Battle shown)
    {
        Clear();
        battle = shown;
        foreach (var squad in (ReadOnlySpan<ISquad>)[battle.OwnSquad, battle.EnemySquad])
        {
            foreach (var member in squad.Members)
                Add(member);
            squad.PropertyChanged += Welcome;
        }
    }

    public void Clear()
    {
        if (battle is not null)
            battle.OwnSquad.PropertyChanged -= Welcome;
        if (battle is not null)
            battle.EnemySquad.PropertyChanged -= Welcome;
        battle = null;
        for (var i = units.Count - 1; i >= 0; i--)
            units[i].Destroy();
        units.Clear();
    }

    public MonoAvatar? Find(object unit)
    {
        foreach (var shown in units)
            if (ReferenceEquals(shown.Source, unit))
                return shown;
        return null;
    }

    internal void Forget(MonoAvatar unit) => units.Remove(unit);

    protected override void OnDestroyed() => Clear();

    protected override void OnUpdate()
    {
        field.Update(Stage!.Loop.DeltaTime);
        Invalidate();
    }

    protected override void OnDraw(DrawContext context) => field.DrawBehind(context.Canvas, Size.X);

    protected override void OnDrawAbove(DrawContext context) => field.DrawInFront(context.Canvas, Size.X);

    void Welcome(object squad, PropertyChange change)
    {
        if (change is VMPropertyChangedEventArgs { PropertyName: "Add" } joined && joined.Get<ISquadMember>(0) is var member && Find(member) is null)
            Add(member);
    }

    void Add(ISquadMember member)
    {
        var unit = new MonoAvatar(member);
        units.Add(unit);
        Add((Node)unit);
    }
}
