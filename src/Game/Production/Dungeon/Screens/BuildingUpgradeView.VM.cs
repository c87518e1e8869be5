/*
 * Gathers what the detail screen of a room shows, and keeps it up to date. The constructor creates
 * view models for collecting, for each slot and for the upgrades the room allows, then listens to
 * the building and its slots. Changes there end in UpdateTexts, and upgrades also advance the
 * animation counter. Choosing a slot opens a further screen, whose view model is kept here so that
 * it can be disposed. Resume and Pause switch the ambience and pass on to the collecting part.
 */
namespace Brindlefog;

public sealed partial class BuildingUpgradeView
{
    /// <summary>The details of a room: its upgrades and its slots.</summary>
    [VMView<BuildingUpgradeView>]
    public sealed class VM : ViewModel
    {
        readonly Building building;
        readonly ProductionDependencies dependencies;
        readonly PropertyBinding binding;

        public VM(Building building, ProductionDependencies dependencies)
        {
            (this.building, this.dependencies) = (building, dependencies);
            BuildingCollectViewModel = own(new BuildingCollectView.VM(building, dependencies));
            SlotVMs = [.. building.Slots.Select(slot => own(new BuildingSlotUI.VM(building, slot, dependencies, () => ShowSlot(slot))))];
            // Holds none, one or two entries. The view finds them by IsStorage and not by
            // position, because the production can be missing.
            List<BuildingStatListItemView.VM> upgrades = [];
            if (building.IsProductionUpgradable)
                upgrades.Add(BuildingStatListItemView.VM.ForProduction(building, dependencies.Currencies));
            if (building.IsStorageUpgradable)
                upgrades.Add(BuildingStatListItemView.VM.ForStorage(building, dependencies.Currencies));
            UpgradeViewModels = upgrades;
            // One binding serves the building and its slots. Upgrades have a handler of their own
            // because they also trigger the animation, while a change of slots or minions only
            // renews the texts.
            binding = new PropertyBinding()
                .Register(nameof(Building.ProductionUpgradeLevel), OnUpgraded)
                .Register(nameof(Building.StorageUpgradeLevel), OnUpgraded)
                .Register(nameof(Building.Slots), UpdateTexts)
                .Register(nameof(BuildingSlot.SlotAvatar), UpdateTexts)
                .Bind(building);
            // SlotAvatar belongs to the slot, not to the building, so each slot must be bound too,
            // or a new minion wouldn't change the workers in the picture.
            foreach (var slot in building.Slots)
                binding.Bind(slot);
            observe(dependencies.Currencies, its => TrophyAmount = its.Trophies);
            UpdateTexts();
        }

        public Building.ProductType Product => building.Product;

        /// <summary>Name and level.</summary>
        public string NameText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>How much the room produces, and in which time.</summary>
        public string IntervalText { get; private set => setProperty(ref field, value); } = "";

        public long TrophyAmount { get; private set => setProperty(ref field, value); }

        /// <summary>Increases with each upgrade, so that the view plays its animation.</summary>
        public int UpgradeAnimation { get; private set => setProperty(ref field, value); }

        public IReadOnlyList<FigureLook> Workers { get; private set => setProperty(ref field, value); } = [];

        public IReadOnlyList<BuildingStatListItemView.VM> UpgradeViewModels { get; }

        public IReadOnlyList<BuildingSlotUI.VM> SlotVMs { get; }

        public BuildingCollectView.VM BuildingCollectViewModel { get; }

        /// <summary>The screen to choose a minion that was opened last, or null.</summary>
        public BuildingSlotDetailUI.VM? DetailsUiVM { get; private set; }

        public override void Resume()
        {
            dependencies.Sound.SetDungeonAmbienceActive(true);
            BuildingCollectViewModel.Resume();
            foreach (var slot in SlotVMs)
                slot.Resume();
            // The minions can have evolved.
            UpdateTexts();
        }

        public override void Pause()
        {
            dependencies.Sound.SetDungeonAmbienceActive(false);
            BuildingCollectViewModel.Pause();
        }

        public override void Close() => dependencies.Views.NavigateBack(this);

        protected override void onDispose()
        {
            // Releases the same objects that the constructor bound: the building and its slots.
            binding.Free(building);
            foreach (var slot in building.Slots)
                binding.Free(slot);
            // Unlike the view models for slots and collecting, these were not passed to own, so
            // they are disposed by hand. The same goes for the last details screen.
            foreach (var upgrade in UpgradeViewModels)
                upgrade.Dispose();
            DetailsUiVM?.Dispose();
        }

        void ShowSlot(BuildingSlot slot)
        {
            // Only one details view model is kept. The previous one is disposed before its
            // reference is overwritten, since onDispose could no longer reach it afterwards.
            DetailsUiVM?.Dispose();
            DetailsUiVM = new(building, slot, dependencies);
            dependencies.Views.NavigateTo(DetailsUiVM);
        }

        void OnUpgraded()
        {
            UpdateTexts();
            // Only the change counts, not the number: the view compares it with the last one it
            // has seen.
            UpgradeAnimation++;
        }

        void UpdateTexts()
        {
            NameText = BuildingListItemView.VM.NameOf(building);
            var (amount, time) = building.FormatProduction(building.ProductionAmount);
            IntervalText = Localizer.LocalizeFormatted(LC.BUILDING_DESCRIPTION_EXTENDED, amount, building.GetResourceIconSpriteString(), time);
            // Name, production and workers are all read afresh from the building, so this can be
            // called at any time and in any order with other updates.
            Workers = BuildingListItemView.VM.WorkersOf(building);
        }
    }
}
