namespace Brindlefog;

public sealed partial class ArchiveCollectionItemUI
{
    public enum RewardState { Promised, Claimable, Claimed }

    /// <summary>A family.</summary>
    public sealed class VM : ViewModel
    {
        readonly ArchiveCollection collection;

        /// <param name="collection">The family.</param>
        /// <param name="entries">Everybody in the archive, in its order.</param>
        public VM(ArchiveCollection collection, IEnumerable<ArchiveOverviewItemUI.VM> entries)
        {
            this.collection = collection;
            RewardVM = own(new CurrencyBonusUI.VM(collection.Reward));
            var members = collection.Configs.ToHashSet();
            Items = [.. entries.Where(entry => members.Contains(entry.Avatar))];
            follow(collection, its => State = its.Claimed ? RewardState.Claimed : its.Claimable ? RewardState.Claimable : RewardState.Promised);
        }

        /// <summary>The key of its name.</summary>
        public string Name => collection.Name;

        public IReadOnlyList<ArchiveOverviewItemUI.VM> Items { get; }

        public CurrencyBonusUI.VM RewardVM { get; }

        public RewardState State { get; private set => setProperty(ref field, value); }

        public void Claim() => collection.Claim();
    }
}
