namespace Brindlefog;

public sealed partial class AvatarInventoryView
{
    public sealed class VM : ViewModel
    {
        readonly Artefacts artefacts;

        /// <param name="avatar">Who gets dressed.</param>
        /// <param name="artefacts">What there is to wear.</param>
        /// <param name="currency">Pays for slots and upgrades.</param>
        /// <param name="armoury">The list of it, the same for every minion.</param>
        /// <param name="views">Where artefacts are looked at.</param>
        public VM(IAvatar avatar, Artefacts artefacts, Currencies currency, ArmouryView.VM armoury, IViews views)
        {
            (Avatar, this.artefacts, ArmouryViewModel) = (avatar, artefacts, armoury);
            AvatarArtefactViewModels = [.. avatar.ArtefactSlots.Select(slot => own(new AvatarArtefactSlotView.VM(avatar, artefacts, currency, slot, views)))];
            follow(avatar, its => EvolutionLevel = its.EvolutionLevel);
        }

        public IAvatar Avatar { get; }

        public int EvolutionLevel { get; private set => setProperty(ref field, value); }

        public ArmouryView.VM ArmouryViewModel { get; }

        /// <summary>In the order of the slots.</summary>
        public IReadOnlyList<AvatarArtefactSlotView.VM> AvatarArtefactViewModels { get; }

        /// <summary>Whether something may be put into a slot: not onto itself.</summary>
        public static bool Fits(ArmouryArtefactListItemView.VM dragged, AvatarArtefactSlotView.VM target) =>
            target is { LockType: ArtefactSlot.Type.Unlocked } && target.ArtefactViewModel != dragged;

        public bool IsWorn(ArmouryArtefactListItemView.VM artefact) => SlotOf(artefact) is not null;

        /// <summary>What was worn there comes into the list, or changes places with it.</summary>
        public void DropInSlot(ArmouryArtefactListItemView.VM dragged, AvatarArtefactSlotView.VM target)
        {
            if (SlotOf(dragged) is { } source)
                artefacts.TransferSlots(source.Slot, target.Slot);
            else
                artefacts.AddToSlot(dragged.Artefact, target.Slot);
        }

        public void DropInArmoury(ArmouryArtefactListItemView.VM dragged) => artefacts.RemoveFromSlot(SlotOf(dragged)?.Slot);

        AvatarArtefactSlotView.VM? SlotOf(ArmouryArtefactListItemView.VM artefact) =>
            AvatarArtefactViewModels.FirstOrDefault(slot => slot.ArtefactViewModel == artefact);
    }
}
