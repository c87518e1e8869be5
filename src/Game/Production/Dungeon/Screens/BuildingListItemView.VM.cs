/*
 * Turns the state of one room into what its entry in the dungeon shows: name, lock, alert and
 * working minions. Observers on the room and its slots recompute these values, while the storage
 * has a view model of its own that Resume and Pause switch on and off. ShowDetails leads from the
 * entry to the upgrade screen.
 */
namespace Brindlefog;

public sealed partial class BuildingListItemView
{
    public sealed class VM : ViewModel
    {
        const string HighlightColor = "#FFE56A";

        readonly Building building;
        readonly IViews views;
        readonly BuildingUpgradeView.VM details;

        public VM(Building building, ProductionDependencies dependencies)
        {
            (this.building, views) = (building, dependencies.Views);
            CollectViewModel = own(new BuildingCollectView.VM(building, dependencies));
            // Made once and reused each time the player opens the room.
            details = own(new BuildingUpgradeView.VM(building, dependencies));
            observe(building, () => NameText = NameOf(building), nameof(Building.ProductionUpgradeLevel), nameof(Building.StorageUpgradeLevel));
            // MarkAsViewed is a method whose name serves as the key of a notification, as Dungeon
            // does with ForcedUnlock.
            observe(building, UpdateLock, nameof(Building.Unlocks), nameof(Building.MarkAsViewed));
            foreach (var slot in building.Slots)
                observe(slot, () => Workers = WorkersOf(building), nameof(BuildingSlot.SlotAvatar));
        }

        public Building.ProductType Product => building.Product;

        /// <summary>Name and level.</summary>
        public string NameText { get; private set => setProperty(ref field, value); } = "";

        public bool IsUnlocked { get; private set => setProperty(ref field, value); }

        public string WinsNeededText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>The room is unlocked, and the player hasn't looked at it yet.</summary>
        public bool IsAlertVisible { get; private set => setProperty(ref field, value); }

        public IReadOnlyList<FigureLook> Workers { get; private set => setProperty(ref field, value); } = [];

        public BuildingCollectView.VM CollectViewModel { get; }

        /// <summary>Does nothing while the room is locked.</summary>
        public void ShowDetails()
        {
            if (!building.IsUnlocked)
                return;
            // Clears the alert through UpdateLock, which reads IsNew again.
            building.MarkAsViewed();
            views.NavigateTo(details);
        }

        public override void Resume()
        {
            // The storage ignores changes while it isn't shown, so it has to be told here to catch
            // up.
            CollectViewModel.Resume();
            // The minions can have evolved.
            Workers = WorkersOf(building);
        }

        public override void Pause() => CollectViewModel.Pause();

        /// <summary>Name and level of a room, as all screens show them.</summary>
        public static string NameOf(Building building) => building.IsUnlocked
            ? $"<color={HighlightColor}>{Localizer.L(building.Name)}<color=#FFF> {Localizer.LocalizeFormatted(LC.LEVEL_SHORT, building.Level)}"
            : Localizer.L(building.Name);

        /// <summary>
        /// OfType drops the null of a free slot, so the list holds just the minions, in slot order:
        /// with the second of three slots free it has two entries.
        /// </summary>
        public static IReadOnlyList<FigureLook> WorkersOf(Building building) =>
            [.. building.Slots.Select(slot => slot.SlotAvatar).OfType<DungeonAvatar>().Select(worker => Figures.Find(worker.Name, worker.EvolutionLevel))];

        /// <summary>
        /// Also runs when a win is counted, to lower the number of wins still needed. The name is
        /// rebuilt here too, because NameOf adds colour and level once the room is unlocked.
        /// </summary>
        void UpdateLock()
        {
            IsUnlocked = building.IsUnlocked;
            IsAlertVisible = building.IsNew;
            NameText = NameOf(building);
            WinsNeededText = Localizer.LocalizeFormatted(LC.BUILDINGS_UNLOCK_DESCRIPTION, HighlightColor, building.RemainingUnlocks);
        }
    }
}
