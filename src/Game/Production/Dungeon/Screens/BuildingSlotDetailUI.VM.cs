/*
 * Holds the player's choice for one slot and writes it to the slot on confirmation. The picker
 * offers the candidates and reports its selection to UpdateChoice, which derives the bonus text
 * and whether confirming makes sense. Upgrading the slot is a separate path: it opens another
 * screen, and the new shard limit comes back through the observer on the slot.
 */
namespace Brindlefog;

public sealed partial class BuildingSlotDetailUI
{
    /// <summary>The choice of the minion that works in a slot. Nothing changes until the player confirms it.</summary>
    [VMView<BuildingSlotDetailUI>]
    public sealed class VM : ViewModel
    {
        readonly Building building;
        readonly BuildingSlot slot;
        readonly ProductionDependencies dependencies;
        /// <summary>
        /// Null until the player first opens the upgrade screen.
        /// </summary>
        SlotUpgradeUI.VM? upgrade;

        public VM(Building building, BuildingSlot slot, ProductionDependencies dependencies)
        {
            (this.building, this.slot, this.dependencies) = (building, slot, dependencies);
            // The picker comes before the observers because both handlers depend on it. The lambda
            // reads MaxCards when it runs, so a candidate created after an upgrade gets the new
            // limit.
            Picker = own(new WorkerPicker.VM(dependencies, building.FilterData, minion => new DungeonAvatar(minion, slot.MaxCards), slot.SlotAvatar));
            observe(slot, its => UpdateMaxCards(its.MaxCards));
            observe(Picker, its => UpdateChoice(its.SelectedAvatar));
        }

        public Building.ProductType Product => building.Product;

        public WorkerPicker.VM Picker { get; }

        public AvatarTrainerSmallListItemView.VM? SelectedAvatar { get; private set => setProperty(ref field, value); }

        /// <summary>The bonus of the chosen minion.</summary>
        public string ProductionText { get; private set => setProperty(ref field, value); } = "";

        public string MaxCardsUpgradeText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Whether there are upgrades left. Otherwise the button is disabled, but still visible.</summary>
        public bool ShowUpgradeButton { get; private set => setProperty(ref field, value); }

        /// <summary>A minion is chosen, or the present one can be removed.</summary>
        public bool CanConfirm { get; private set => setProperty(ref field, value); }

        public void ConfirmNewAvatar()
        {
            // No selection means that the present minion leaves the slot.
            if (SelectedAvatar is { } selected)
                slot.UpdateSlotAvatar(selected.Avatar);
            else
                slot.RemoveSlotAvatar();
            Close();
        }

        public void Upgrade()
        {
            // Each visit gets a new view model, so the one from the last visit is released here,
            // and the final one in onDispose.
            upgrade?.Dispose();
            dependencies.Views.NavigateTo(upgrade = new(slot, SlotUpgradeTexts.Dungeon, dependencies));
        }

        public override void Resume()
        {
            dependencies.Sound.SetDungeonAmbienceActive(true);
            Picker.Update();
        }

        /// <summary>
        /// Counterpart of Resume: the ambience stops when this screen is no longer shown.
        /// </summary>
        public override void Pause() => dependencies.Sound.SetDungeonAmbienceActive(false);

        public override void Close() => dependencies.Views.NavigateBack(this);

        protected override void onDispose()
        {
            upgrade?.Dispose();
        }

        void UpdateMaxCards(int maxCards)
        {
            Picker.SetMaxShards(maxCards);
            MaxCardsUpgradeText = Localizer.LocalizeFormatted(LC.BUILDING_SLOT_UPGRADE_CARD_INFO, maxCards);
            ShowUpgradeButton = slot.IsSlotUpgradeable;
        }

        void UpdateChoice(AvatarTrainerSmallListItemView.VM? selected)
        {
            SelectedAvatar = selected;
            ProductionText = selected is null ? "" : BuildingSlotUI.VM.BonusText(building, slot, selected.Avatar);
            // With nothing chosen and an empty slot there is nothing to confirm. With nothing
            // chosen and a minion in the slot, confirming removes it.
            CanConfirm = selected is not null || slot.HasMinion;
        }
    }
}
