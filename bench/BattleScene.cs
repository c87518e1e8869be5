namespace Brindlefog.Bench;

/// <summary>The busiest picture of a fight: 44 minions in motion with bars and numbers, and effects among them.</summary>
sealed class BattleScene : IDisposable
{
    const int Minions = 44;
    const int EachRow = 11;

    readonly List<Node> bars = [];
    readonly List<Node> units = [];

    public BattleScene()
    {
        FigureLibrary.Shared.WaitsForPictures = ParticleLibrary.Shared.WaitsForPictures = true;
        var names = FigureLibrary.Shared.Factions.Values.SelectMany(faction => faction).ToArray();
        var numbers = new TextStyle { Size = 24, Weight = 800, Material = new(new SKColor(0xFF1D1430), 6) };
        var world = Stage.Show(new WorldView());
        for (var i = 0; i < Minions; i++)
        {
            var figure = new FigureNode(FigureLibrary.Shared.Find(names[i % names.Length], i % 3)) { Scale = new(.45f) };
            figure.Figure.Mirrored = i % EachRow > EachRow / 2;
            figure.Figure.Play(i % 2 == 0 ? "walk" : "attack", loops: true);
            var bar = new Bar(SKColors.LimeGreen) { Size = new(90, 8), Position = new(0, 165) };
            bars.Add(bar);
            var unit = new Node
            {
                Position = new((i % EachRow - EachRow / 2) * 1.35f, (1.5f - i / EachRow) * 1.5f - .6f),
                Children = [new WorldArt { Children = [figure, new Bar(SKColors.Black) { Size = new(100, 12), Position = new(0, 165) }, bar, new Label($"{i * 13}", numbers) { Position = new(0, 190) }] }],
            };
            units.Add(unit);
            world.Add(unit);
        }
        world.Add(new WorldArt { Children = [new Particles("steam"), new Particles("portal"), new Particles("walk_dust")] });
    }

    public TestStage Stage { get; } = new();

    public void Move(int frame)
    {
        for (var i = 0; i < units.Count; i++)
        {
            units[i].Position += new Vector2(frame % 2 == 0 ? .01f : -.01f, 0);
            bars[i].Width = 20 + (frame + i) % 70;
        }
    }

    public void Dispose() => Stage.Dispose();

    sealed class Bar(SKColor color) : Node
    {
        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawRoundRect(0, 0, Size.X, Size.Y, 4, 4, Paints.Fill(color));
    }
}
