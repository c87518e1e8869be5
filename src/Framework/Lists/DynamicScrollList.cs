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
    /// <summary>Seconds until elements are requested again that the server didn't send.</summary>
    const double RetryInterval = 10;

    readonly Func<TRow> create;
    readonly Node rows = new() { Name = "Rows" };
    readonly List<Slot> slots = [];
    readonly FrameTimeSentinel sentinel = new(frameTimeLimit: 12);
    IListDataProvider<T>? source;
    int count;
    float rowHeight;

    /// <summary>Counts the refreshes. Elements that were requested before the latest one are discarded.</summary>
    int generation;
    int pendingRequests;
    bool isRequesting;
    bool isRefreshing;
    bool mustRefreshAgain;

    /// <summary>The <see cref="MainLoop.RealTime"/> of the next attempt. Null if no element is missing.</summary>
    double? retryAt;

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
    /// Shows the elements of a source; null for none. The list scrolls to <paramref name="startIndex"/>, or stays where it is if that is -1
    /// or beyond the end.
    /// </summary>
    public void Setup(IListDataProvider<T>? source, int startIndex = -1)
    {
        if (source != this.source)
        {
            this.source?.DataHasChanged -= OnDataChanged;
            this.source = source;
            source?.DataHasChanged += OnDataChanged;
            ReleaseRows();
        }
        Refresh(startIndex).Forget();
    }

    /// <summary>Jumps to an element, so that it is at the top.</summary>
    public void ScrollTo(int index) => Offset = new(0, GetTop(Math.Max(0, index)));

    /// <summary>Jumps to an element, so that it is in the middle.</summary>
    public void ScrollToCentered(int index) => Offset = new(0, GetTop(Math.Max(0, index)) - (Size.Y - rowHeight) / 2);

    public int GetFirstVisibleEntryIndex() => Step > 0 ? Math.Max(0, (int)((Offset.Y - PaddingTop) / Step)) : 0;

    /// <summary>The row that currently shows an element, or null.</summary>
    public TRow? GetEntryAt(int index) => FindSlot(index) is { IsVisible: true } slot ? slot.Row : null;

    public EntryPosition GetEntryPosition(int index)
    {
        if (isRefreshing)
            return EntryPosition.UNKNOWN;
        if (index < 0 || index >= count)
            return EntryPosition.NOTEXISTING;
        var top = GetTop(index) - Offset.Y;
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
        if (!isRefreshing && MainLoop.Current.RealTime >= retryAt)
            Refresh(startIndex: -1).Forget();
        // The list may have become higher and need more rows.
        AssignRows();
        UpdateSticky();
        LoadingOverlay?.Active = isRefreshing || (pendingRequests > 0 && HasGap());
        EmptyOverlay?.Active = source is not null && !isRefreshing && count == 0;
    }

    float GetTop(int index) => PaddingTop + Step * index;

    void OnDataChanged()
    {
        if (isRefreshing)
            mustRefreshAgain = true;
        else
            Refresh(startIndex: -1).Forget();
    }

    void OnScrolled()
    {
        AssignRows();
        UpdateSticky();
        OnListChanged?.Invoke();
    }

    async Task Refresh(int startIndex)
    {
        var requestGeneration = ++generation;
        (isRefreshing, mustRefreshAgain, pendingRequests, retryAt) = (true, false, 0, null);
        try
        {
            var newCount = source is null ? 0 : await source.GetTotalElementCount();
            if (requestGeneration != generation || IsDestroyed)
                return;
            Resize(newCount);
            if (startIndex >= 0 && startIndex <= count)
                ScrollTo(startIndex);
            foreach (var slot in slots)
                slot.IsRequested = false;
            AssignRows();
            RequestElements().Forget();
            if (pendingRequests > 0 || isRequesting)
                await MainLoop.Current.Until(() => requestGeneration != generation || (pendingRequests == 0 && !isRequesting), Lifetime);
        }
        finally
        {
            if (requestGeneration == generation && !IsDestroyed)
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

    void Resize(int newCount)
    {
        count = Math.Max(0, newCount);
        if (count == 0)
        {
            ReleaseRows();
            rows.Height = 0;
        }
        else
        {
            if (slots.Count == 0)
                AddSlot();
            if (rowHeight == 0)
                rowHeight = slots[0].Measure(Size.X).Y;
            if (rowHeight <= 0)
                throw new InvalidOperationException($"{slots[0].Row.Name} needs a height to be a row of a list.");
            rows.Height = GetTop(count) - Spacing + PaddingBottom;
        }
        // Clamps the scroll position to the new length.
        Offset = Offset;
    }

    /// <summary>Hides all rows, because their elements may belong to another source.</summary>
    void ReleaseRows()
    {
        count = 0;
        foreach (var slot in slots)
            slot.Release();
    }

    /// <summary>Assigns a row to each element that is visible or close to it. Rows that have scrolled out of sight are reused.</summary>
    void AssignRows()
    {
        if (count == 0 || Step <= 0)
            return;
        var first = Math.Max(0, GetFirstVisibleEntryIndex() - OverflowEntries);
        var last = Math.Min(count - 1, (int)((Offset.Y - PaddingTop + Size.Y) / Step) + OverflowEntries);
        foreach (var slot in slots)
            if (slot.Index < first || slot.Index > last)
                slot.Release();

        var hasNewRows = false;
        for (var index = first; index <= last; index++)
        {
            if (FindSlot(index) is not null)
                continue;
            var slot = FindSlot(Slot.Unassigned) ?? AddSlot();
            slot.Index = index;
            slot.Position = new(0, -GetTop(index));
            hasNewRows = true;
        }
        if (hasNewRows)
            RequestElements().Forget();
    }

    /// <summary>Requests the elements of all rows that have none, as many per frame as time allows.</summary>
    async Task RequestElements()
    {
        if (isRequesting)
            return;
        isRequesting = true;
        try
        {
            while (!IsDestroyed && slots.Find(slot => slot.Index != Slot.Unassigned && !slot.IsRequested) is { } slot)
            {
                slot.IsRequested = true;
                RequestElement(slot, slot.Index).Forget();
                await sentinel.NextFrameIfLimitReached(Lifetime);
            }
        }
        finally
        {
            isRequesting = false;
        }
    }

    async Task RequestElement(Slot slot, int index)
    {
        var requestGeneration = generation;
        pendingRequests++;
        T? element;
        try
        {
            element = await source!.Get(index);
        }
        finally
        {
            if (requestGeneration == generation)
                pendingRequests--;
        }
        // The row may have been assigned to another element meanwhile.
        if (IsDestroyed || requestGeneration != generation || slot.Index != index)
            return;
        slot.IsVisible = element is not null;
        // If an element is missing, the list may have changed, so refresh it. If that doesn't bring the element either, try again later.
        if (element is not null)
            slot.Row.Setup(element);
        else if (isRefreshing)
            retryAt = MainLoop.Current.RealTime + RetryInterval;
        else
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

    /// <summary>Holds a row. A row without a width of its own fills the slot.</summary>
    class Slot : Stack
    {
        public const int Unassigned = -1;

        public Slot(TRow row) => Add(Row = row);

        public TRow Row { get; }

        /// <summary>The element to which the row is assigned.</summary>
        public int Index { get; set; } = Unassigned;

        /// <summary>Whether the element was requested. It may still be loading.</summary>
        public bool IsRequested { get; set; }

        public void Release()
        {
            Index = Unassigned;
            IsRequested = IsVisible = false;
        }
    }
}
