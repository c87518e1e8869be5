namespace Brindlefog.Framework;

/// <summary>One element that never leaves the sight: a second row of it lies at the edge behind which its own has gone.</summary>
public sealed partial class DynamicScrollList<TRow, T>
{
    Slot? sticky;
    int stickyIndex = -1;
    bool isStickyBound;

    /// <summary>The second row, while it is to be seen.</summary>
    public TRow? StickyEntry => sticky is { IsVisible: true } ? sticky.Row : null;

    /// <summary>Keeps this element in sight: the player's own place in a ranking. -1 for none.</summary>
    public void UpdateStickyIndex(int stickyIndex)
    {
        if (this.stickyIndex == stickyIndex)
            return;
        this.stickyIndex = stickyIndex;
        BindSticky().Forget();
    }

    async Task BindSticky()
    {
        isStickyBound = false;
        ShowSticky();
        var (index, asked) = (stickyIndex, edition);
        // While the list is refreshed nobody knows what is where; the end of the refresh comes back here.
        if (isRefreshing || index < 0 || index >= count)
            return;
        var element = await source!.Get(index);
        if (IsDestroyed || index != stickyIndex || asked != edition || element is null)
            return;
        if (sticky is null)
            Add(sticky = new PinnedSlot(create()));
        sticky.Row.Setup(element);
        isStickyBound = true;
        ShowSticky();
    }

    void ShowSticky()
    {
        if (sticky is null)
            return;
        var position = isStickyBound ? GetEntryPosition(stickyIndex) : EntryPosition.UNKNOWN;
        var isAbove = position is EntryPosition.ABOVE or EntryPosition.TOPEDGE_EDGE_OR_ABOVE;
        sticky.IsVisible = isAbove || position is EntryPosition.BELOW or EntryPosition.BOTTOM_EDGE_OR_BELOW;
        sticky.PinnedTo = isAbove ? Anchors.WholeTop : Anchors.WholeBottom;
        sticky.Pivot = new(.5f, isAbove ? 1 : 0);

        // Rows don't draw to the last line of their place: there the one behind would look out.
        foreach (var slot in slots)
        {
            var top = TopOf(slot.Index) - Offset.Y;
            slot.Alpha = sticky.IsVisible && (isAbove ? top <= 0 : top >= Size.Y - rowHeight) ? 0 : 1;
        }
    }

    /// <summary>Scrolling brings out whatever lies below it.</summary>
    sealed class PinnedSlot(TRow row) : Slot(row), IPassingCover;
}
