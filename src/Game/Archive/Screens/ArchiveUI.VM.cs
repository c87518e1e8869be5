namespace Brindlefog;

public sealed partial class ArchiveUI
{
    /// <summary>Lives as long as the map, so that the open tab and the filter stay as the player left them.</summary>
    [VMView<ArchiveUI>]
    public sealed class VM : ViewModel
    {
        readonly IViews views;
        readonly ArchiveAvatarUI.VM page;
        readonly ArchiveOverviewItemUI.VM[] entries;
        bool isCovered;

        /// <param name="avatarGenerator">Finds the minions that others summon.</param>
        /// <param name="openShop">Opens the shop for more minions. Null while there is no shop.</param>
        public VM(Archive archive, AvatarGenerator avatarGenerator, IViews views, Action? openShop = null)
        {
            this.views = views;
            page = own(new ArchiveAvatarUI.VM(archive, avatarGenerator, views));
            entries = [.. archive.Configs.Select(avatar => new ArchiveOverviewItemUI.VM(avatar, archive, ShowPage))];
            OverviewVM = own(new ArchiveOverviewUI.VM(archive, entries, openShop));
            CollectionVM = own(new ArchiveCollectionUI.VM(archive, entries));
            foreach (var collection in archive.Collections)
                observe(collection, () => ShowCollectionTabAlert = archive.HasClaimableAchievement(), nameof(collection.Claimable), nameof(collection.Claimed));
        }

        public ArchiveOverviewUI.VM OverviewVM { get; }

        public ArchiveCollectionUI.VM CollectionVM { get; }

        /// <summary>Whether the families are shown instead of all minions.</summary>
        public bool IsCollectionVisible { get; private set => setProperty(ref field, value); }

        /// <summary>Whether the reward of a family can be claimed.</summary>
        public bool ShowCollectionTabAlert { get; private set => setProperty(ref field, value); }

        public void ShowOverview() => Open(isCollection: false);

        public void ShowCollection() => Open(isCollection: true);

        /// <summary>
        /// Updates the open tab, because minions may have been won since the last visit. The families stay where they were if the player
        /// comes back from a minion's page.
        /// </summary>
        public override void Resume()
        {
            if (!IsCollectionVisible)
                OverviewVM.Resume();
            else if (!isCovered)
                CollectionVM.Resume();
            isCovered = false;
        }

        public override void Pause() => isCovered = views.IsOnStack(this);

        public override void Close() => views.NavigateBack(this);

        protected override void onDispose()
        {
            foreach (var entry in entries)
                entry.Dispose();
        }

        void Open(bool isCollection)
        {
            if (IsCollectionVisible == isCollection)
                return;
            IsCollectionVisible = isCollection;
            Resume();
        }

        void ShowPage(AvatarConfig avatar) => views.NavigateTo(page.ForAvatar(avatar));
    }
}
