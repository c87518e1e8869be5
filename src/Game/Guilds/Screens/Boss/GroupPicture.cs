namespace Brindlefog;

/// <summary>The squad around the boss. The boss is stunned if he was beaten at least once, otherwise the squad is.</summary>
sealed class GroupPicture : Node
{
    const float BossScale = .6f, SquadScale = .6f;

    /// <summary>Offsets from the boss: to the side, and towards the viewer. The minions must not hide his face.</summary>
    static readonly Vector2[] offsets = [new(-250, 14), new(270, 18), new(-390, -8), new(410, -10)];

    readonly Image stars = new("guild/dizzy") { Pivot = new(.5f) };

    public GroupPicture(IBoss boss, IReadOnlyList<IBattleAvatar> squad)
    {
        Size = Vector2.Zero;
        // He starts at level 1 and gains one with each defeat.
        var isBeaten = boss.Level > 1;
        var bossNode = Add(Figures.Find(boss.Name), BossScale, Vector2.Zero, isBeaten ? "stunned" : "cheer");
        if (isBeaten)
        {
            bossNode.Figure.SetPart("eyes", "boss_eyes_dizzy");
            stars.Position = new(20, -bossNode.Figure.Look.Bounds.Top * BossScale * .86f);
            Add(stars);
        }
        foreach (var (minion, offset) in squad.Zip(offsets).OrderBy(pair => pair.Second.Y))
            Add(Figures.Find(minion.Name, minion.EvolutionLevel), SquadScale, offset, isBeaten ? "cheer" : "stunned").Figure.Mirrored = offset.X > 0;
    }

    protected override void OnUpdate()
    {
        var time = (float)Stage!.Loop.RealTime;
        stars.Scale = new(1 + .1f * MathF.Sin(time * 3), 1);
        stars.Rotation = 5 * MathF.Sin(time * 2.1f);
    }

    FigureNode Add(FigureLook look, float scale, Vector2 offset, string pose)
    {
        var figure = new FigureNode(look) { Scale = new(scale), Position = new(offset.X, -offset.Y) };
        // A stunned figure falls once and stays down.
        figure.Figure.Play(pose, loops: pose == "cheer");
        Add(figure);
        return figure;
    }
}
