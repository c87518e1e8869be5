namespace Brindlefog;

/// <summary>A minion in the list of all minions.</summary>
public sealed partial class ArchiveOverviewItemUI : View<ArchiveOverviewItemUI.VM>
{
    public ArchiveOverviewItemUI()
    {
        var compartment = new MinionCompartment(isSmall: false) { PinnedTo = Anchors.Fill, SizeDelta = default };
        Children = [compartment];
        Observe(vm => compartment.Show(vm, vm.HasOwned));
    }
}
