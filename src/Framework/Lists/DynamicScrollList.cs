namespace Brindlefog.Framework;

/// <summary>
/// A list for any number of elements, such as a ranking. It only creates as many rows as are visible, and a few more, and reuses them for
/// other elements while the player scrolls. A row appears when its element has been loaded. All rows are as high as the first one.
/// <code>
/// (ranking = new DynamicScrollList&lt;RankUI, RankUI.VM&gt;(() => new()) { Spacing = 12 })
/// ranking.Setup(vm.Provider);
/// ranking.UpdateStickyIndex(vm.OwnIndex);
/// </code>
/// </summary>
public sealed partial class DynamicScrollList<TRow, T> : ScrollArea where TRow : Node, IDynamicScrollListEntry<T>
{
    readonly Func<TRow> create;
    readonly Node rows = new() { Name = "Rows" };
    readonly List<Slot> slots = [];
    readonly FrameTimeSentinel sentinel = new(frameTimeLimit: 12);
    IListDataProvider<T>? source;
    int count;
    float rowHeight;

    /// <summary>Counts the refreshes. Elements that were requested before the last one are discarded.</summary>
    int edition;
    int waiting;
    bool isFilling;
    bool isRefreshing;
    bool mustRefreshAgain;

    public DynamicScrollList(Func<TRow> create)
    {
        this.create = create;
        rows.Height = 0;
        Content = rows;
        Scrolled += OnScrolled;
    }

    /// <summary>Raised after a refresh and on scrolling.</summary>
    public event Action? OnListChanged;

    public float Spacing { get; init; }

    public float PaddingTop { get; init; }

    public float PaddingBottom { get; init; }

    /// <summary>How many rows are kept ready beyond each edge.</summary>
    public int OverflowEntries { get; init; } = 2;

    /// <summary>Active while elements are loading.</summary>
    public Node? LoadingOverlay
    {
        get;
        init
        {
            field = value;
            value?.Active = false;
            Add(value);
        }
    }

    /// <summary>Active while the list is empty.</summary>
    public Node? EmptyOverlay
    {
        get;
        init
        {
            field = value;
            value?.Active = false;
            Add(value);
        }
    }

    public int Count => count;

    float Step => rowHeight + Spacing;

    /// <summary>
    /// Shows the elements of a source; null for none. The list scrolls to <paramref name="startIndex"/>, or stays where it is if there is
    /// no such element.
    /// </summary>
    public void Setup(IListDataProvider<T>? source, int startIndex = -1)
    {
        if (source != this.source)
        {
            this.source?.DataHasChanged -= OnDataChanged;
            this.source = source;
            source?.DataHasChanged += OnDataChanged;
            Empty();
        }
        Refresh(startIndex).Forget();
    }

    /// <summary>Jumps to an element, so that it is at the top.</summary>
    public void ScrollTo(int index) => Offset = new(0, TopOf(Math.Max(0, index)));

    /// <summary>Jumps to an element, so that it is in the middle.</summary>
    public void ScrollToCentered(int index) => Offset = new(0, TopOf(Math.Max(0, index)) - (Size.Y - rowHeight) / 2);

    public int GetFirstVisibleEntryIndex() => Step > 0 ? Math.Max(0, (int)((Offset.Y - PaddingTop) / Step)) : 0;

    /// <summary>The row that currently shows an element, or null.</summary>
    public TRow? GetEntryAt(int index) => FindSlot(index) is { IsVisible: true } slot ? slot.Row : null;

    public EntryPosition GetEntryPosition(int index)
    {
        if (isRefreshing)
            return EntryPosition.UNKNOWN;
        if (index < 0 || index >= count)
            return EntryPosition.NOTEXISTING;
        var top = TopOf(index) - Offset.Y;
        var bottom = top + rowHeight;
        return bottom <= 0 ? EntryPosition.ABOVE
            : top <= 0 ? EntryPosition.TOPEDGE_EDGE_OR_ABOVE
            : top >= Size.Y ? EntryPosition.BELOW
            : bottom >= Size.Y ? EntryPosition.BOTTOM_EDGE_OR_BELOW
            : EntryPosition.VISIBLE;
    }

    protected override void OnDestroyed() => source?.DataHasChanged -= OnDataChanged;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // The list may have become higher and need more rows.
        Arrange();
        ShowSticky();
        LoadingOverlay?.Active = isRefreshing || (waiting > 0 && HasGap());
        EmptyOverlay?.Active = source is not null && !isRefreshing && count == 0;
    }

    float TopOf(int index) => PaddingTop + Step * index;

    void OnDataChanged()
    {
        if (isRefreshing)
            mustRefreshAgain = true;
        else
            Refresh(startIndex: -1).Forget();
    }

    void OnScrolled()
    {
        Arrange();
        ShowSticky();
        OnListChanged?.Invoke();
    }

    async Task Refresh(int startIndex)
    {
        var asked = ++edition;
        (isRefreshing, mustRefreshAgain, waiting) = (true, false, 0);
        try
        {
            var counted = source is null ? 0 : await source.GetTotalElementCount();
            if (asked != edition || IsDestroyed)
                return;
            Resize(counted);
            if (startIndex >= 0 && startIndex <= count)
                ScrollTo(startIndex);
            foreach (var slot in slots)
                slot.IsAsked = false;
            Arrange();
            Fill().Forget();
            if (waiting > 0 || isFilling)
                await MainLoop.Current.Until(() => asked != edition || (waiting == 0 && !isFilling), Lifetime);
        }
        finally
        {
            if (asked == edition && !IsDestroyed)
                EndRefresh();
        }
    }

    void EndRefresh()
    {
        isRefreshing = false;
        BindSticky().Forget();
        OnListChanged?.Invoke();
        if (mustRefreshAgain)
            Refresh(startIndex: -1).Forget();
    }

    void Resize(int counted)
    {
        count = Math.Max(0, counted);
        if (count == 0)
            Empty();
        if (count > 0 && slots.Count == 0)
            AddSlot();
        if (count > 0 && rowHeight == 0)
            rowHeight = slots[0].Measure(Size.X).Y;
        if (count > 0 && rowHeight <= 0)
            throw new InvalidOperationException($"{slots[0].Row.Name} needs a height to be a row of a list.");
        rows.Height = count == 0 ? 0 : TopOf(count) - Spacing + PaddingBottom;
        // Clamps the scroll position to the new length.
        Offset = Offset;
    }

    /// <summary>Takes the elements out of all rows, because they may belong to another source.</summary>
    void Empty()
    {
        count = 0;
        foreach (var slot in slots)
            slot.Release();
    }

    /// <summary>Assigns a row to each element that is visible or close to it. Rows that have left are reused.</summary>
    void Arrange()
    {
        if (count == 0 || Step <= 0)
            return;
        var first = Math.Max(0, GetFirstVisibleEntryIndex() - OverflowEntries);
        var last = Math.Min(count - 1, (int)((Offset.Y - PaddingTop + Size.Y) / Step) + OverflowEntries);
        foreach (var slot in slots)
            if (slot.Index < first || slot.Index > last)
                slot.Release();

        var isNew = false;
        for (var index = first; index <= last; index++)
        {
            if (FindSlot(index) is not null)
                continue;
            var slot = FindSlot(Slot.Free) ?? AddSlot();
            slot.Index = index;
            slot.Position = new(0, -TopOf(index));
            isNew = true;
        }
        if (isNew)
            Fill().Forget();
    }

    /// <summary>Requests the elements of all rows that have none, as many per frame as time allows.</summary>
    async Task Fill()
    {
        if (isFilling)
            return;
        isFilling = true;
        try
        {
            while (!IsDestroyed && slots.Find(slot => slot.Index != Slot.Free && !slot.IsAsked) is { } slot)
            {
                slot.IsAsked = true;
                Fill(slot, slot.Index).Forget();
                await sentinel.NextFrameIfLimitReached(Lifetime);
            }
        }
        finally
        {
            isFilling = false;
        }
    }

    async Task Fill(Slot slot, int index)
    {
        var asked = edition;
        waiting++;
        T? element;
        try
        {
            element = await source!.Get(index);
        }
        finally
        {
            if (asked == edition)
                waiting--;
        }
        // The row may have been assigned to another element meanwhile.
        if (IsDestroyed || asked != edition || slot.Index != index)
            return;
        slot.IsVisible = element is not null;
        if (element is not null)
            slot.Row.Setup(element);
        else if (!isRefreshing)
            Refresh(startIndex: -1).Forget();
    }

    /// <summary>Whether a visible row has no element yet.</summary>
    bool HasGap()
    {
        foreach (var slot in slots)
            if (!slot.IsVisible && GetEntryPosition(slot.Index) == EntryPosition.VISIBLE)
                return true;
        return false;
    }

    Slot? FindSlot(int index)
    {
        for (var i = 0; i < slots.Count; i++)
            if (slots[i].Index == index)
                return slots[i];
        return null;
    }

    Slot AddSlot()
    {
        var slot = new Slot(create()) { PinnedTo = Anchors.TopEdge, Pivot = new(.5f, 1), IsVisible = false };
        slots.Add(slot);
        rows.Add(slot);
        return slot;
    }

    /// <summary>The place of a row. A row without a width of its own fills it.</summary>
    class Slot : Stack
    {
        public const int Free = -1;

        public Slot(TRow row) => Add(Row = row);

        public TRow Row { get; }

        /// <summary>The element to which the row is assigned.</summary>
        public int Index { get; set; } = Free;

        /// <summary>Whether the element was requested. It may still be loading.</summary>
        public bool IsAsked { get; set; }

        public void Release()
        {
            Index = Free;
            IsAsked = IsVisible = false;
        }
    }
}
