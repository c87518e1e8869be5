namespace Brindlefog.Framework;

/// <summary>Keeps one element in sight: when its row has left the list at an edge, a second row of it is shown there.</summary>
public sealed partial class DynamicScrollList<TRow, T>
{
    Slot? sticky;
    int stickyIndex = -1;

    /// <summary>Whether the second row already shows the element.</summary>
    bool isStickyBound;

    /// <summary>The second row, or null while it isn't visible.</summary>
    public TRow? StickyEntry => sticky is { IsVisible: true } ? sticky.Row : null;

    /// <summary>Keeps this element in sight, for example the player's own rank; -1 for none.</summary>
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
        UpdateSticky();
        var (index, requestGeneration) = (stickyIndex, generation);
        // The elements may change places during a refresh. At its end this is called again.
        if (isRefreshing || index < 0 || index >= count)
            return;
        var element = await source!.Get(index);
        if (IsDestroyed || index != stickyIndex || requestGeneration != generation || element is null)
            return;
        if (sticky is null)
            Add(sticky = new PinnedSlot(create()));
        sticky.Row.Setup(element);
        isStickyBound = true;
        UpdateSticky();
    }

    void UpdateSticky()
    {
        if (sticky is null)
            return;
        var position = isStickyBound ? GetEntryPosition(stickyIndex) : EntryPosition.UNKNOWN;
        var isAbove = position is EntryPosition.ABOVE or EntryPosition.TOPEDGE_EDGE_OR_ABOVE;
        sticky.IsVisible = isAbove || position is EntryPosition.BELOW or EntryPosition.BOTTOM_EDGE_OR_BELOW;
        sticky.PinnedTo = isAbove ? Anchors.TopEdge : Anchors.BottomEdge;
        sticky.Pivot = new(.5f, isAbove ? 1 : 0);

        // Hide the rows behind it, because a row doesn't cover its whole slot.
        foreach (var slot in slots)
        {
            var top = GetTop(slot.Index) - Offset.Y;
            slot.Alpha = sticky.IsVisible && (isAbove ? top <= 0 : top >= Size.Y - rowHeight) ? 0 : 1;
        }
    }

    /// <summary>A temporary overlay, because scrolling uncovers what is behind it.</summary>
    sealed class PinnedSlot(TRow row) : Slot(row), ITemporaryOverlay;
}
