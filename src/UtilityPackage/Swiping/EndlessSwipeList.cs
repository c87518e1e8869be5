namespace Brindlefog.Utilities;

/// <summary>
/// A row or column of equal cells that the player swipes. It coasts and comes to rest at an item or a page, and the first item can follow
/// the last. The items are the children of <see cref="Content"/>; the list only places them and switches them on and off. Positions are
/// measured in items, and speeds in items per second.
/// </summary>
public sealed partial class EndlessSwipeList : Node, IScrollable
{
    readonly List<Node> items = [];
    Node[] placedItems = [];
    Node[] previouslyPlacedItems = [];
    Vector2 previousPointer;
    float position, desiredPosition, velocity, desiredVelocity, previousLength;
    int pageCount;
    bool isAutoScrolling, hasTooFewItems, isDragging, hasSnapped, mustPlaceAll;

    /// <summary>The items and the empty cells that fill up their last page.</summary>
    int paddedItemCount;

    /// <summary>Whether the first visible item is the last one of its page, so that the gap after the page is visible.</summary>
    bool isPageBreak;

    public EndlessSwipeList()
    {
        Content = this;
        ClipsChildren = true;
        BlocksPointer = true;
        Pointer.Down = _ => OnPointerDown();
        Pointer.Up = _ => OnPointerUp();
        Pointer.BeginDrag = _ => OnPointerDown();
        Pointer.EndDrag = _ => OnPointerUp();
    }

    public enum ScrollAllignment { Horizontal = 0, Vertical = 1 }

    /// <summary>Forward is to the right or downwards.</summary>
    public enum ScrollDirection { Forward = 0, Backwards = 1 }

    public event Action? EventAutoScrollFinished;

    public event Action? EventPageChanged;

    public event Action? EventItemChanged;

    public event Action<EndlessSwipeList>? EventChildcountChanged;

    /// <summary>The position to which the list scrolls, from 0 to 1.</summary>
    public float ScrollPosition { get; set; }

    /// <summary>The parent of the items; the list itself by default.</summary>
    public Node Content { get; init; }

    public ScrollAllignment Allignment { get; init; }

    public ScrollDirection Direction { get; init; }

    public Vector2 Cellsize
    {
        get;
        set
        {
            field = value;
            if (IsCreated)
                Refresh();
        }
    } = new(250);

    /// <summary>Additional space between two pages.</summary>
    public float PagePadding { get; init; }

    /// <summary>Calculated from the size of the list unless <see cref="AutoSize"/> is set.</summary>
    public int ItemsPerPage { get; set; } = 5;

    public SnapMode SnapMode { get; init; }

    /// <summary>Whether the first item follows the last. It doesn't if all items fit on one page.</summary>
    public bool Endless { get; init; }

    /// <summary>Whether the list resizes itself to the size of a page.</summary>
    public bool AutoSize { get; init; }

    /// <summary>Whether <see cref="AutoSize"/> makes it smaller if the items don't fill a page.</summary>
    public bool AutoShrink { get; init; }

    /// <summary>How much it slows down while coasting, as a fraction of the speed per second.</summary>
    public float Damping { get; init; } = 3;

    /// <summary>Speed of scrolling to a position, as a fraction of the remaining distance per second.</summary>
    public float AutoScrollVelocity { get; init; } = 8;

    /// <summary>How quickly it reaches that speed, as a fraction of the missing speed per frame.</summary>
    public float Acceleration { get; init; } = .33f;

    /// <summary>Below this fraction of <see cref="AutoScrollVelocity"/> it stops coasting and snaps.</summary>
    public float SnapThreshold { get; init; } = .03125f;

    /// <summary>How much the list resists being dragged beyond its ends. Above 10 that is impossible.</summary>
    public float EdgeDamping { get; init; } = .25f;

    public int ItemCount { get; private set; }

    public int PageCount => Math.Max(1, pageCount);

    public int Page => (int)((IsBounded
        ? Math.Clamp(position + ItemsPerPage * .5f, 0, Math.Max(paddedItemCount - 1, 0))
        : (position % paddedItemCount + paddedItemCount + ItemsPerPage * .5f) % paddedItemCount) / ItemsPerPage);

    public int Item => (int)MathF.Round(position);

    public bool IsScrolling => isDragging || MathF.Abs(velocity) > MinMovement || MathF.Abs(desiredPosition - position) > MinMovement;

    bool IsBounded => !Endless || hasTooFewItems;

    bool IsVertical => Allignment == ScrollAllignment.Vertical;

    float CellLength => IsVertical ? Cellsize.Y : Cellsize.X;

    float Length => IsVertical ? Height : Width;

    /// <summary>1 if later items have larger coordinates, otherwise -1.</summary>
    int Sign => IsVertical == (Direction == ScrollDirection.Forward) ? -1 : 1;

    /// <summary>The fraction of a cell that is missing until the list is as long as a whole number of cells.</summary>
    float Deficit => AutoSize ? 0 : (CellLength - Length % CellLength) / CellLength % 1;

    public void GotoItem(int item)
    {
        var target = IsBounded ? Math.Clamp(item, 0, paddedItemCount - ItemsPerPage) : KeepWithinOneRound(item, paddedItemCount);
        if (SnapMode == SnapMode.Page)
            GotoPage(target / ItemsPerPage);
        else
            ScrollTo((float)target / Math.Max(1, ItemCount));
    }

    public void GotoPage(int page) => ScrollTo((float)(IsBounded ? Math.Clamp(page, 0, PageCount - 1) : KeepWithinOneRound(page, PageCount)) / PageCount);

    /// <summary>Places all items again. The list only notices by itself when items are added, removed or reordered.</summary>
    public void UpdateList()
    {
        mustPlaceAll = true;
        Refresh();
    }

    /// <summary>Stops, and comes to rest at the nearest item or page.</summary>
    public void Stop()
    {
        desiredPosition = position;
        velocity = desiredVelocity = 0;
        ScrollPosition = position / paddedItemCount;
        Snap();
    }

    public void OnPointerDown()
    {
        if (isDragging)
            return;
        previousPointer = PointerPosition;
        isAutoScrolling = false;
        isDragging = true;
        velocity = desiredVelocity = 0;
    }

    public void OnPointerUp()
    {
        if (!isDragging)
            return;
        isDragging = false;
        desiredVelocity = velocity;
        if (velocity == 0)
            Snap();
        else
            hasSnapped = false;
    }

    protected override void OnCreated()
    {
        previousLength = Length;
        Refresh();
    }

    protected override void OnDeactivated() => OnPointerUp();

    protected override void OnUpdate()
    {
        if (HaveItemsChanged())
            Refresh();
        if (ItemCount == 0)
            return;
        var (page, item) = (Page, Item);
        if (!AutoSize && (mustPlaceAll || Length != previousLength))
        {
            previousLength = Length;
            // By the width of a cell, even in a vertical list, so its cells should be square.
            ItemsPerPage = (int)(Length / Cellsize.X) + 1;
            CollectItems();
        }
        ApplyScrollPosition();
        if (isDragging)
            Drag();
        else if (isAutoScrolling)
            AutoScroll();
        else
            Scroll();
        isPageBreak = ((int)position % ItemsPerPage + ItemsPerPage) % ItemsPerPage == ItemsPerPage - 1;
        PlaceItems();
        ScrollPosition = desiredPosition / paddedItemCount;
        if (Page != page)
            EventPageChanged?.Invoke();
        if (Item != item)
            EventItemChanged?.Invoke();
    }

    Vector2 PointerPosition => CanvasToLocal(Stage!.Pointer.Position);

    /// <summary>
    /// Leaves indices that are up to one round beyond the ends, so that an endless list scrolls on to them instead of back.
    /// </summary>
    static int KeepWithinOneRound(int index, int count)
    {
        index = Math.Min(index, 2 * count);
        while (index < -count)
            index += count;
        return index;
    }

    void ScrollTo(float scrollPosition)
    {
        ScrollPosition = scrollPosition;
        isAutoScrolling = false;
    }

    void Refresh()
    {
        CollectItems();
        if (AutoSize)
        {
            var length = CellLength * (AutoShrink ? Math.Min(ItemCount, ItemsPerPage) : ItemsPerPage);
            Size = IsVertical ? new(Cellsize.X, length) : new(length, Cellsize.Y);
        }
        PlaceItems();
        Snap();
    }

    bool HaveItemsChanged()
    {
        var count = 0;
        for (var i = 0; i < Content.Children.Count; i++)
        {
            var child = Content.Children[i];
            if (child is Behaviour || child.IsDestroyed)
                continue;
            if (count >= items.Count || items[count] != child)
                return true;
            count++;
        }
        return count != items.Count;
    }

    void CollectItems()
    {
        items.Clear();
        items.AddRange(Content.Children.Where(child => child is not Behaviour && child.Exists()));
        foreach (var item in items)
            if (!placedItems.Contains(item))
                item.Active = false;
        ItemCount = items.Count;
        hasTooFewItems = ItemsPerPage >= ItemCount;
        pageCount = (ItemsPerPage + ItemCount - 1) / ItemsPerPage;
        var previousCount = paddedItemCount;
        paddedItemCount = Math.Max(ItemsPerPage, SnapMode == SnapMode.Page ? pageCount * ItemsPerPage : ItemCount);
        // Stays at the same item. The first time, it keeps the position that was set.
        if (previousCount > 0)
            ScrollPosition = ScrollPosition * previousCount / paddedItemCount;
        EventChildcountChanged?.Invoke(this);
    }

    void PlaceItems()
    {
        (previouslyPlacedItems, placedItems) = (placedItems, previouslyPlacedItems);
        if (placedItems.Length != ItemsPerPage + 1)
            placedItems = new Node[ItemsPerPage + 1];
        Array.Clear(placedItems);
        var first = (int)position;
        var fraction = position % 1;
        var pageShift = isPageBreak && position >= 0 ? fraction : 0;
        for (var i = 0; i <= ItemsPerPage; i++)
        {
            if (i == ItemsPerPage && fraction == 0 && !mustPlaceAll)
                continue;
            var slot = first + i;
            var index = IsBounded ? slot : (slot + paddedItemCount) % paddedItemCount;
            if (index < 0 || index >= ItemCount)
                continue;
            var pages = slot / ItemsPerPage - first / ItemsPerPage - pageShift;
            var offset = CellLength * .5f - Length * .5f + (i - fraction) * CellLength + pages * PagePadding;
            var item = placedItems[i] = items[index];
            item.Active = true;
            item.PinnedTo = Anchors.Center;
            item.Position = IsVertical ? new(0, Sign * offset) : new(Sign * offset, 0);
        }
        foreach (var item in previouslyPlacedItems)
            if (item.Exists() && item.Parent == Content && !placedItems.Contains(item))
                item.Active = false;
        mustPlaceAll = false;
    }
}
