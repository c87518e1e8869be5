/*
 * Gathers what the upgrade popup needs for one artefact: title, level, stat rows, and the buttons
 * that upgrade and sell it. Observers on the artefact refresh title and level, and each stat row
 * observes the artefact by itself. The button view models are registered through own, whereas the
 * stat rows are disposed by hand in onDispose.
 */
namespace Brindlefog;

public sealed partial class ArtefactUpgradeView
{
    [VMView<ArtefactUpgradeView>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        readonly IViews views;

        /// <param name="avatar">The wearer, or null.</param>
        public VM(Artefact artefact, Artefacts artefacts, Currencies currencies, IViews views, IAvatar? avatar = null, Action? sold = null)
        {
            (Artefact, this.views) = (artefact, views);
            UpgradeButtonViewModel = own(UpgradeButton.VM.ForArtefactLevelUpgrade(artefact, currencies));
            SellButtonViewModel = own(UpgradeButton.VM.ForArtefactSale(views, artefacts, avatar, artefact, currencies, sold));
            // The choice of rows is made once, here: CreateAll keeps the stats that are above zero
            // at the present level. Later upgrades change the values in the rows, not their
            // number.
            ArtefactStatViewModels = ArtefactStatView.VM.CreateAll(artefact, showsNext: true);
            observe(artefact, its => ArtefactName = ArtefactTitle.Format(artefact, its.Level));
            observe(artefact, its => Level = its.Level);
        }

        public Artefact Artefact { get; }

        /// <summary>Includes the level and a colour tag for the rarity.</summary>
        public string ArtefactName { get; private set => setProperty(ref field, value); } = "";

        public int Level { get; private set => setProperty(ref field, value); }

        public IReadOnlyList<ArtefactStatView.VM> ArtefactStatViewModels { get; }

        public UpgradeButton.VM UpgradeButtonViewModel { get; }

        public UpgradeButton.VM SellButtonViewModel { get; }

        public override void Close() => views.NavigateBack(this);

        protected override void onDispose()
        {
            foreach (var stat in ArtefactStatViewModels)
                stat.Dispose();
        }
    }
}
