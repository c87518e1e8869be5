/*
 * Reduces a family's Claimable and Claimed flags to the one state that its row shows, and picks
 * its members from the entries that the whole archive shares. Claim only passes the call on; the
 * new state comes back through the observer.
 */
namespace Brindlefog;

public sealed partial class ArchiveCollectionItemUI
{
    public enum RewardState { Promised, Claimable, Claimed }

    public sealed class VM : ViewModel
    {
        readonly ArchiveCollection collection;

        /// <param name="entries">Every minion of the archive, in its order.</param>
        public VM(ArchiveCollection collection, IEnumerable<ArchiveOverviewItemUI.VM> entries)
        {
            this.collection = collection;
            RewardVM = own(new CurrencyBonusUI.VM(collection.Reward));
            var members = collection.Configs.ToHashSet();
            Items = [.. entries.Where(entry => members.Contains(entry.Avatar))];
            // Claimed is tested first because Claimable stays true after the claim, so the other
            // order would never reach Claimed.
            observe(collection, its => State = its.Claimed ? RewardState.Claimed : its.Claimable ? RewardState.Claimable : RewardState.Promised);
        }

        /// <summary>Localization key.</summary>
        public string Name => collection.Name;

        public IReadOnlyList<ArchiveOverviewItemUI.VM> Items { get; }

        public CurrencyBonusUI.VM RewardVM { get; }

        public RewardState State { get; private set => setProperty(ref field, value); }

        public void Claim() => collection.Claim();
    }
}
