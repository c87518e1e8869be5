namespace Brindlefog;

/// <summary>The field on which a squad trains. Each member stands on a stump, in the order of the list.</summary>
sealed class SquadField : Node
{
    public const int StumpCount = 9;

    const int StumpsPerRow = 3;

    /// <summary>Seconds for which a refusal is shown.</summary>
    const double RefusalTime = 3;

    public const string Background = "trainer/field";

    public static readonly Vector2 DesignSize = new(740, 1080);

    readonly Node[] stumps = new Node[StumpCount];
    readonly SquadMemberView?[] members = new SquadMemberView?[StumpCount];
    readonly Func<SquadMemberView> createMember;
    readonly Dummy dummy = new();
    readonly SpeechBubble refusal = new(LC.AVATARS_SQUAD_FULL) { MaxSize = new(380, float.PositiveInfinity), PinnedTo = Anchors.TopLeft, Active = false };
    int refusals;

    public SquadField(Func<SquadMemberView> createMember)
    {
        this.createMember = createMember;
        PinnedTo = Anchors.Fill;
        Children = [new Image(Background) { PinnedTo = Anchors.Fill, Fit = PictureFit.Stretch }, DropHighlight];
        for (var i = 0; i < StumpCount; i++)
        {
            Add(stumps[i] = new Node
            {
                PinnedTo = Anchors.TopLeft,
                Position = new(48 + i % StumpsPerRow * SquadMemberView.DefaultSize.X, -196 - i / StumpsPerRow * SquadMemberView.DefaultSize.Y),
                Size = SquadMemberView.DefaultSize,
                Children = [new Image("trainer/stump") { PinnedTo = Anchors.Top, Position = new(0, -130) }],
            });
        }
        stumps[StumpCount / 2].Add(dummy);
        Add(refusal);
    }

    public DropHighlight DropHighlight { get; } = new FieldLight { PinnedTo = Anchors.Fill };

    /// <summary>Hides the hint that the training dummy gives while the squad is empty.</summary>
    public bool IsHintHidden { set => dummy.IsHintHidden = value; }

    /// <summary>Makes the hint warn that the empty squad is the one that fights next.</summary>
    public bool IsSentToRaids { set => dummy.IsSentToRaids = value; }

    /// <summary>Call this before another squad is shown. Otherwise minions that are in both squads would hop to their new stumps.</summary>
    public void Clear() => Clear([]);

    /// <summary>Shows the squad. Members whose stump has changed hop there.</summary>
    /// <param name="dropped">Where the player has just dropped a new member, on the canvas. It hops to its stump from
    /// there.</param>
    public void Setup(IReadOnlyList<AvatarTrainerSmallListItemView.VM> squad, Vector2? dropped)
    {
        var existing = members.OfType<SquadMemberView>().ToDictionary(member => member.ViewModel);
        Clear(squad);
        for (var i = 0; i < Math.Min(squad.Count, StumpCount); i++)
        {
            if (existing.TryGetValue(squad[i], out var member))
            {
                if (member.Parent != stumps[i])
                    member.HopTo(stumps[i]);
            }
            else
            {
                member = createMember();
                member.Setup(squad[i]);
                stumps[i].Add(member);
                if (dropped is { } pointer)
                {
                    member.CanvasPosition = pointer;
                    member.HopTo(stumps[i]);
                }
            }
            members[i] = member;
        }
        dummy.Active = squad.Count == 0;
    }

    /// <summary>Call this if the squad is full: the member closest to the dropped card says so.</summary>
    public void Refuse(Vector2 dropped)
    {
        var index = Enumerable.Range(0, StumpCount).Where(i => members[i] is not null).MinBy(i => Vector2.Distance(stumps[i].CanvasCenter, dropped));
        members[index]?.PunchRotation(4, .5);
        var column = index % StumpsPerRow;
        // Keeps the bubble inside the field, whichever column it points at.
        refusal.TailPosition = .1f + .4f * column;
        refusal.Pivot = new(refusal.TailPosition, 0);
        refusal.Position = stumps[index].Position + new Vector2(SquadMemberView.DefaultSize.X / 2, 0);
        refusal.Active = true;
        var number = ++refusals;
        this.After(RefusalTime, () =>
        {
            // A later refusal shows the bubble for longer.
            if (number == refusals)
                refusal.Active = false;
        });
    }

    /// <summary>Removes all members except these, and frees all stumps.</summary>
    void Clear(IReadOnlyList<AvatarTrainerSmallListItemView.VM> remaining)
    {
        foreach (var member in members)
            if (member is not null && !remaining.Contains(member.ViewModel))
                member.Destroy();
        Array.Clear(members);
    }

    /// <summary>Has the shape of the field in the picture.</summary>
    sealed class FieldLight : DropHighlight
    {
        static readonly SKPath edge = SKPath.ParseSvgPathData("M66 352 C200 318 540 316 676 350 C722 366 732 430 732 520 V1090 H8 V520 C8 430 20 368 66 352 Z");

        protected override void Paint(SKCanvas canvas, SKColor fill, SKColor edgeColor)
        {
            canvas.Save();
            canvas.Scale(Size.X / DesignSize.X, Size.Y / DesignSize.Y);
            canvas.DrawPath(edge, Paints.Fill(fill));
            canvas.DrawPath(edge, Paints.Stroke(edgeColor, 9));
            canvas.Restore();
        }
    }

    /// <summary>A training dummy that says what to do while the squad is empty.</summary>
    sealed class Dummy : Node
    {
        readonly SpeechBubble bubble = new() { MaxSize = new(420, float.PositiveInfinity), PinnedTo = Anchors.Bottom, Pivot = new(.1f, 0), Position = new(0, 236) };

        public Dummy()
        {
            PinnedTo = Anchors.Top;
            Pivot = new(.5f, 0);
            Position = new(0, -164);
            Children = [new Image("trainer/dummy") { PinnedTo = Anchors.Bottom, Width = 200 }, bubble];
        }

        public bool IsHintHidden { set => bubble.Active = !value; }

        public bool IsSentToRaids { set => bubble.Text = Localizer.L(value ? LC.AVATARS_SQUAD_RAIDS_NOW : LC.AVATARS_SQUAD_DESCRIPTION); }
    }
}
