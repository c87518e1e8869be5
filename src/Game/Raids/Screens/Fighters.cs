namespace Brindlefog;

/// <summary>Some of those who wait on the road, the strongest in the middle, and for a stage to come its milestone.</summary>
sealed class Fighters : Node
{
    /// <summary>Behind so much haze nobody could read a milestone.</summary>
    const float TooFar = .6f;

    /// <summary>The land on which they stand, as the fog shows it.</summary>
    static readonly SKColor fog = new(0xff8f7ccb);

    /// <summary>Where they stand around the middle, the strongest first, and how large they are. Three stand for all of them.</summary>
    static readonly (Vector2 Place, float Scale)[] hooks = [(new(0, 0), .78f), (new(-176, 16), .62f), (new(180, 16), .62f)];

    /// <summary>Two share the middle, and few come closer. Far away there are never more.</summary>
    static readonly (Vector2 Place, float Scale)[] hooksOfTwo = [(new(96, 0), .95f), (new(-104, 12), .86f)];

    readonly DynamicFont number = new(FontStyle.Digits) { FontSize = 48, PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(72, -68) };
    readonly Node stone;
    readonly Node crowd = new();
    RaidStageUI.VM? shown;

    public Fighters()
    {
        Size = Vector2.Zero;
        LetsPointerThrough = true;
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

    /// <param name="stage">Who waits there.</param>
    /// <param name="isAhead">Whether it is a stage to come.</param>
    /// <param name="haze">How much of their colours the distance takes.</param>
    public void Show(RaidStageUI.VM stage, bool isAhead, float haze)
    {
        // The card of a stage is made anew again and again.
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
                ? new FarFigure(look) { Position = hook.Place, Scale = new(-hook.Scale, hook.Scale), Silhouette = fog, SilhouetteAmount = haze }
                : NearFigure(look, hook.Place, hook.Scale));
        }
    }

    static FigureNode NearFigure(FigureLook look, Vector2 place, float scale)
    {
        var figure = new FigureNode(look) { Position = place, Scale = new(scale) };
        figure.Figure.Mirrored = true;
        // Nobody breathes in step.
        figure.Figure.Update(place.X / 100 + 3);
        return figure;
    }

    /// <summary>From far away it is enough to see them breathe, which is much less work.</summary>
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
