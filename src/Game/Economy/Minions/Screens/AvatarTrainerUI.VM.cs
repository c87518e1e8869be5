namespace Brindlefog;

public sealed partial class AvatarTrainerUI
{
    [VMView<AvatarTrainerUI>]
    public sealed class VM : ViewModel
    {
        readonly Currencies currency;
        readonly IViews views;

        /// <param name="avatars">The player's minions.</param>
        /// <param name="artefacts">What they could wear.</param>
        /// <param name="currency">Pays for upgrades.</param>
        /// <param name="detailsOf">The screen of each minion, kept by whoever made it.</param>
        /// <param name="views">The way there and back.</param>
        /// <param name="explainLock">Says what opens the squad that isn't open yet.</param>
        /// <param name="getSquad">The only squad that is put together here; without it any of those that can go to raids.</param>
        public VM(
            Avatars avatars, Artefacts artefacts, Currencies currency, Func<IAvatar, AvatarDetailedView.VM> detailsOf, IViews views, Action? explainLock = null,
            Func<int>? getSquad = null)
        {
            (this.currency, this.views, IsForRaids) = (currency, views, getSquad is null);
            follow(currency, its => HasShop = its.HasShop);
            SquadSelectionViewModel = own(new RaidSquadSelectionUI.VM(avatars, explainLock));
            SquadSetupViewModel = own(new SquadSetupUI.VM(avatars, currency, detailsOf, getSquad ?? (() => avatars.RaidSquadIndex)));
            SquadArtefactViewModel = own(new ArtefactOverview.VM(avatars, artefacts, currency, detailsOf, views));
        }

        /// <summary>Or else there is nothing but the one squad, and who could join it.</summary>
        public bool IsForRaids { get; }

        public RaidSquadSelectionUI.VM SquadSelectionViewModel { get; }

        public SquadSetupUI.VM SquadSetupViewModel { get; }

        public ArtefactOverview.VM SquadArtefactViewModel { get; }

        /// <summary>Or else the list of all artefacts.</summary>
        public bool IsMinionViewVisible { get; private set => setProperty(ref field, value); } = true;

        /// <summary>Whether there are more artefacts to buy.</summary>
        public bool HasShop { get; private set => setProperty(ref field, value); }

        public void VisitShop() => currency.VisitArtefactShop();

        public void ShowMinions() => IsMinionViewVisible = true;

        public void ShowArtefacts()
        {
            if (!IsMinionViewVisible)
                return;
            SquadArtefactViewModel.Resume();
            IsMinionViewVisible = false;
        }

        /// <summary>Back from a minion, much may have changed.</summary>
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
