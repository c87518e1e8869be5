/*
 * Provides the rooms of the dungeon overview, one view model for each building in the order of the
 * feature's list. Resume and Pause switch the ambience and pass on to each room. Close marks the
 * buildings as viewed and then leaves the screen.
 */
namespace Brindlefog;

public sealed partial class DungeonUI
{
    [VMView<DungeonUI>]
    public sealed class VM : ViewModel
    {
        readonly ProductionDependencies dependencies;

        public VM(ProductionDependencies dependencies)
        {
            this.dependencies = dependencies;
            // The layout places rooms by their index, so the order of the buildings decides where
            // each one appears.
            Rooms = [.. dependencies.Features.Dungeon.Buildings.Select(building => own(new BuildingListItemView.VM(building, dependencies)))];
        }

        /// <summary>Row by row, from the upper left.</summary>
        public IReadOnlyList<BuildingListItemView.VM> Rooms { get; }

        public override void Resume()
        {
            dependencies.Sound.SetDungeonAmbienceActive(true);
            foreach (var room in Rooms)
                room.Resume();
        }

        public override void Pause()
        {
            dependencies.Sound.SetDungeonAmbienceActive(false);
            foreach (var room in Rooms)
                room.Pause();
        }

        /// <summary>Marks all rooms as seen.</summary>
        public override void Close()
        {
            // Runs only on Close; Pause leaves the marks alone.
            foreach (var building in dependencies.Features.Dungeon.Buildings)
                building.MarkAsViewed();
            dependencies.Views.NavigateBack(this);
        }
    }
}
