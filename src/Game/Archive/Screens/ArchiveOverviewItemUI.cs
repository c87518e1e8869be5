namespace Brindlefog;

/// <summary>A minion in the list of all minions.</summary>
public sealed partial class ArchiveOverviewItemUI : View<ArchiveOverviewItemUI.VM>
{
    public ArchiveOverviewItemUI()
    {
        var nook = new MinionCompartment(isSmall: false) { PinnedTo = Anchors.Fill, SizeDelta = default };
        Children = [nook];
        Observe(vm => nook.Show(vm, vm.HasOwned));
    }
}
