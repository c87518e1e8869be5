namespace Brindlefog;

/// <summary>
/// The cupboard with the traps: a niche for each kind, with as many as are left to lay. A button on its corner sends it down behind
/// the lower edge of the screen, and brings it back.
/// </summary>
sealed class TrapShelfView : Node
{
    /// <summary>So many kinds of traps have a niche.</summary>
    public const int Places = 4;

    /// <summary>Of its height, so that the button also stays in sight where the cupboard is smaller.</summary>
    const float Lowered = .78f;

    const double MoveTime = .3;

    static readonly Picture cupboard = Pictures.Get("fight/trap-shelf");

    readonly TrapShelf traps;
    readonly RoundButton button;
    readonly Look<bool> isUp;

    public TrapShelfView(TrapShelf traps, Action toggle)
    {
        this.traps = traps;
        Size = cupboard.Size;
        Pivot = new(.5f, 0);
        BlocksPointer = true;
        Niches = [.. Enumerable.Range(0, Places).Select(id => new Niche(id) { PinnedTo = Anchors.TopLeft, Position = new(28 + id % 2 * 118, -44 - id / 2 * 120) })];
        Children =
        [
            .. Niches,
            (button = new RoundButton(PillowColor.Blue, "arrow", toggle, RoundButton.Small) { PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(4, -30) }),
            (isUp = new Look<bool>(Move, true)),
        ];
    }

    public IReadOnlyList<Niche> Niches { get; }

    /// <summary>Whether it stands where its traps can be reached.</summary>
    public bool IsUp { set => isUp.Value = value; }

    /// <summary>The kind of which one has been taken out and isn't laid yet, or -1.</summary>
    public int Lacks { get; set; } = -1;

    /// <summary>Whether a trap may come back here.</summary>
    public bool IsGoal { get; set => SetLook(ref field, value); }

    protected override void OnUpdate()
    {
        foreach (var niche in Niches)
            niche.Show(traps.GetAmount(niche.Id), isAway: Lacks == niche.Id);
    }

    protected override void OnDraw(DrawContext context)
    {
        cupboard.Paint(context.Canvas, SKRect.Create(Size.X, Size.Y), context.Alpha);
        if (IsGoal)
            context.Canvas.DrawRoundRect(6, 26, Size.X - 12, Size.Y - 34, 12, 12, Paints.Stroke(Palette.Gold.Faded(.8f * context.Alpha), 10));
    }

    Movement Move(bool isUp)
    {
        button.SignTurn = isUp ? -90 : 90;
        return Tween.To(() => Pivot.Y, value => Pivot = Pivot with { Y = value }, isUp ? 0 : Lowered, MoveTime, Ease.InOutQuad, this);
    }

    /// <summary>The place of one kind.</summary>
    public sealed class Niche : Node
    {
        readonly Image picture;
        readonly DynamicFont amount;

        public Niche(int id)
        {
            (Id, Name) = (id, $"Niche {id}");
            Size = new(106, 102);
            Children =
            [
                (picture = new Image(TrapArt.NameOf(id)) { PinnedTo = Anchors.Center, Size = new(98, 84) }),
                (amount = new DynamicFont(FontStyle.Button) { FontSize = 32, PinnedTo = Anchors.BottomRight, Position = new(-2, 0) }),
                Drag, Click,
            ];
            Pointer.Cursor = PointerCursor.Hand;
        }

        public int Id { get; }

        public Drag2D Drag { get; } = new();

        public Click2D Click { get; } = new();

        /// <summary>How many are left to lay.</summary>
        public int Amount { get; private set; } = -1;

        /// <param name="isAway">One of them has been taken out.</param>
        public void Show(int left, bool isAway)
        {
            picture.IsVisible = !isAway;
            if (Amount == left)
                return;
            Amount = left;
            amount.Text = $"{left}x";
            amount.Color = left > 0 ? Palette.Text : Palette.DisabledText;
            picture.Filter = left > 0 ? null : ColorFilters.Fill(Palette.Ground, .6f);
        }
    }
}
