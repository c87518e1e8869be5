/*
 * Turns one artefact slot and its minion into the texts, lock state, alert and card that the
 * slot's view shows. The slot's own changes and the minion's shard count and viewed mark each have
 * an observer that updates just what depends on them. The card's view model is made and replaced
 * here as artefacts come and go, so it is also disposed here.
 */
namespace Brindlefog;

public sealed partial class AvatarArtefactSlotView
{
    public sealed class VM : ViewModel
    {
        readonly IAvatar avatar;
        readonly Func<Artefact, ArmouryArtefactListItemView.VM> createCard;

        public VM(IAvatar avatar, Artefacts artefacts, Currencies currencies, ArtefactSlot slot, IViews views)
        {
            (this.avatar, Slot) = (avatar, slot);
            createCard = artefact => new(artefact, artefacts, currencies, views, avatar);
            UnlockButtonViewModel = own(UpgradeButton.VM.ForArtefactSlotUnlock(slot, currencies));
            observe(slot, its => LockType = its.LockType);
            observe(slot, its => UpdateArtefact(its.Artefact));
            observe(slot, its => UpdateAlert(its.CanUnlock));
            observe(avatar, UpdateRequirement, nameof(IAvatar.Shards));
            // MarkAsViewed is a method, but the minion raises a property change under its name.
            // That clears the alert once the player has looked.
            observe(avatar, () => UpdateAlert(slot.CanUnlock), nameof(IAvatar.MarkAsViewed));
        }

        public ArtefactSlot Slot { get; }

        /// <summary>
        /// SlotNumber counts from zero, the player from one: slot 0 is shown as 1.
        /// </summary>
        public string SlotText => Localizer.LocalizeFormatted(LC.ARTEFACTS_INVENTORY_SLOT_TITLE, Slot.SlotNumber + 1);

        public ArtefactSlot.Type LockType { get; private set => setProperty(ref field, value); }

        /// <summary>Says how many shards are missing until the slot can be bought.</summary>
        public string RequiredShardsToUnlockText { get; private set => setProperty(ref field, value); } = "";

        public UpgradeButton.VM UnlockButtonViewModel { get; }

        public ArmouryArtefactListItemView.VM? ArtefactViewModel { get; private set => setProperty(ref field, value); }

        /// <summary>True if the slot can be bought and the player hasn't looked at it yet.</summary>
        public bool IsAlertVisible { get; private set => setProperty(ref field, value); }

        protected override void onDispose() => ArtefactViewModel?.Dispose();

        void UpdateArtefact(Artefact? artefact)
        {
            // Keeps the card's view model if the artefact is the same, or if there was none and
            // still is none. The inventory recognises worn cards by this instance.
            if (ArtefactViewModel?.Artefact == artefact)
                return;
            ArtefactViewModel?.Dispose();
            ArtefactViewModel = artefact is null ? null : createCard(artefact);
        }

        void UpdateRequirement()
        {
            RequiredShardsToUnlockText = Localizer.LocalizeFormatted(
                LC.ARTEFACTS_INVENTORY_SLOT_UNLOCK, avatar.RequiredShardsForArtefactSlot(Slot.SlotNumber));
            // Whether a slot is new depends on the shards too, so the alert is checked again with
            // them.
            UpdateAlert(Slot.CanUnlock);
        }

        void UpdateAlert(bool canUnlock) => IsAlertVisible = canUnlock && avatar.IsNewArtefactSlot(Slot.SlotNumber);
    }
}
