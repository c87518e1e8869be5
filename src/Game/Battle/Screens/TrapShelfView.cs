namespace Brindlefog;

/// <summary>
/// The shelf with the traps: a niche for each kind, with the remaining number. A button on its corner lowers and raises it.
/// </summary>
sealed class TrapShelfView : Node
{
    /// <summary>The number of niches, one for each kind of trap.</summary>
    public const int NicheCount = 4;

    /// <summary>The pivot of the lowered shelf. A fraction of its height, so that the button stays visible even if the shelf is scaled down.</summary>
    const float LoweredPivot = .78f;

    const double MoveTime = .3;

    static readonly Picture background = Pictures.Get("fight/trap-shelf");

    readonly TrapShelf traps;
    readonly RoundButton button;
    readonly AnimatedState<bool> isUp;

    public TrapShelfView(TrapShelf traps, Action toggle)
    {
        this.traps = traps;
        Size = background.Size;
        Pivot = new(.5f, 0);
        BlocksPointer = true;
        Niches =
        [
            .. Enumerable.Range(0, NicheCount)
                .Select(id => new Niche(id) { PinnedTo = Anchors.TopLeft, Position = new(28 + id % 2 * 118, -44 - id / 2 * 120) }),
        ];
        Children =
        [
            .. Niches,
            (button = new RoundButton(ButtonColor.Blue, "arrow", toggle, RoundButton.Small)
            {
                PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(4, -30),
            }),
            (isUp = new AnimatedState<bool>(Move, value: true)),
        ];
    }

    public IReadOnlyList<Niche> Niches { get; }

    public bool IsUp { set => isUp.Value = value; }

    /// <summary>The kind of trap that is being dragged from the shelf; -1 for none.</summary>
    public int DraggedTrapId { get; set; } = -1;

    /// <summary>Whether a trap from the field can be dropped here.</summary>
    public bool IsDropTarget { get; set => SetAndRedraw(ref field, value); }

    protected override void OnUpdate()
    {
        foreach (var niche in Niches)
            niche.Show(traps.GetAmount(niche.Id), isDragged: DraggedTrapId == niche.Id);
    }

    protected override void OnDraw(DrawContext context)
    {
        background.Paint(context.Canvas, SKRect.Create(Size.X, Size.Y), context.Alpha);
        if (IsDropTarget)
            context.Canvas.DrawRoundRect(6, 26, Size.X - 12, Size.Y - 34, 12, 12, Paints.Stroke(Palette.Gold.MultiplyAlpha(.8f * context.Alpha), 10));
    }

    Animation Move(bool isUp)
    {
        button.IconRotation = isUp ? -90 : 90;
        return Tween.To(() => Pivot.Y, value => Pivot = Pivot with { Y = value }, isUp ? 0 : LoweredPivot, MoveTime, Ease.InOutQuad, this);
    }

    /// <summary>One kind of trap on the shelf.</summary>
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

        /// <summary>The number that can still be placed; -1 before the first update.</summary>
        public int Amount { get; private set; } = -1;

        /// <param name="isDragged">Whether one of them is being dragged.</param>
        public void Show(int remaining, bool isDragged)
        {
            picture.IsVisible = !isDragged;
            if (Amount == remaining)
                return;
            Amount = remaining;
            amount.Text = $"{remaining}x";
            amount.Color = remaining > 0 ? Palette.Text : Palette.DisabledText;
            picture.Filter = remaining > 0 ? null : ColorFilters.Fill(Palette.Ground, .6f);
        }
    }
}
