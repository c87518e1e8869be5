/*
 * Joins a minion's slots with the shared armoury and turns drops into calls on Artefacts. The
 * views ask CanDropInSlot or IsWorn first and then call the matching drop method. Nothing is
 * updated here after a move: the slot view models observe their slots and change their cards
 * themselves.
 */
namespace Brindlefog;

public sealed partial class AvatarInventoryView
{
    public sealed class VM : ViewModel
    {
        readonly Artefacts artefacts;

        /// <param name="armoury">The list of unworn artefacts, shared by all minions.</param>
        public VM(IAvatar avatar, Artefacts artefacts, Currencies currencies, ArmouryView.VM armoury, IViews views)
        {
            (Avatar, this.artefacts, ArmouryViewModel) = (avatar, artefacts, armoury);
            AvatarArtefactViewModels = [.. avatar.ArtefactSlots.Select(slot => own(new AvatarArtefactSlotView.VM(avatar, artefacts, currencies, slot, views)))];
            observe(avatar, its => EvolutionLevel = its.EvolutionLevel);
        }

        public IAvatar Avatar { get; }

        public int EvolutionLevel { get; private set => setProperty(ref field, value); }

        /// <summary>
        /// Passed in and not registered through own, unlike the slot view models, because other
        /// minions use it too.
        /// </summary>
        public ArmouryView.VM ArmouryViewModel { get; }

        public IReadOnlyList<AvatarArtefactSlotView.VM> AvatarArtefactViewModels { get; }

        /// <summary>True if the slot is unlocked and holds another artefact or none.</summary>
        public static bool CanDropInSlot(ArmouryArtefactListItemView.VM dragged, AvatarArtefactSlotView.VM target) =>
            target is { LockType: ArtefactSlot.Type.Unlocked } && target.ArtefactViewModel != dragged;

        public bool IsWorn(ArmouryArtefactListItemView.VM artefact) => FindSlot(artefact) is not null;

        /// <summary>Swaps with the artefact in the slot, if there is one.</summary>
        public void DropInSlot(ArmouryArtefactListItemView.VM dragged, AvatarArtefactSlotView.VM target)
        {
            // A card found in one of this minion's slots is moved between slots. Any other card is
            // treated as coming from the armoury.
            if (FindSlot(dragged) is { } source)
                artefacts.TransferSlots(source.Slot, target.Slot);
            else
                artefacts.AddToSlot(dragged.Artefact, target.Slot);
        }

        public void DropInArmoury(ArmouryArtefactListItemView.VM dragged) => artefacts.RemoveFromSlot(FindSlot(dragged)?.Slot);

        /// <summary>
        /// Compares card view models, not artefacts, so it finds only a card that a slot is holding
        /// at the moment.
        /// </summary>
        AvatarArtefactSlotView.VM? FindSlot(ArmouryArtefactListItemView.VM artefact) =>
            AvatarArtefactViewModels.FirstOrDefault(slot => slot.ArtefactViewModel == artefact);
    }
}
