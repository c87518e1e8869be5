namespace Brindlefog;

/// <summary>A small stage with a curtain, on which a minion plays its skill in a loop. Fills the available width.</summary>
sealed class SkillPreview : Layout
{
    const double CurtainTime = .5;

    /// <summary>X of the point where the two halves of the closed curtain meet.</summary>
    const float CurtainSlit = 158;

    /// <summary>The height of the stage floor.</summary>
    const float FloorHeight = 30;

    /// <summary>The picture is taller. It is squeezed, to leave more space for the text below it.</summary>
    static readonly Vector2 designSize = new(548, 262);

    readonly Node scene = new() { Size = designSize, Pivot = new(0, 1), ClipsChildren = true };
    readonly Node actors = new() { PinnedTo = Anchors.Fill };
    readonly Node shade;
    readonly Node leftCurtain, rightCurtain;
    double secondsSinceLastTurn;
    int turn;

    public SkillPreview()
    {
        Children = [scene];
        scene.Children =
        [
            CreateBackdrop("minion/stage"),
            actors,
            (shade = new Shade { PinnedTo = Anchors.Fill, Alpha = 0 }),
            CreateBackdrop("minion/curtain-open"),
            (leftCurtain = CreateCurtain(0, CurtainSlit)),
            (rightCurtain = CreateCurtain(CurtainSlit, designSize.X)),
        ];
        IsOpen = true;
    }

    /// <summary>The curtain opens with an animation if it is visible, and closes at once.</summary>
    public bool IsOpen
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value && IsActiveInTree)
            {
                leftCurtain.MoveXTo(-CurtainSlit, CurtainTime, Ease.InOutQuad);
                rightCurtain.MoveXTo(designSize.X, CurtainTime, Ease.InOutQuad);
                return;
            }
            leftCurtain.StopAnimations();
            rightCurtain.StopAnimations();
            leftCurtain.Position = new(value ? -CurtainSlit : 0, 0);
            rightCurtain.Position = new(value ? designSize.X : CurtainSlit, 0);
        }
    }

    /// <summary>The animation that the actors play in turn, and the seconds from one start to the next. The default value stops the loop.</summary>
    public (string Animation, double Interval) AnimationLoop
    {
        get;
        set
        {
            field = value;
            // The first actor begins at once.
            (turn, secondsSinceLastTurn) = (0, value.Interval);
        }
    }

    /// <summary>Particles around the actor that is playing.</summary>
    public IReadOnlyList<Spark> Sparks { get; set; } = [];

    public bool IsDimmed { set => shade.FadeTo(value ? .4f : 0, .15).InRealTime(); }

    /// <summary>Removes the actors and stops the loop.</summary>
    public void Clear()
    {
        actors.DestroyChildren();
        AnimationLoop = default;
    }

    /// <param name="x">Distance from the middle.</param>
    public FigureNode AddActor(FigureLook look, float x = 0, float height = 200, bool isMirrored = false)
    {
        var actor = new FigureNode(look) { PinnedTo = Anchors.Bottom, Position = new(x, FloorHeight), Size = new(height * 1.25f, height) };
        actor.Figure.Mirrored = isMirrored;
        actors.Add(actor);
        return actor;
    }

    protected override Vector2 MeasureChildren(float width) => float.IsFinite(width) ? designSize * (width / designSize.X) : designSize;

    protected override void Arrange(Vector2 space)
    {
        scene.Scale = new(space.X / designSize.X);
        Put(scene, 0, 0, designSize);
    }

    protected override void OnUpdate()
    {
        secondsSinceLastTurn += Stage!.Loop.DeltaTime;
        if (AnimationLoop.Animation is null || secondsSinceLastTurn < AnimationLoop.Interval
            || actors.FindDescendants<FigureNode>().ToArray() is not { Length: > 0 } figures)
            return;
        secondsSinceLastTurn = 0;
        var actor = figures[turn++ % figures.Length];
        actor.Figure.Play(AnimationLoop.Animation, loops: false);
        actor.Figure.Queue("idle");
        foreach (var spark in Sparks)
        {
            var height = spark.IsOnGround ? 0 : spark.IsOverHead ? actor.Height : actor.Height / 2;
            actors.Add(new ParticleNode(spark.Movement, shape: spark.Shape, color: spark.Color)
            {
                PinnedTo = Anchors.Bottom, Position = actor.Position + new Vector2(0, height),
            });
        }
    }

    static Node CreateCurtain(float from, float to) => new()
    {
        PinnedTo = Anchors.TopLeft,
        Size = new(to - from, designSize.Y),
        ClipsChildren = true,
        Children = [new Image("minion/curtain-closed") { Fit = PictureFit.Stretch, PinnedTo = Anchors.TopLeft, Position = new(-from, 0), Size = designSize }],
    };

    static Image CreateBackdrop(string name) => new(name) { Fit = PictureFit.Stretch, PinnedTo = Anchors.Fill };

    sealed class Shade : Node
    {
        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawRect(0, 0, Size.X, Size.Y, Paints.Fill(Palette.Night.MultiplyAlpha(context.Alpha)));
    }
}
