namespace Brindlefog;

/// <summary>The field on which a squad trains, a stump for each member. Whoever comes gets the stump on which it was dropped.</summary>
sealed class SquadField : Node
{
    public const int Stumps = 9;

    const int EachRow = 3;

    const double RefusalTime = 3;

    public const string Ground = "trainer/field";

    public static readonly Vector2 WholeSize = new(740, 1080);

    readonly Node[] stumps = new Node[Stumps];
    readonly SquadMemberView?[] members = new SquadMemberView?[Stumps];
    readonly Func<SquadMemberView> create;
    readonly Dummy dummy = new();
    readonly SpeechBubble refusal = new(LC.AVATARS_SQUAD_FULL) { MaxSize = new(380, float.PositiveInfinity), PinnedTo = Anchors.TopLeft, Active = false };
    int refusals;

    /// <param name="create">Makes a member.</param>
    public SquadField(Func<SquadMemberView> create)
    {
        this.create = create;
        PinnedTo = Anchors.Fill;
        Children = [new Image(Ground) { PinnedTo = Anchors.Fill, Fit = PictureFit.Stretch }, Light];
        for (var i = 0; i < Stumps; i++)
        {
            Add(stumps[i] = new Node
            {
                PinnedTo = Anchors.TopLeft,
                Position = new(48 + i % EachRow * SquadMemberView.Place.X, -196 - i / EachRow * SquadMemberView.Place.Y),
                Size = SquadMemberView.Place,
                Children = [new Image("trainer/stump") { PinnedTo = Anchors.Top, Position = new(0, -130) }],
            });
        }
        stumps[Stumps / 2].Add(dummy);
        Add(refusal);
    }

    public Goal Light { get; } = new FieldLight { PinnedTo = Anchors.Fill };

    /// <summary>Whether the dummy keeps to itself what to do.</summary>
    public bool IsSilent { set => dummy.IsSilent = value; }

    /// <summary>Whether it has to say that this squad fights next, with nobody in it.</summary>
    public bool IsSentToRaids { set => dummy.IsSentToRaids = value; }

    /// <summary>Another squad comes.</summary>
    public void Clear()
    {
        for (var i = 0; i < Stumps; i++)
            Leave(i);
    }

    /// <summary>Shows these. Whoever stands there already stays where it is.</summary>
    /// <param name="squad">All of them.</param>
    /// <param name="dropped">Where somebody has just been dropped: it takes the next stump.</param>
    public void Setup(IReadOnlyList<AvatarTrainerSmallListItemView.VM> squad, Vector2? dropped)
    {
        for (var i = 0; i < Stumps; i++)
            if (members[i] is { } member && !squad.Contains(member.ViewModel))
                Leave(i);
        foreach (var newcomer in squad.Except(members.OfType<SquadMemberView>().Select(member => member.ViewModel)).ToArray())
        {
            var free = Enumerable.Range(0, Stumps).Where(i => members[i] is null);
            if (dropped is { } pointer)
                free = free.OrderBy(i => Vector2.Distance(stumps[i].CanvasCenter, pointer));
            if (free.FirstOrDefault(-1) is not (>= 0 and var place))
                break;
            var member = members[place] = create();
            member.Setup(newcomer);
            stumps[place].Add(member);
            if (dropped is not null)
                member.Land();
        }
        dummy.Active = squad.Count == 0;
    }

    /// <summary>There is no stump left: whoever stands where somebody was dropped says so.</summary>
    public void Refuse(Vector2 dropped)
    {
        var place = Enumerable.Range(0, Stumps).Where(i => members[i] is not null).MinBy(i => Vector2.Distance(stumps[i].CanvasCenter, dropped));
        members[place]?.PunchRotation(4, .5);
        var column = place % EachRow;
        refusal.TailAt = .1f + .4f * column;
        refusal.Pivot = new(refusal.TailAt, 0);
        refusal.Position = stumps[place].Position + new Vector2(SquadMemberView.Place.X / 2, 0);
        refusal.Active = true;
        var said = ++refusals;
        this.After(RefusalTime, () => refusal.Active = said != refusals);
    }

    void Leave(int stump)
    {
        members[stump]?.Destroy();
        members[stump] = null;
    }

    /// <summary>Lies on the field as it was drawn.</summary>
    sealed class FieldLight : Goal
    {
        static readonly SKPath edge = SKPath.ParseSvgPathData("M66 352 C200 318 540 316 676 350 C722 366 732 430 732 520 V1090 H8 V520 C8 430 20 368 66 352 Z");

        protected override void Paint(SKCanvas canvas, SKColor fill, SKColor edgeColor)
        {
            canvas.Save();
            canvas.Scale(Size.X / WholeSize.X, Size.Y / WholeSize.Y);
            canvas.DrawPath(edge, Paints.Fill(fill));
            canvas.DrawPath(edge, Paints.Stroke(edgeColor, 9));
            canvas.Restore();
        }
    }

    /// <summary>Has been hit by everyone, and says what to do while nobody else is there.</summary>
    sealed class Dummy : Node
    {
        readonly SpeechBubble words = new() { MaxSize = new(420, float.PositiveInfinity), PinnedTo = Anchors.Bottom, Pivot = new(.1f, 0), Position = new(0, 236) };

        public Dummy()
        {
            PinnedTo = Anchors.Top;
            Pivot = new(.5f, 0);
            Position = new(0, -164);
            Children = [new Image("trainer/dummy") { PinnedTo = Anchors.Bottom, Width = 200 }, words];
        }

        public bool IsSilent { set => words.Active = !value; }

        public bool IsSentToRaids { set => words.Text = Localizer.L(value ? LC.AVATARS_SQUAD_RAIDS_NOW : LC.AVATARS_SQUAD_DESCRIPTION); }
    }
}
