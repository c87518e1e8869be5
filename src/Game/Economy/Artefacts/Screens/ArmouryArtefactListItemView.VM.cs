namespace Brindlefog;

public sealed partial class ArmouryArtefactListItemView
{
    public sealed class VM : ViewModel
    {
        readonly Artefacts artefacts;
        readonly Currencies currency;
        readonly IViews views;
        readonly IAvatar? avatar;
        ArtefactUpgradeView.VM? upgradeViewModel;

        /// <param name="artefact">What it shows.</param>
        /// <param name="artefacts">The others, from which it goes when it is sold.</param>
        /// <param name="currency">Pays for upgrades.</param>
        /// <param name="views">Where it is looked at.</param>
        /// <param name="avatar">Who wears it, if anybody.</param>
        public VM(Artefact artefact, Artefacts artefacts, Currencies currency, IViews views, IAvatar? avatar = null)
        {
            (Artefact, this.artefacts, this.currency, this.views, this.avatar) = (artefact, artefacts, currency, views, avatar);
            StatViewModels = ArtefactStatView.VM.AllOf(artefact, showsNext: false);
            follow(artefact, its => Name = ArtefactTitle.Of(artefact, its.Level));
        }

        public Artefact Artefact { get; }

        /// <summary>With its level, in the colour of its rarity.</summary>
        public string Name { get; private set => setProperty(ref field, value); } = "";

        public IReadOnlyList<ArtefactStatView.VM> StatViewModels { get; }

        /// <summary>Opens the forge, where it is upgraded and sold.</summary>
        public void ShowInfo()
        {
            upgradeViewModel?.Dispose();
            upgradeViewModel = new(Artefact, artefacts, currency, views, avatar, sold: () => upgradeViewModel?.Close());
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
