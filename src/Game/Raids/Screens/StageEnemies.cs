namespace Brindlefog;

/// <summary>The strongest enemies of a stage, with a milestone if the stage is still ahead.</summary>
sealed class StageEnemies : Node
{
    /// <summary>From this haze on there is no milestone, because it would be unreadable.</summary>
    const float TooFar = .6f;

    /// <summary>The colour into which distant figures fade.</summary>
    static readonly SKColor fog = new(0xff8f7ccb);

    /// <summary>Positions and scales, the strongest enemy first. Three figures stand for the whole group.</summary>
    static readonly (Vector2 Place, float Scale)[] hooks = [(new(0, 0), .78f), (new(-176, 16), .62f), (new(180, 16), .62f)];

    /// <summary>For groups of one or two, which stand closer, and for all stages ahead.</summary>
    static readonly (Vector2 Place, float Scale)[] hooksOfTwo = [(new(96, 0), .95f), (new(-104, 12), .86f)];

    readonly DynamicFont number = new(FontStyle.Digits) { FontSize = 48, PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(72, -68) };
    readonly Node stone;
    readonly Node crowd = new();
    RaidStageUI.VM? shown;

    public StageEnemies()
    {
        Size = Vector2.Zero;
        IgnoresPointer = true;
        Children =
        [
            crowd,
            (stone = new Image("raids/stage-ahead")
            {
                Pivot = new(.5f, .08f),
                Position = new(290, 2),
                Scale = new(.95f),
                Children = [number],
            }),
        ];
    }

    /// <param name="isAhead">Whether the stage comes after the current one.</param>
    /// <param name="haze">From 0 to 1: how much the figures fade into the fog.</param>
    public void Show(RaidStageUI.VM stage, bool isAhead, float haze)
    {
        // The view model is replaced often, even if the stage is the same.
        if (shown is not null && shown.IsOfSameStage(stage) && stone.Active == (isAhead && haze < TooFar))
            return;
        shown = stage;
        stone.Active = isAhead && haze < TooFar;
        number.Text = $"{stage.Level}";
        crowd.DestroyChildren();
        var places = isAhead || stage.Enemies.Count <= 2 ? hooksOfTwo : hooks;
        foreach (var (enemy, hook) in stage.Enemies.Zip(places).Reverse())
        {
            var look = Figures.Find(enemy.Name, enemy.EvolutionLevel);
            crowd.Add(isAhead
                ? new FarFigure(look) { Position = hook.Place, Scale = new(-hook.Scale, hook.Scale), SilhouetteColor = fog, SilhouetteAmount = haze }
                : NearFigure(look, hook.Place, hook.Scale));
        }
    }

    static FigureNode NearFigure(FigureLook look, Vector2 place, float scale)
    {
        var figure = new FigureNode(look) { Position = place, Scale = new(scale) };
        figure.Figure.Mirrored = true;
        // Different times, so that the figures don't move in step.
        figure.Figure.Update(place.X / 100 + 3);
        return figure;
    }

    /// <summary>A still picture that is only stretched a little, because an animated figure would cost much more.</summary>
    sealed class FarFigure : Portrait
    {
        readonly float phase;
        Vector2? size;

        public FarFigure(FigureLook look) : base(look)
        {
            var bounds = look.Bounds;
            Size = new(bounds.Width, bounds.Height);
            Pivot = new(-bounds.Left / bounds.Width, bounds.Bottom / bounds.Height);
            phase = bounds.Width;
        }

        protected override void OnUpdate()
        {
            base.OnUpdate();
            size ??= Scale;
            Scale = size.Value * new Vector2(1, 1 + .018f * MathF.Sin((float)Stage!.Loop.Time * 3 + phase + Position.X));
        }
    }
}
