namespace Brindlefog;

/// <summary>A minion in the row of its family.</summary>
public sealed class ArchiveCollectionEntryItemUI : View<ArchiveOverviewItemUI.VM>
{
    public ArchiveCollectionEntryItemUI()
    {
        var nook = new MinionCompartment(isSmall: true) { PinnedTo = Anchors.Fill, SizeDelta = default };
        Children = [nook];
        Observe(vm => nook.Show(vm, vm.HasOwned));
    }
}
