/*
 * Shows the unworn artefacts as cards, or a hint when there are none. The view model builds a card
 * for each artefact in the inventory, then follows the inventory's added and removed events. Each
 * event replaces the whole card list, which makes the view set up its list and the hint again. The
 * view model owns the cards: it disposes one when its artefact leaves and the rest when it is
 * disposed itself.
 */
namespace Brindlefog;

/// <summary>A scrollable list of the artefacts that no minion wears.</summary>
public sealed partial class ArmouryView : View<ArmouryView.VM>
{
    readonly CardList<ArmouryArtefactListItemView, ArmouryArtefactListItemView.VM> armouryArtefactList;

    /// <param name="create">Creates a card that is already connected to the screen's drag and drop.</param>
    public ArmouryView(Func<ArmouryArtefactListItemView> create)
    {
        var emptyHint = new Column
        {
            PinnedTo = Anchors.Fill,
            IgnoresPointer = true,
            Children =
            [
                new Image("trainer/moth") { Width = 190 },
                new DynamicFont(FontStyle.SubTitle, LC.ARTEFACTS_COLLECTION_EMPTY) { Horizontal = HorizontalAlignment.Center },
            ],
        };
        Children = [armouryArtefactList = new(create, cardScale: 1) { CardSize = ArmouryArtefactListItemView.DefaultSize, FillsWidth = true }, emptyHint];
        Observe(vm =>
        {
            armouryArtefactList.Setup(vm.ArmouryArtefactViewModels);
            emptyHint.Active = vm.ArmouryArtefactViewModels.Count == 0;
        });
    }

    /// <summary>One instance is shared by the inventories of all minions.</summary>
    public sealed class VM : ViewModel
    {
        readonly Artefacts artefacts;
        readonly Func<Artefact, ArmouryArtefactListItemView.VM> createCard;

        public VM(Artefacts artefacts, Currencies currencies, IViews views)
        {
            this.artefacts = artefacts;
            // No wearer is passed, because these artefacts are in no slot. A sale from such a card
            // therefore takes the artefact out of the inventory.
            createCard = artefact => new(artefact, artefacts, currencies, views);
            ArmouryArtefactViewModels = [.. artefacts.AllArtefacts.Select(createCard)];
            artefacts.OnItemAdded += Append;
            artefacts.OnItemRemoved += Remove;
        }

        public IReadOnlyList<ArmouryArtefactListItemView.VM> ArmouryArtefactViewModels { get; private set => setProperty(ref field, value); }

        protected override void onDispose()
        {
            artefacts.OnItemAdded -= Append;
            artefacts.OnItemRemoved -= Remove;
            foreach (var card in ArmouryArtefactViewModels)
                card.Dispose();
        }

        /// <summary>
        /// Assigns a new list, since changing the old one in place would not raise a property
        /// change. The index can be ignored because the inventory adds only at its end, so both
        /// lists keep the same order.
        /// </summary>
        void Append(Artefact artefact, int index) => ArmouryArtefactViewModels = [.. ArmouryArtefactViewModels, createCard(artefact)];

        void Remove(Artefact artefact)
        {
            // Throws if the artefact has no card. That holds as long as the cards mirror the
            // inventory, so don't filter this list without changing the lookup.
            var removed = ArmouryArtefactViewModels.First(card => card.Artefact == artefact);
            removed.Dispose();
            ArmouryArtefactViewModels = [.. ArmouryArtefactViewModels.Where(card => card != removed)];
        }
    }
}
