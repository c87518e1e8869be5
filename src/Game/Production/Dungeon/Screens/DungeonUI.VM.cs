namespace Brindlefog;

public sealed partial class DungeonUI
{
    [VMView<DungeonUI>]
    public sealed class VM : ViewModel
    {
        readonly ProductionDependencies game;

        public VM(ProductionDependencies game)
        {
            this.game = game;
            Rooms = [.. game.Features.Dungeon.Buildings.Select(building => own(new BuildingListItemView.VM(building, game)))];
        }

        /// <summary>Row by row, from the upper left.</summary>
        public IReadOnlyList<BuildingListItemView.VM> Rooms { get; }

        public override void Resume()
        {
            game.Sound.SetDungeonAmbienceActive(true);
            foreach (var room in Rooms)
                room.Resume();
        }

        public override void Pause()
        {
            game.Sound.SetDungeonAmbienceActive(false);
            foreach (var room in Rooms)
                room.Pause();
        }

        /// <summary>Marks all rooms as seen.</summary>
        public override void Close()
        {
            foreach (var building in game.Features.Dungeon.Buildings)
                building.MarkAsViewed();
            game.Views.NavigateBack(this);
        }
    }
}
