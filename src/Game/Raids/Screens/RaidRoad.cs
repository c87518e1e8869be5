namespace Brindlefog;

/// <summary>The road of a raid, with the squad, the won stages behind it and the enemies ahead.</summary>
sealed class RaidRoad : Node
{
    /// <summary>The pictures of the landscape; the map loads them in advance.</summary>
    public const string Background = "raids/road", Foreground = "raids/front";

    const double WalkSeconds = .6;

    /// <summary>Positions, scales and haze of the current stage and the next ones.</summary>
    static readonly (Vector2 Feet, float Scale, float Haze)[] stops =
        [(new(1112, 1000), 1, 0), (new(1000, 704), .67f, .3f), (new(540, 694), .58f, .45f), (new(686, 552), .47f, .6f)];

    /// <summary>Positions and scales of the squad's minions.</summary>
    static readonly (Vector2 Feet, float Scale)[] squadPositions =
        [(new(390, 988), .58f), (new(640, 992), .56f), (new(520, 994), .52f), (new(460, 910), .5f), (new(586, 912), .5f)];

    static readonly (Vector2 Light, float Size)[] lamps = [(new(1111, 464), .4f), (new(894, 545), .5f), (new(1310, 601), .7f), (new(776, 722), 1.3f)];

    readonly StageEnemies[] groups = [.. stops.Select(_ => new StageEnemies())];
    readonly Node squad = new() { Size = FixedLayout.DesignSize, PinnedTo = Anchors.Center, IgnoresPointer = true };
    readonly Image banner = new Image { IgnoresPointer = true, LayoutScale = .8f }.At(206, 724);
    readonly Image roadEnd = new Image("raids/road-end") { Active = false }.At(820, 540);
    readonly Image[] wonFlags =
    [
        new Image("raids/stage-done") { LayoutScale = .62f }.At(-12, 836),
        new Image("raids/stage-done") { LayoutScale = .62f }.At(84, 872),
    ];

    /// <summary>Follows <see cref="currentLevel"/> as soon as the road is visible. Null before that.</summary>
    int? shownLevel;
    int currentLevel;

    /// <param name="behindFigures">Additional nodes, drawn behind all figures.</param>
    public RaidRoad(params Node[] behindFigures)
    {
        Children =
        [
            new Backdrop(Background), new Fog(1180, 478, .9f, .5f), new Fog(420, 474, 1, .45f), .. behindFigures, .. Enumerable.Reverse(groups.Skip(1)),
            .. lamps.Select(lamp => new LampLight(lamp.Light, lamp.Size)), new Fog(700, 640, .8f, .4f), new Fog(1560, 690, 1, .6f),
            banner, .. wonFlags, squad, roadEnd, groups[0], new Backdrop(Foreground),
        ];
    }

    /// <summary>Called when the end of the road is clicked.</summary>
    public Action EndPressed { init => roadEnd.Pointer.Click = _ => value(); }

    public int WonStageCount
    {
        set
        {
            for (var i = 0; i < wonFlags.Length; i++)
                wonFlags[i].Active = i < value;
        }
    }

    /// <summary>Shows the end of the road instead of the current stage.</summary>
    public bool IsFinished
    {
        get;
        set
        {
            field = roadEnd.Active = value;
            groups[0].Active = !value;
        }
    }

    public void ShowSquad(int index, IReadOnlyList<IAvatar> minions)
    {
        // A few minions have space to be larger.
        var enlargement = minions.Count < 4 ? 1.3f : 1;
        banner.Picture = Pictures.Get($"raids/squad-{index}");
        squad.DestroyChildren();
        foreach (var (minion, position) in minions.Zip(squadPositions).OrderBy(entry => entry.Second.Feet.Y))
        {
            var figure = new FigureNode(Figures.Find(minion.Name, minion.EvolutionLevel)) { Size = Vector2.Zero, Scale = new(enlargement * position.Scale) }
                .At(position.Feet.X, position.Feet.Y);
            // Different times, so that the minions don't move in step.
            figure.Figure.Update(position.Feet.X / 100);
            squad.Add(figure);
        }
    }

    /// <summary>Shows the current stage and the next ones. After a victory all groups move one stop closer.</summary>
    public void ShowStages(IReadOnlyList<RaidStageUI.VM> stages)
    {
        for (var i = 0; i < groups.Length; i++)
        {
            groups[i].Active = i < stages.Count && (i > 0 || !IsFinished);
            if (i < stages.Count)
                groups[i].Show(stages[i], isAhead: i > 0, stops[i].Haze);
        }
        currentLevel = stages[0].Level;
        if (IsActiveInTree)
            UpdateStops();
    }

    /// <summary>A change that happened during a fight is animated on return.</summary>
    protected override void OnActivated() => UpdateStops();

    void UpdateStops()
    {
        if (shownLevel == currentLevel)
            return;
        var isNext = shownLevel + 1 == currentLevel;
        shownLevel = currentLevel;
        for (var i = 0; i < groups.Length; i++)
            MoveToStop(groups[i], i, isNext);
        if (!isNext)
            return;
        wonFlags.LastOrDefault(flag => flag.Active)?.PunchScale(.4f, .5);
        foreach (var figure in squad.FindDescendants<FigureNode>())
        {
            figure.Figure.Play("cheer");
            figure.Figure.Queue("idle");
        }
    }

    /// <summary>Drifts slowly from side to side.</summary>
    sealed class Fog : Image
    {
        const double Period = 17;

        readonly Vector2 position;

        public Fog(float x, float y, float scaleX, float scaleY) : base("raids/fog")
        {
            position = new(x, -y);
            (PinnedTo, Pivot, Scale, Alpha, IgnoresPointer) = (Anchors.TopLeft, new(.5f, 0), new(scaleX, scaleY), .8f, true);
        }

        protected override void OnUpdate() => Position = position + new Vector2(46 * MathF.Sin((float)(Stage!.Loop.Time / Period * Math.Tau) + position.X), 0);
    }

    sealed class LampLight : Image
    {
        readonly float phase;

        public LampLight(Vector2 position, float size) : base("raids/light")
        {
            phase = position.X;
            (PinnedTo, Pivot, Position, Scale, IgnoresPointer) = (Anchors.TopLeft, new(.5f), new(position.X, -position.Y), new(1.6f * size), true);
        }

        protected override void OnUpdate()
        {
            var time = (float)Stage!.Loop.Time + phase;
            Alpha = .55f + .2f * MathF.Sin(time * 1.7f) + .1f * MathF.Sin(time * 5.3f);
        }
    }

    static void MoveToStop(StageEnemies group, int stop, bool isAnimated)
    {
        group.StopAnimations();
        var (feet, scale, _) = stops[stop];
        // The last group has no stop to come from.
        var start = stops[isAnimated ? Math.Min(stop + 1, stops.Length - 1) : stop];
        group.At(start.Feet.X, start.Feet.Y).Scale = new(start.Scale);
        if (!isAnimated)
            return;
        group.MoveTo(new(feet.X, -feet.Y), WalkSeconds, Ease.InOutQuad).After(.2);
        group.ScaleTo(scale, WalkSeconds, Ease.InOutQuad).After(.2);
    }
}
