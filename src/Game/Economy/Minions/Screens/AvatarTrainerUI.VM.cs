namespace Brindlefog;

public sealed partial class AvatarTrainerUI
{
    [VMView<AvatarTrainerUI>]
    public sealed class VM : ViewModel
    {
        readonly Currencies currencies;
        readonly IViews views;

        /// <param name="detailsOf">Returns a minion's detail screen, which isn't disposed here.</param>
        /// <param name="explainLock">Shows how to unlock the squad that is still locked.</param>
        /// <param name="getSquadIndex">Returns the index of the only squad that can be edited. Null if the player can choose
        /// any.</param>
        public VM(
            Avatars avatars, Artefacts artefacts, Currencies currencies, Func<IAvatar, AvatarDetailedView.VM> detailsOf, IViews views,
            Action? explainLock = null, Func<int>? getSquadIndex = null)
        {
            (this.currencies, this.views, IsForRaids) = (currencies, views, getSquadIndex is null);
            observe(currencies, its => HasShop = its.HasShop);
            SquadSelectionViewModel = own(new RaidSquadSelectionUI.VM(avatars, explainLock));
            SquadSetupViewModel = own(new SquadSetupUI.VM(avatars, currencies, detailsOf, getSquadIndex ?? (() => avatars.RaidSquadIndex)));
            SquadArtefactViewModel = own(new ArtefactOverview.VM(avatars, artefacts, currencies, detailsOf, views));
        }

        /// <summary>False if only one given squad can be edited. Then there are no banners and no artefacts tab.</summary>
        public bool IsForRaids { get; }

        public RaidSquadSelectionUI.VM SquadSelectionViewModel { get; }

        public SquadSetupUI.VM SquadSetupViewModel { get; }

        public ArtefactOverview.VM SquadArtefactViewModel { get; }

        /// <summary>False while the artefacts tab is open.</summary>
        public bool IsMinionViewVisible { get; private set => setProperty(ref field, value); } = true;

        public bool HasShop { get; private set => setProperty(ref field, value); }

        public void VisitShop() => currencies.VisitArtefactShop();

        public void ShowMinions() => IsMinionViewVisible = true;

        public void ShowArtefacts()
        {
            if (!IsMinionViewVisible)
                return;
            SquadArtefactViewModel.Resume();
            IsMinionViewVisible = false;
        }

        /// <summary>Updates everything, because much can have changed on a minion's detail screen.</summary>
        public override void Resume()
        {
            SquadSelectionViewModel.Resume();
            SquadSetupViewModel.Resume();
            if (!IsMinionViewVisible)
                SquadArtefactViewModel.Resume();
        }

        public override void Pause() => SquadSetupViewModel.Pause();

        public override void Close() => views.NavigateBack(this);
    }
}
