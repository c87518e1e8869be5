/*
 * Derives what one slot shows from the slot, the level of its room and the player's currencies.
 * The player's actions change the model or open the selection screen, and the observers then bring
 * the result back into State, Text and AvatarVM. UpdateAvatar replaces the minion's view model and
 * then calls Update, which computes the state from it.
 */
namespace Brindlefog;

public sealed partial class BuildingSlotUI
{
    public enum State
    {
        /// <summary>The level of the room is too low.</summary>
        Locked,
        /// <summary>
        /// The level of the room is high enough, but the slot isn't bought yet.
        /// </summary>
        ForSale,
        /// <summary>
        /// Bought, but no minion works in it.
        /// </summary>
        Free,
        Taken,
    }

    /// <summary>A slot of a room. Once bought it stays unlocked, even if the configuration asks for a higher level by now.</summary>
    public sealed class VM : ViewModel
    {
        readonly Building building;
        readonly BuildingSlot slot;
        readonly ProductionDependencies dependencies;
        readonly Action showDetails;

        public VM(Building building, BuildingSlot slot, ProductionDependencies dependencies, Action showDetails)
        {
            (this.building, this.slot, this.dependencies, this.showDetails) = (building, slot, dependencies, showDetails);
            // Separate from Update, so that an upgrade or a purchase doesn't recreate the minion's
            // view model.
            observe(slot, UpdateAvatar, nameof(BuildingSlot.SlotAvatar));
            observe(slot, Update, nameof(BuildingSlot.IsUnlocked), nameof(BuildingSlot.MaxCards));
            // An upgrade of the room can raise its level to the one that the slot needs, and
            // changes the production from which the bonus is formatted.
            observe(building, Update, nameof(Building.ProductionUpgradeLevel), nameof(Building.StorageUpgradeLevel));
            observe(dependencies.Currencies, UpdateIsTooExpensive);
        }

        public State State { get; private set => setProperty(ref field, value); }

        /// <summary>The minion that works here, or null.</summary>
        public AvatarTrainerSmallListItemView.VM? AvatarVM { get; private set => setProperty(ref field, value); }

        /// <summary>The most shards that a minion may have here.</summary>
        public string MaxCards { get; private set => setProperty(ref field, value); } = "";

        /// <summary>The bonus of the minion, or what the slot needs.</summary>
        public string Text { get; private set => setProperty(ref field, value); } = "";

        public string Price => Stringonicer.MakeFancyCurrencyString(slot.UnlockCost);

        public bool IsTooExpensive { get; private set => setProperty(ref field, value); }

        /// <summary>Opens the screen to choose a minion.</summary>
        public void ShowDetails()
        {
            // Slots that aren't bought ignore the click.
            if (slot.IsUnlocked)
                showDetails();
        }

        public void RemoveMinion() => slot.RemoveSlotAvatar();

        public void Buy()
        {
            if (State == State.ForSale)
                dependencies.Pay(slot.UnlockCost, () => building.BuySlot(slot));
        }

        /// <summary>The minion can have more shards by now.</summary>
        public override void Resume() => Update();

        protected override void onDispose() => AvatarVM?.Dispose();

        void UpdateAvatar()
        {
            // The old view model is disposed after the new one has taken its place, so AvatarVM
            // doesn't refer to a disposed one. Update comes last because it reads AvatarVM.
            var previous = AvatarVM;
            AvatarVM = slot.SlotAvatar is { } worker ? new(worker, worksHere: true) : null;
            previous?.Dispose();
            Update();
        }

        void Update()
        {
            MaxCards = $"{slot.MaxCards}";
            // Whether the slot was bought is checked first, so the level matters just for unbought
            // slots. With an unlock level of 5, a room at level 4 gives Locked and one at level 5
            // gives ForSale.
            State = slot.IsUnlocked ? AvatarVM is null ? State.Free : State.Taken
                : building.Level >= slot.UnlockLevel ? State.ForSale : State.Locked;
            Text = State switch
            {
                State.Taken => BonusText(building, slot, AvatarVM!.Avatar),
                State.Free => Localizer.L(LC.BUILDING_SELECT_MINION),
                State.ForSale => Localizer.L(LC.ADD_SLOT),
                _ => Localizer.LocalizeFormatted(LC.BUILDING_LEVEL_UNLOCK_REQUIREMENT, slot.UnlockLevel),
            };
        }

        void UpdateIsTooExpensive() => IsTooExpensive = !dependencies.Currencies.Has(slot.UnlockCost);

        /// <summary>
        /// Takes the minion as a parameter, because the selection screen also uses it for
        /// candidates that don't work in the slot yet.
        /// </summary>
        public static string BonusText(Building building, BuildingSlot slot, IAvatar avatar)
        {
            var (amount, time) = building.FormatProduction(slot.GetProductionBonusForAvatar(avatar));
            return Localizer.LocalizeFormatted(LC.BUILDING_MINION_BONUS, amount, building.GetResourceIconSpriteString(), time);
        }
    }
}
