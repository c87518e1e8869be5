namespace Brindlefog;

public sealed partial class DungeonUI
{
    /// <summary>All rooms below the map.</summary>
    [VMView<DungeonUI>]
    public sealed class VM : ViewModel
    {
        readonly ProductionSurroundings game;

        public VM(ProductionSurroundings game)
        {
            this.game = game;
            Rooms = [.. game.Features.Dungeon.Buildings.Select(building => own(new BuildingListItemView.VM(building, game)))];
        }

        /// <summary>In the order of their places, from the upper left.</summary>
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

        /// <summary>Whoever leaves has seen what is new.</summary>
        public override void Close()
        {
            foreach (var building in game.Features.Dungeon.Buildings)
                building.MarkAsViewed();
            game.Views.NavigateBack(this);
        }
    }
}
