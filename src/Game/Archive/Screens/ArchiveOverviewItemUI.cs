namespace Brindlefog;

/// <summary>A minion in the list of all minions.</summary>
public sealed partial class ArchiveOverviewItemUI : View<ArchiveOverviewItemUI.VM>
{
    public ArchiveOverviewItemUI()
    {
        var compartment = new MinionCompartment(isSmall: false);
        compartment.Fill();
        Children = [compartment];
        Observe(vm => compartment.Show(vm, vm.HasOwned));
    }
}
