namespace Brindlefog;

/// <summary>The strongest enemies of a stage, with a milestone if the stage is still ahead.</summary>
sealed class StageEnemies : Node
{
    /// <summary>From this haze on there is no milestone, because it would be unreadable.</summary>
    const float MaxMilestoneHaze = .6f;

    /// <summary>The colour into which distant figures fade.</summary>
    static readonly SKColor fogColor = new(0xff8f7ccb);

    /// <summary>Positions and scales, the strongest enemy first. Three figures stand for the whole group.</summary>
    static readonly (Vector2 Position, float Scale)[] positions = [(new(0, 0), .78f), (new(-176, 16), .62f), (new(180, 16), .62f)];

    /// <summary>For groups of one or two, which stand closer, and for all stages ahead.</summary>
    static readonly (Vector2 Position, float Scale)[] positionsOfTwo = [(new(96, 0), .95f), (new(-104, 12), .86f)];

    readonly DynamicFont number = new(FontStyle.Digits) { FontSize = 48, PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(72, -68) };
    readonly Node milestone;
    readonly Node figures = new();
    RaidStageUI.VM? shownStage;

    public StageEnemies()
    {
        Size = Vector2.Zero;
        IgnoresPointer = true;
        Children =
        [
            figures,
            (milestone = new Image("raids/stage-ahead")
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
        var hasMilestone = isAhead && haze < MaxMilestoneHaze;
        // The view model is replaced often, even if the stage is the same.
        if (shownStage is not null && shownStage.IsOfSameStage(stage) && milestone.Active == hasMilestone)
            return;
        shownStage = stage;
        milestone.Active = hasMilestone;
        number.Text = $"{stage.Level}";
        figures.DestroyChildren();
        var usedPositions = isAhead || stage.Enemies.Count <= 2 ? positionsOfTwo : positions;
        foreach (var (enemy, (position, scale)) in stage.Enemies.Zip(usedPositions).Reverse())
        {
            var look = Figures.Find(enemy.Name, enemy.EvolutionLevel);
            figures.Add(isAhead
                ? new FarFigure(look) { Position = position, Scale = new(-scale, scale), SilhouetteColor = fogColor, SilhouetteAmount = haze }
                : CreateNearFigure(look, position, scale));
        }
    }

    static FigureNode CreateNearFigure(FigureLook look, Vector2 position, float scale)
    {
        var figure = new FigureNode(look) { Position = position, Scale = new(scale) };
        figure.Figure.Mirrored = true;
        // Different times, so that the figures don't move in step.
        figure.Figure.Update(position.X / 100 + 3);
        return figure;
    }

    /// <summary>A still picture that is only stretched a little, because an animated figure would cost much more.</summary>
    sealed class FarFigure : Portrait
    {
        readonly float phase;

        /// <summary>Null until the first frame, because the scale is set after the constructor.</summary>
        Vector2? initialScale;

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
            initialScale ??= Scale;
            Scale = initialScale.Value * new Vector2(1, 1 + .018f * MathF.Sin((float)Stage!.Loop.Time * 3 + phase + Position.X));
        }
    }
}
