using Engine.Scene;

namespace Brindlefog.Framework.Lists;

/// <summary>One element that never leaves the sight: a second row of it lies at the edge behind which its own has gone.</summary>
public sealed partial class DynamicScrollList<TRow, T>
{
    Slot? pinned;
    bool isPinnedBound;

    /// <summary>The element to keep in sight: the player's own place in a ranking. -1 for none.</summary>
    public int StickyIndex
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            BindPinned().Forget();
        }
    } = -1;

    /// <summary>The row at the edge, while it is to be seen.</summary>
    public TRow? PinnedEntry => pinned is { IsVisible: true } ? pinned.Row : null;

    async Task BindPinned()
    {
        isPinnedBound = false;
        ShowPinned();
        var (index, asked) = (StickyIndex, edition);
        // While the list is refreshed nobody knows what is where; the end of the refresh comes back here.
        if (isRefreshing || index < 0 || index >= count)
            return;
        var element = await source!.Get(index);
        if (IsDestroyed || index != StickyIndex || asked != edition || element is null)
            return;
        if (pinned is null)
            Add(pinned = new Slot(create()));
        pinned.Row.Setup(element);
        isPinnedBound = true;
        ShowPinned();
    }

    void ShowPinned()
    {
        if (pinned is null)
            return;
        var position = isPinnedBound ? GetEntryPosition(StickyIndex) : EntryPosition.Unknown;
        pinned.IsVisible = position is EntryPosition.AtTopOrAbove or EntryPosition.AtBottomOrBelow;
        var isAbove = position == EntryPosition.AtTopOrAbove;
        pinned.Anchors = isAbove ? Anchors.WholeTop : Anchors.WholeBottom;
        pinned.Pivot = new(.5f, isAbove ? 1 : 0);
    }
}
