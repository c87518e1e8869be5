/*
 * Shows one upgradable value of a room as a row with level, current value, next value and upgrade
 * button. The view is fixed to production or storage when it is built, and its view model comes
 * from the matching factory, ForProduction or ForStorage. The factory supplies the texts and the
 * level property whose change renews them. The button has a view model of its own, which this one
 * creates, hands over in Setup and disposes.
 */
namespace Brindlefog;

/// <summary>The production or the storage of a room: the current value, the next one, and the upgrade button.</summary>
public sealed class BuildingStatListItemView : View<BuildingStatListItemView.VM>
{
    static readonly SKColor rock = new(0xff6a4a3c), cellar = new(0xff4a4f8c);

    readonly UpgradeButton upgradeButton = new() { ButtonSize = new(250, 108) };

    /// <summary>
    /// Icon, colour and label are chosen here once and don't follow the view model, so the caller
    /// must pair the view with a view model of the same IsStorage.
    /// </summary>
    public BuildingStatListItemView(bool isStorage)
    {
        var row = isStorage
            ? new StatRow("chest", cellar, LC.BUILDINGS_STORAGE, button: upgradeButton)
            : new StatRow("away-dungeon", rock, LC.BUILDINGS_PRODUCTION, button: upgradeButton);
        (row.Height, row.PinnedTo) = (152, Anchors.FullWidth);
        Height = 152;
        Children = [row];
        Observe(vm => row.Level = vm.LevelText);
        Observe(vm => row.Value = vm.ValueText);
        Observe(vm => row.NextValue = vm.NextValueText);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        upgradeButton.Setup(viewModel.Upgrade);
    }

    public sealed class VM : ViewModel
    {
        VM(Building building, UpgradeButton.VM upgrade, string levelProperty, Func<(string Level, string Current, string Next)> getTexts)
        {
            Upgrade = upgrade;
            // All three texts are renewed together when the level property changes, so the row
            // never mixes two levels.
            observe(building, () => (LevelText, ValueText, NextValueText) = getTexts(), levelProperty);
        }

        public UpgradeButton.VM Upgrade { get; }

        /// <summary>False for the production.</summary>
        public bool IsStorage { get; private init; }

        public string LevelText { get; private set => setProperty(ref field, value); } = "";

        public string ValueText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Empty at the last level.</summary>
        public string NextValueText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>
        /// The value is the cooldown, not an amount.
        /// </summary>
        public static VM ForProduction(Building building, Currencies currencies) =>
            new(building, UpgradeButton.VM.ForBuildingProduction(building, currencies), nameof(Building.ProductionUpgradeLevel), () => (
                $"{building.ProductionUpgradeLevel}",
                building.GetProductionCooldownStringAtCurrentLevel(),
                building.MaxProductionLevelReached ? "" : building.GetProductionCooldownStringForNextLevel()));

        /// <summary>
        /// At level 4 the next value is StorageAtLevel(5). At the last level it isn't asked for,
        /// and the text stays empty.
        /// </summary>
        public static VM ForStorage(Building building, Currencies currencies) =>
            new(building, UpgradeButton.VM.ForBuildingStorage(building, currencies), nameof(Building.StorageUpgradeLevel), () => (
                $"{building.StorageUpgradeLevel}",
                Stringonicer.MakePreciseNumberString(building.Storage),
                building.MaxStorageLevelReached ? "" : Stringonicer.MakePreciseNumberString(building.StorageAtLevel(building.StorageUpgradeLevel + 1))))
            {
                IsStorage = true,
            };

        protected override void onDispose() => Upgrade.Dispose();
    }
}
