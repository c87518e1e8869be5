namespace Brindlefog;

public sealed partial class ArchiveCollectionUI
{
    public sealed class VM(Archive archive, IReadOnlyList<ArchiveOverviewItemUI.VM> entries) : ViewModel
    {
        /// <summary>The most complete families come first, those whose reward was claimed last.</summary>
        public IReadOnlyList<ArchiveCollectionItemUI.VM> Items { get; private set => setProperty(ref field, value); } = [];

        /// <summary>Sorts the families only when the tab opens, so that nothing moves away under the pointer.</summary>
        public override void Resume()
        {
            var oldItems = Items;
            Items =
            [
                .. archive.Collections.OrderBy(collection => collection.Claimed).ThenByDescending(collection => collection.OwnedRatio)
                    .Select(collection => new ArchiveCollectionItemUI.VM(collection, entries)),
            ];
            Dispose(oldItems);
        }

        protected override void onDispose() => Dispose(Items);

        static void Dispose(IEnumerable<ArchiveCollectionItemUI.VM> items)
        {
            foreach (var item in items)
                item.Dispose();
        }
    }
}
