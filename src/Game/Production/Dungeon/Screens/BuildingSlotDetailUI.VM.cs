namespace Brindlefog;

public sealed partial class BuildingSlotDetailUI
{
    /// <summary>Who works in a place? Nothing is decided before it is confirmed.</summary>
    [VMView<BuildingSlotDetailUI>]
    public sealed class VM : ViewModel
    {
        static readonly SortType[] orders = [SortType.Shards, SortType.EvolutionLevel, SortType.Rarity, SortType.Index, SortType.Usability];

        readonly Building building;
        readonly BuildingSlot slot;
        readonly DungeonSurroundings game;
        readonly IReadOnlyList<WorkerCard.VM> cards;
        readonly PropertyBinding binding;
        BuildingSlotUpgradeUI.VM? upgrade;

        public VM(Building building, BuildingSlot slot, DungeonSurroundings game)
        {
            (this.building, this.slot, this.game) = (building, slot, game);
            MinionFilterVM = new(building.FilterData, orders);
            var worker = slot.SlotAvatar?.Id;
            cards = [.. game.Features.Avatars.AllAvatars.Select(avatar => new WorkerCard.VM(new DungeonAvatar(avatar, slot.MaxCards), avatar.Id == worker))];
            SelectedAvatar = cards.FirstOrDefault(card => card.IsSelected);
            binding = new PropertyBinding()
                .Register(nameof(BuildingSlot.MaxCards), UpdateRoom)
                .Register(nameof(MinionFilterUI.VM.SortType), UpdateList)
                .Register(nameof(MinionFilterUI.VM.AvatarType), UpdateList)
                .Register(nameof(MinionFilterUI.VM.AvatarFaction), UpdateList)
                .Bind(slot)
                .Bind(MinionFilterVM);
            UpdateRoom();
        }

        public Building.Yield Makes => building.Makes;

        public MinionFilterUI.VM MinionFilterVM { get; }

        /// <summary>Who was chosen.</summary>
        public WorkerCard.VM? SelectedAvatar
        {
            get;
            private set
            {
                if (!setProperty(ref field, value))
                    return;
                UpdateList();
                UpdateChoice();
            }
        }

        /// <summary>All others, filtered and sorted.</summary>
        public IReadOnlyList<WorkerCard.VM> FilteredItems { get; private set => setProperty(ref field, value); } = [];

        /// <summary>What the chosen one would add.</summary>
        public string ProductionText { get; private set => setProperty(ref field, value); } = "";

        public string MaxCardsUpgradeText { get; private set => setProperty(ref field, value); } = "";

        public bool ShowUpgradeButton { get; private set => setProperty(ref field, value); }

        /// <summary>Somebody was chosen, or somebody is to leave.</summary>
        public bool CanConfirm { get; private set => setProperty(ref field, value); }

        public void SelectAvatar(WorkerCard.VM card) => SelectedAvatar = card;

        public void RemoveAvatar() => SelectedAvatar = null;

        public void ConfirmNewAvatar()
        {
            if (SelectedAvatar is { } chosen)
                slot.UpdateSlotAvatar(chosen.Avatar);
            else
                slot.RemoveSlotAvatar();
            Close();
        }

        public void Upgrade()
        {
            upgrade?.Dispose();
            game.Views.NavigateTo(upgrade = new(slot, game));
        }

        public void ShowDetails(WorkerCard.VM card)
        {
            var details = game.DetailsOf(card.Avatar.Avatar);
            details.ShowStats();
            game.Views.NavigateTo(details);
            Sounds.Play("ClickOpen");
        }

        /// <summary>Back from a minion, much may have changed.</summary>
        public override void Resume()
        {
            game.Sound.SetDungeonAmbienceActive(true);
            UpdateList();
        }

        public override void Pause() => game.Sound.SetDungeonAmbienceActive(false);

        public override void Close() => game.Views.NavigateBack();

        protected override void onDispose()
        {
            binding.Free(slot).Free(MinionFilterVM);
            foreach (var card in cards)
                card.Dispose();
            MinionFilterVM.Dispose();
            upgrade?.Dispose();
        }

        void UpdateRoom()
        {
            foreach (var card in cards)
                card.Avatar.MaxSlotCards = slot.MaxCards;
            MaxCardsUpgradeText = Localizer.LocalizeFormatted(LC.BUILDING_SLOT_UPGRADE_CARD_INFO, slot.MaxCards);
            ShowUpgradeButton = slot.IsSlotUpgradeable;
            UpdateList();
            UpdateChoice();
        }

        void UpdateList() => FilteredItems = [.. MinionFilterVM.Choose(cards.Where(card => card != SelectedAvatar), card => card.Avatar)];

        void UpdateChoice()
        {
            ProductionText = SelectedAvatar is { } chosen ? BuildingSlotUI.VM.BonusText(building, slot, chosen.Avatar) : "";
            CanConfirm = SelectedAvatar is not null || slot.HasMinion;
        }
    }
}
