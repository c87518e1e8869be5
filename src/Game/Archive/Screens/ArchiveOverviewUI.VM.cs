/*
 * Filters, sorts and counts the shared minion entries for the tab. A change of the sort order or
 * of either filter rebuilds the list at once, while Resume rebuilds both the list and the count.
 * The entries belong to the caller, so only the filter's view model is owned here.
 */
namespace Brindlefog;

public sealed partial class ArchiveOverviewUI
{
    public sealed class VM : ViewModel
    {
        static readonly SortType[] orders = [SortType.EvolutionLevel, SortType.Rarity, SortType.Index];

        readonly IReadOnlyList<ArchiveOverviewItemUI.VM> entries;
        readonly Action? openShop;

        public VM(Archive archive, IReadOnlyList<ArchiveOverviewItemUI.VM> entries, Action? openShop)
        {
            (this.entries, this.openShop) = (entries, openShop);
            MinionFilterVM = own(new MinionFilterUI.VM(archive.FilterData, orders));
            observe(
                MinionFilterVM, UpdateFilteredItems,
                nameof(MinionFilterUI.VM.SortType), nameof(MinionFilterUI.VM.AvatarType), nameof(MinionFilterUI.VM.AvatarFaction));
            UpdateCount();
        }

        public MinionFilterUI.VM MinionFilterVM { get; }

        /// <summary>Minions owned and listed, such as "12/90". Owned minions that the archive doesn't list aren't counted.</summary>
        public string CountText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>The minions that pass the filter, in the chosen order.</summary>
        public IReadOnlyList<ArchiveOverviewItemUI.VM> FilteredItems { get; private set => setProperty(ref field, value); } = [];

        public bool HasShop => openShop is not null;

        public void OpenShop() => openShop?.Invoke();

        public override void Resume()
        {
            // Nothing here observes the entries, so a minion won in the meantime enters the count
            // only at this call.
            UpdateCount();
            UpdateFilteredItems();
        }

        void UpdateCount() => CountText = $"{entries.Count(entry => entry.HasOwned)}/{entries.Count}";

        /// <summary>
        /// Starts from all entries, not from the last result, so that a wider filter brings minions
        /// back. An entry can be its own filter data because it implements IAvatarFilter.
        /// </summary>
        void UpdateFilteredItems() => FilteredItems = [.. MinionFilterVM.FilterAndSort(entries, static entry => entry)];
    }
}
