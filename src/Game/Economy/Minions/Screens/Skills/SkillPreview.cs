namespace Brindlefog;

/// <summary>A small theatre in which a minion plays its skill. Fills the width that it is given.</summary>
sealed class SkillPreview : Layout
{
    const double Parting = .5;

    /// <summary>X of the point where the two halves of the closed curtain meet.</summary>
    const float Slit = 158;

    /// <summary>The height of the stage floor.</summary>
    const float Boards = 30;

    /// <summary>A little lower than the picture, to leave more room for the text below it.</summary>
    static readonly Vector2 drawn = new(548, 262);

    readonly Node house = new() { Size = drawn, Pivot = new(0, 1), ClipsChildren = true };
    readonly Node actors = new() { PinnedTo = Anchors.Fill };
    readonly Node shade;
    readonly Node left, right;
    double waited;
    int turn;

    public SkillPreview()
    {
        Children = [house];
        house.Children =
        [
            Wall("minion/stage"),
            actors,
            (shade = new Shade { PinnedTo = Anchors.Fill, Alpha = 0 }),
            Wall("minion/curtain-open"),
            (left = Half(0, Slit)),
            (right = Half(Slit, drawn.X)),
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
                left.MoveXTo(-Slit, Parting, Ease.InOutQuad);
                right.MoveXTo(drawn.X, Parting, Ease.InOutQuad);
                return;
            }
            left.StopAnimations();
            right.StopAnimations();
            left.Position = new(value ? -Slit : 0, 0);
            right.Position = new(value ? drawn.X : Slit, 0);
        }
    }

    /// <summary>The animation that the actors play in turn, and the seconds between them.</summary>
    public (string Animation, double Pause) AnimationLoop
    {
        get;
        set
        {
            field = value;
            // The first actor begins at once.
            (turn, waited) = (0, value.Pause);
        }
    }

    /// <summary>Particles around the actor that is playing.</summary>
    public IReadOnlyList<Spark> Sparks { get; set; } = [];

    public bool IsDimmed { set => shade.FadeTo(value ? .4f : 0, .15).InRealTime(); }

    /// <summary>Removes the actors and ends the program.</summary>
    public void Clear()
    {
        actors.DestroyChildren();
        AnimationLoop = default;
    }

    /// <param name="x">Distance from the middle.</param>
    public FigureNode AddActor(FigureLook look, float x = 0, float height = 200, bool isMirrored = false)
    {
        var actor = new FigureNode(look) { PinnedTo = Anchors.Bottom, Position = new(x, Boards), Size = new(height * 1.25f, height) };
        actor.Figure.Mirrored = isMirrored;
        actors.Add(actor);
        return actor;
    }

    protected override Vector2 MeasureChildren(float width) => float.IsFinite(width) ? drawn * (width / drawn.X) : drawn;

    protected override void Arrange(Vector2 room)
    {
        house.Scale = new(room.X / drawn.X);
        Put(house, 0, 0, drawn);
    }

    protected override void OnUpdate()
    {
        waited += Stage!.Loop.DeltaTime;
        if (AnimationLoop.Animation is null || waited < AnimationLoop.Pause || actors.FindDescendants<FigureNode>().ToArray() is not { Length: > 0 } playing)
            return;
        waited = 0;
        var actor = playing[turn++ % playing.Length];
        actor.Figure.Play(AnimationLoop.Animation, loops: false);
        actor.Figure.Queue("idle");
        foreach (var spark in Sparks)
        {
            var height = spark.IsOnGround ? 0 : spark.IsOverHead ? actor.Height : actor.Height / 2;
            actors.Add(new ParticleNode(spark.Movement, shape: spark.Shape, color: spark.Color) { PinnedTo = Anchors.Bottom, Position = actor.Position + new Vector2(0, height) });
        }
    }

    static Node Half(float from, float to) => new()
    {
        PinnedTo = Anchors.TopLeft,
        Size = new(to - from, drawn.Y),
        ClipsChildren = true,
        Children = [new Image("minion/curtain-closed") { Fit = PictureFit.Stretch, PinnedTo = Anchors.TopLeft, Position = new(-from, 0), Size = drawn }],
    };

    static Image Wall(string name) => new(name) { Fit = PictureFit.Stretch, PinnedTo = Anchors.Fill };

    sealed class Shade : Node
    {
        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawRect(0, 0, Size.X, Size.Y, Paints.Fill(Palette.Night.MultiplyAlpha(context.Alpha)));
    }
}
