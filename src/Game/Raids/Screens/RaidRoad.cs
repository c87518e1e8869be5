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
    static readonly (Vector2 Feet, float Scale)[] places =
        [(new(390, 988), .58f), (new(640, 992), .56f), (new(520, 994), .52f), (new(460, 910), .5f), (new(586, 912), .5f)];

    static readonly (Vector2 Light, float Size)[] lamps = [(new(1111, 464), .4f), (new(894, 545), .5f), (new(1310, 601), .7f), (new(776, 722), 1.3f)];

    readonly StageEnemies[] groups = [.. stops.Select(_ => new StageEnemies())];
    readonly Node squad = new() { Size = FixedLayout.DesignSize, PinnedTo = Anchors.Center, IgnoresPointer = true };
    readonly Image banner = new Image { IgnoresPointer = true, LayoutScale = .8f }.At(206, 724);
    readonly Image end = new Image("raids/road-end") { Active = false }.At(820, 540);
    readonly Image[] done =
    [
        new Image("raids/stage-done") { LayoutScale = .62f }.At(-12, 836),
        new Image("raids/stage-done") { LayoutScale = .62f }.At(84, 872),
    ];

    int? seenLevel;
    int level;

    /// <param name="onLand">Additional nodes, drawn behind all figures.</param>
    public RaidRoad(params Node[] onLand)
    {
        Children =
        [
            new Backdrop(Background), new Fog(1180, 478, .9f, .5f), new Fog(420, 474, 1, .45f), .. onLand, .. Enumerable.Reverse(groups.Skip(1)),
            .. lamps.Select(lamp => new LampLight(lamp.Light, lamp.Size)), new Fog(700, 640, .8f, .4f), new Fog(1560, 690, 1, .6f),
            banner, .. done, squad, end, groups[0], new Backdrop(Foreground),
        ];
    }

    /// <summary>Called when the end of the road is clicked.</summary>
    public Action EndPressed { init => end.Pointer.Click = _ => value(); }

    public int WonStageCount
    {
        set
        {
            for (var i = 0; i < done.Length; i++)
                done[i].Active = i < value;
        }
    }

    /// <summary>Shows the end of the road instead of the current stage.</summary>
    public bool IsFinished
    {
        get;
        set
        {
            field = end.Active = value;
            groups[0].Active = !value;
        }
    }

    public void ShowSquad(int index, IReadOnlyList<IAvatar> minions)
    {
        var closer = minions.Count < 4 ? 1.3f : 1;
        banner.Picture = Pictures.Get($"raids/squad-{index}");
        squad.DestroyChildren();
        foreach (var (minion, place) in minions.Zip(places).OrderBy(entry => entry.Second.Feet.Y))
        {
            var figure = new FigureNode(Figures.Find(minion.Name, minion.EvolutionLevel)) { Size = Vector2.Zero, Scale = new(closer * place.Scale) }
                .At(place.Feet.X, place.Feet.Y);
            figure.Figure.Update(place.Feet.X / 100);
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
        level = stages[0].Level;
        if (IsActiveInTree)
            Arrive();
    }

    /// <summary>A change that happened during a fight is animated on return.</summary>
    protected override void OnActivated() => Arrive();

    void Arrive()
    {
        var isNext = seenLevel + 1 == level;
        if (seenLevel == level)
            return;
        seenLevel = level;
        for (var i = 0; i < groups.Length; i++)
            Place(groups[i], i, isNext);
        if (!isNext)
            return;
        done.LastOrDefault(flag => flag.Active)?.PunchScale(.4f, .5);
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

        readonly Vector2 place;

        public Fog(float x, float y, float width, float height) : base("raids/fog")
        {
            place = new(x, -y);
            (PinnedTo, Pivot, Scale, Alpha, IgnoresPointer) = (Anchors.TopLeft, new(.5f, 0), new(width, height), .8f, true);
        }

        protected override void OnUpdate() => Position = place + new Vector2(46 * MathF.Sin((float)(Stage!.Loop.Time / Period * Math.Tau) + place.X), 0);
    }

    sealed class LampLight : Image
    {
        readonly float phase;

        public LampLight(Vector2 place, float size) : base("raids/light")
        {
            phase = place.X;
            (PinnedTo, Pivot, Position, Scale, IgnoresPointer) = (Anchors.TopLeft, new(.5f), new(place.X, -place.Y), new(1.6f * size), true);
        }

        protected override void OnUpdate()
        {
            var time = (float)Stage!.Loop.Time + phase;
            Alpha = .55f + .2f * MathF.Sin(time * 1.7f) + .1f * MathF.Sin(time * 5.3f);
        }
    }

    static void Place(StageEnemies group, int stop, bool comesNearer)
    {
        group.StopAnimations();
        var (feet, scale, _) = stops[stop];
        var from = stops[Math.Min(stop + (comesNearer ? 1 : 0), stops.Length - 1)];
        group.At(from.Feet.X, from.Feet.Y).Scale = new(from.Scale);
        if (!comesNearer)
            return;
        group.MoveTo(new(feet.X, -feet.Y), WalkSeconds, Ease.InOutQuad).After(.2);
        group.ScaleTo(scale, WalkSeconds, Ease.InOutQuad).After(.2);
    }
}
