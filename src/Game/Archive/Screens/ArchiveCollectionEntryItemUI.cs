namespace Brindlefog;

/// <summary>A minion in the row of its family.</summary>
public sealed class ArchiveCollectionEntryItemUI : View<ArchiveOverviewItemUI.VM>
{
    public ArchiveCollectionEntryItemUI()
    {
        var nook = new Nook(isSmall: true) { PinnedTo = Anchors.Fill, SizeDelta = default };
        Children = [nook];
        Follow(vm => nook.Show(vm, vm.HasOwned));
    }
}
