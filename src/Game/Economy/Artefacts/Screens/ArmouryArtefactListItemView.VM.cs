/*
 * Backs one artefact card with its title and stats, and opens the details popup for it. An
 * observer on the artefact rebuilds the title, so a new level shows at once. The card owns its
 * stat view models and the popup view model opened last, and disposes them with itself.
 */
namespace Brindlefog;

public sealed partial class ArmouryArtefactListItemView
{
    public sealed class VM : ViewModel
    {
        readonly Artefacts artefacts;
        readonly Currencies currencies;
        readonly IViews views;
        readonly IAvatar? avatar;
        ArtefactUpgradeView.VM? upgradeViewModel;

        /// <param name="avatar">The wearer, or null.</param>
        public VM(Artefact artefact, Artefacts artefacts, Currencies currencies, IViews views, IAvatar? avatar = null)
        {
            (Artefact, this.artefacts, this.currencies, this.views, this.avatar) = (artefact, artefacts, currencies, views, avatar);
            StatViewModels = ArtefactStatView.VM.CreateAll(artefact, showsNext: false);
            observe(artefact, its => Name = ArtefactTitle.Format(artefact, its.Level));
        }

        public Artefact Artefact { get; }

        /// <summary>Includes the level and a colour tag for the rarity.</summary>
        public string Name { get; private set => setProperty(ref field, value); } = "";

        public IReadOnlyList<ArtefactStatView.VM> StatViewModels { get; }

        /// <summary>Opens the popup where the artefact can be upgraded and sold.</summary>
        public void ShowInfo()
        {
            // The last popup's view model is kept after closing and disposed only here or with the
            // card, so one card holds at most one.
            upgradeViewModel?.Dispose();
            // The lambda reads the field when the sale happens, so it closes the popup that is
            // current then.
            upgradeViewModel = new(Artefact, artefacts, currencies, views, avatar, sold: () => upgradeViewModel?.Close());
            views.NavigateTo(upgradeViewModel);
        }

        protected override void onDispose()
        {
            upgradeViewModel?.Dispose();
            foreach (var stat in StatViewModels)
                stat.Dispose();
        }
    }
}
