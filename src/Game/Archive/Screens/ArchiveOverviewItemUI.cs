namespace Brindlefog;

/// <summary>A minion in the list of all minions.</summary>
public sealed partial class ArchiveOverviewItemUI : View<ArchiveOverviewItemUI.VM>
{
    public ArchiveOverviewItemUI()
    {
        var nook = new Nook(isSmall: false) { PinnedTo = Anchors.Fill, SizeDelta = default };
        Children = [nook];
        Follow(vm => nook.Show(vm, vm.HasOwned));
    }
}
