namespace Brindlefog;

public sealed partial class ArtefactWithCardView
{
    /// <summary>Of long lists only what is seen is made.</summary>
    /// <param name="artefact">What lies there.</param>
    /// <param name="avatar">Who wears it, if anybody.</param>
    /// <param name="artefacts">From where it goes when it is sold.</param>
    /// <param name="currency">Pays, and is paid.</param>
    /// <param name="detailsOf">The screen of each minion.</param>
    /// <param name="views">Where that is shown.</param>
    public sealed class VM(
        Artefact artefact, IAvatar? avatar, Artefacts artefacts, Currencies currency, Func<IAvatar, AvatarDetailedView.VM> detailsOf, IViews views)
        : ViewModel
    {
        AvatarSmallCardView.VM? card;
        ArtefactUpgradeView.VM? upgrade;

        public Artefact Artefact => artefact;

        public IAvatar? Avatar => avatar;

        public AvatarSmallCardView.VM? AvatarSmallCardViewModel => card ??= avatar is null ? null : new(avatar);

        public ArtefactUpgradeView.VM ArtefactUpgradeViewModel => upgrade ??= new(artefact, artefacts, currency, views, avatar);

        /// <summary>To what the wearer has on.</summary>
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
