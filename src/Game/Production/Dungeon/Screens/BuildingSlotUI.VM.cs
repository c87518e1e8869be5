namespace Brindlefog;

public sealed partial class BuildingSlotUI
{
    public enum State
    {
        /// <summary>The room has to grow first.</summary>
        Locked,
        ForSale,
        Free,
        Taken,
    }

    /// <summary>A place in a room. What was bought stays open, whatever it would cost today.</summary>
    public sealed class VM : ViewModel
    {
        readonly Building building;
        readonly BuildingSlot slot;
        readonly ProductionSurroundings game;
        readonly Action showDetails;

        public VM(Building building, BuildingSlot slot, ProductionSurroundings game, Action showDetails)
        {
            (this.building, this.slot, this.game, this.showDetails) = (building, slot, game, showDetails);
            follow(slot, UpdateAvatar, nameof(BuildingSlot.SlotAvatar));
            follow(slot, Update, nameof(BuildingSlot.IsUnlocked), nameof(BuildingSlot.MaxCards));
            follow(building, Update, nameof(Building.ProductionUpgradeLevel), nameof(Building.StorageUpgradeLevel));
            follow(game.Currencies, CompareWithPurse);
        }

        public State State { get; private set => setProperty(ref field, value); }

        /// <summary>Who works here.</summary>
        public AvatarTrainerSmallListItemView.VM? AvatarVM { get; private set => setProperty(ref field, value); }

        /// <summary>So many cards fit in.</summary>
        public string MaxCards { get; private set => setProperty(ref field, value); } = "";

        /// <summary>What somebody adds, or what is missing.</summary>
        public string Text { get; private set => setProperty(ref field, value); } = "";

        public string Price => Stringonicer.MakeFancyCurrencyString(slot.UnlockCost);

        public bool IsTooDear { get; private set => setProperty(ref field, value); }

        /// <summary>Somebody else could work here.</summary>
        public void ShowDetails()
        {
            if (slot.IsUnlocked)
                showDetails();
        }

        public void RemoveMinion() => slot.RemoveSlotAvatar();

        public void Buy()
        {
            if (State == State.ForSale)
                game.Pay(slot.UnlockCost, () => building.BuySlot(slot));
        }

        /// <summary>Whoever works here may have grown.</summary>
        public override void Resume() => Update();

        protected override void onDispose() => AvatarVM?.Dispose();

        void UpdateAvatar()
        {
            var before = AvatarVM;
            AvatarVM = slot.SlotAvatar is { } worker ? new(worker, worksHere: true) : null;
            before?.Dispose();
            Update();
        }

        void Update()
        {
            MaxCards = $"{slot.MaxCards}";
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

        void CompareWithPurse() => IsTooDear = !game.Currencies.Has(slot.UnlockCost);

        /// <summary>What somebody adds to the work of a room.</summary>
        public static string BonusText(Building building, BuildingSlot slot, IAvatar avatar)
        {
            var (amount, time) = building.Tell(slot.GetProductionBonusForAvatar(avatar));
            return Localizer.LocalizeFormatted(LC.BUILDING_MINION_BONUS, amount, building.GetResourceIconSpriteString(), time);
        }
    }
}
