namespace Brindlefog;

public sealed partial class ArtefactWithCardView
{
    /// <summary>Creates its view models on first use, because long lists show only a few entries.</summary>
    /// <param name="avatar">The wearer, or null.</param>
    public sealed class VM(
        Artefact artefact, IAvatar? avatar, Artefacts artefacts, Currencies currencies, Func<IAvatar, AvatarDetailedView.VM> detailsOf, IViews views)
        : ViewModel
    {
        AvatarSmallCardView.VM? card;
        ArtefactUpgradeView.VM? upgrade;

        public Artefact Artefact => artefact;

        public IAvatar? Avatar => avatar;

        public AvatarSmallCardView.VM? AvatarSmallCardViewModel => card ??= avatar is null ? null : new(avatar);

        public ArtefactUpgradeView.VM ArtefactUpgradeViewModel => upgrade ??= new(artefact, artefacts, currencies, views, avatar);

        /// <summary>Opens the wearer's detail screen at its artefacts.</summary>
        public void ShowDetails()
        {
            if (avatar is null)
                return;
            var details = detailsOf(avatar);
            details.ShowArtefacts();
            views.NavigateTo(details);
        }

        protected override void onDispose()
        {
            card?.Dispose();
            upgrade?.Dispose();
        }
    }
}
