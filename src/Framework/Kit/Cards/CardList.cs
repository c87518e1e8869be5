namespace Brindlefog.Framework;

/// <summary>
/// A scrollable grid with as many columns of cards as fit. A card is created when it first comes into sight, and then stays with its item:
/// sorting and filtering only move it.
/// <code>
/// cards = new CardList&lt;MinionItem, MinionItem.VM&gt;(() => new()) { Footer = shop, Grow = 1 };
/// cards.Setup(vm.Minions);
/// </code>
/// </summary>
public sealed class CardList<TEntry, T> : ScrollArea where TEntry : Node, IDynamicScrollListEntry<T> where T : Model
{
    readonly Func<TEntry> create;
    readonly Grid grid;
    readonly Dictionary<T, TEntry> entries = [];
    T[] items = [];

    public CardList(Func<TEntry> create, float cardScale = .95f)
    {
        this.create = create;
        CardScale = cardScale;
        // Leaves space for badges, which reach over the frames of their cards.
        Content = grid = new Grid(this) { Gap = 15, Padding = new(16, 16, 24, 24) };
        Add(new ScrollBars());
    }

    public float CardScale { get; }

    public float Gap { init => grid.Gap = value; }

    public EdgeInsets Padding { init => grid.Padding = value; }

    /// <summary>Size of a card at scale 1.</summary>
    public Vector2 CardSize { get; init; } = Card.DefaultSize;

    /// <summary>Whether the cards get wider until they fill the row.</summary>
    public bool FillsWidth { get; init; }

    /// <summary>Shown after the last card, for example as the way to get more of them.</summary>
    public Node? Footer
    {
        get;
        set
        {
            field?.Destroy();
            field = value;
            value?.LayoutScale = CardScale;
            grid.Add(value);
        }
    }

    /// <summary>Shows these items in this order. The scroll position stays.</summary>
    public void Setup(IEnumerable<T> newItems)
    {
        items = [.. newItems];
        foreach (var (disposed, entry) in entries.Where(pair => pair.Key.IsDisposed).ToArray())
        {
            entries.Remove(disposed);
            entry.Destroy();
        }
        var shownItems = items.ToHashSet();
        foreach (var (item, entry) in entries)
            entry.Active = shownItems.Contains(item);
        grid.InvalidateLayout();
        CreateVisibleCards();
    }

    /// <summary>The card of an item in the list. It is created if it hasn't been in sight yet.</summary>
    public TEntry GetCard(T item)
    {
        if (entries.TryGetValue(item, out var entry))
            return entry;
        entries[item] = entry = create();
        entry.LayoutScale = CardScale;
        entry.Setup(item);
        grid.Add(entry);
        return entry;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        CreateVisibleCards();
    }

    void CreateVisibleCards()
    {
        if (Size.X <= 0 || Size.Y <= 0)
            return;
        var (columns, step) = (grid.GetColumnCount(Size.X), grid.CellSize.Y + grid.Gap);
        var first = Math.Max(0, (int)((Offset.Y - grid.Padding.Top) / step)) * columns;
        var end = Math.Min(items.Length, ((int)((Offset.Y + Size.Y) / step) + 1) * columns);
        for (var i = first; i < end; i++)
            GetCard(items[i]);
    }

    sealed class Grid(CardList<TEntry, T> list) : Layout
    {
        public Vector2 CellSize => list.CardSize * list.CardScale;

        /// <summary>A rounding error in the width doesn't cost a column.</summary>
        public int GetColumnCount(float outerWidth) => Math.Max(1, (int)((outerWidth - TotalPadding.X + Gap + .5f) / (CellSize.X + Gap)));

        public void InvalidateLayout() => InvalidateMeasure();

        int Count => list.items.Length + (list.Footer is { Active: true } ? 1 : 0);

        protected override Vector2 MeasureChildren(float width)
        {
            var columns = float.IsFinite(width) ? GetColumnCount(width + TotalPadding.X) : Math.Max(1, Count);
            return new Vector2(columns, (Count + columns - 1) / columns) * (CellSize + new Vector2(Gap)) - new Vector2(Gap);
        }

        protected override void Arrange(Vector2 space)
        {
            var columns = GetColumnCount(space.X + TotalPadding.X);
            var cellSize = list.FillsWidth ? CellSize with { X = (space.X + Gap) / columns - Gap } : CellSize;
            var left = (space.X + Gap - columns * (cellSize.X + Gap)) / 2;
            for (var i = 0; i < list.items.Length; i++)
                if (list.entries.TryGetValue(list.items[i], out var entry))
                    PlaceAt(entry, i);
            if (list.Footer is { Active: true } footer)
                PlaceAt(footer, list.items.Length);

            void PlaceAt(Node node, int index) =>
                Put(node, left + index % columns * (cellSize.X + Gap), index / columns * (cellSize.Y + Gap), cellSize);
        }
    }
}
