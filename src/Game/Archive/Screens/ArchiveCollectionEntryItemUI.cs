namespace Brindlefog;

/// <summary>A minion in the row of its family.</summary>
public sealed class ArchiveCollectionEntryItemUI : View<ArchiveOverviewItemUI.VM>
{
    public ArchiveCollectionEntryItemUI()
    {
        var compartment = new MinionCompartment(isSmall: true);
        compartment.Fill();
        Children = [compartment];
        Observe(vm => compartment.Show(vm, vm.HasOwned));
    }
}
