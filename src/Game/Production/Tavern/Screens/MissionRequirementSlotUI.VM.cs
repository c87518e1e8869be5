/*
 * Connects a mission's slot to its chair: requests pass through to the slot, and the slot's minion
 * comes back as the card view model that findCard returns.
 */
namespace Brindlefog;

public sealed partial class MissionRequirementSlotUI
{
    public sealed class VM : ViewModel
    {
        readonly MissionRequirementSlot slot;

        /// <param name="findCard">Returns the card of a minion in the roster.</param>
        public VM(MissionRequirementSlot slot, Func<IAvatar, AvatarTrainerSmallListItemView.VM> findCard)
        {
            this.slot = slot;
            // Follows the slot itself, so AvatarVM is also right when the slot is emptied from
            // elsewhere, such as by a cancelled mission.
            observe(slot, its => AvatarVM = its.Avatar is { } minion ? findCard(minion) : null);
        }

        public MissionRequirement Requirement => slot.Requirement;

        public AvatarTrainerSmallListItemView.VM? AvatarVM { get; private set => setProperty(ref field, value); }

        public bool IsEmpty => slot.IsEmpty;

        public bool Accepts(AvatarTrainerSmallListItemView.VM card) => slot.Accepts(card.Avatar);

        /// <summary>
        /// Ignores the slot's result: if the requirement isn't met, the slot keeps the minion it
        /// had.
        /// </summary>
        public void AddAvatar(AvatarTrainerSmallListItemView.VM card) => slot.AddAvatar(card.Avatar);

        public void RemoveAvatar() => slot.RemoveAvatar();
    }
}
