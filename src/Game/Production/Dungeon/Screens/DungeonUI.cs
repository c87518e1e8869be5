namespace Brindlefog;

/// <summary>A section through the ground below the map: rooms on two floors, and a lift between the floors.</summary>
public sealed partial class DungeonUI : View<DungeonUI.VM>
{
    /// <summary>Rendered in advance, while the player is still on the map.</summary>
    public const string Background = "mine/ground";

    const float MinScale = .7f;

    /// <summary>The distance of each column from the middle of the window, and how much lower its rooms are.</summary>
    static readonly (float X, float Lower)[] columns = [(-660, 0), (25, 20), (659, 0)];

    /// <summary>The distance of each floor from the upper edge.</summary>
    static readonly float[] floors = [473, 917];

    readonly ListView<BuildingListItemView, BuildingListItemView.VM> rooms = new(() => new());

    public DungeonUI()
    {
        Children =
        [
            new Backdrop(Background) { ColorAbove = new(0xff191129), ColorBelow = new(0xff1f1638) },
            new Underground(rooms),
            new TopBar(LC.MAP_LABEL_DUNGEON, () => ViewModel.Close()) { IsCoveredByCurrencyBar = true, HasLantern = false, PinnedTo = Anchors.TopEdge },
        ];
        Observe(vm => rooms.Setup(vm.Rooms));
    }

    /// <summary>Places the rooms. In a narrow window they are smaller and closer together, but on the same floors.</summary>
    sealed class Underground : Layout
    {
        /// <summary>The distance of the lift from the middle of the window.</summary>
        const float LiftX = -317;

        readonly Lift lift = new();

        public Underground(ListView<BuildingListItemView, BuildingListItemView.VM> rooms)
        {
            PinnedTo = Anchors.Fill;
            Children = [lift, rooms];
        }

        protected override Vector2 MeasureChildren(float width) => FixedLayout.DesignSize;

        protected override void Arrange(Vector2 space)
        {
            var spread = MathF.Min(1, space.X / FixedLayout.DesignSize.X);
            // The rooms shrink a little more than the distances between them.
            var scale = MathF.Max(MinScale, spread < 1 ? spread - .05f : 1);
            Put(lift, space.X / 2 + LiftX * spread - Lift.DesignSize.X / 2, 0, Lift.DesignSize);
            var index = 0;
            foreach (var child in ArrangedChildren)
            {
                if (child is not BuildingListItemView view)
                    continue;
                var ((x, lower), floor) = (columns[index % columns.Length], floors[Math.Min(index / columns.Length, floors.Length - 1)]);
                index++;
                view.RoomScale = scale;
                var size = view.Measure();
                Put(view, space.X / 2 + x * spread - size.X / 2, floor + lower - BuildingListItemView.GetFloorY(scale), size);
            }
        }
    }
}
