namespace Brindlefog;

/// <summary>The hall of the replicator: a boiler with one bad idea, and as many chambers as the player could pay.</summary>
public sealed partial class ReplicatorUI : View<ReplicatorUI.VM>
{
    /// <summary>The drawing behind everything; the map has it painted ahead.</summary>
    public const string Place = "replicator/hall";

    readonly Machine machine = new();
    readonly Onlooker onlooker = new();
    readonly ListView<ReplicatorSlotUI, ReplicatorSlotUI.VM> slotListView = new(() => new());

    public ReplicatorUI()
    {
        machine.Chambers.Content = new Row(0) { Padding = new(Machine.Joint, 0, 0, 0), Justify = Alignment.Start, Align = Alignment.Start, Children = [slotListView, onlooker] };
        Children =
        [
            new Backdrop(Place) { Above = new(0xff191129), Below = new(0xff3f3470) },
            machine,
            new TopBar(LC.REPLICATOR_TITLE, () => ViewModel.Close()) { IsBelowPurse = true, PinnedTo = Anchors.WholeTop },
        ];
        Follow(vm =>
        {
            slotListView.Setup(vm.SlotVMs);
            // Behind the chambers.
            onlooker.SiblingIndex = slotListView.Parent!.Children.Count - 1;
            onlooker.Active = vm.MissingSlots > 0;
        });
        Follow(vm => onlooker.Look = vm.Onlooker);
    }

    /// <summary>The onlooker has what the chambers leave of a usual window.</summary>
    protected override void Arrange(Vector2 room)
    {
        var left = MathF.Min(room.X, Sheet.Whole.X) - Boiler.Whole.X - slotListView.Count * Chamber.Whole.X;
        onlooker.Fit(left - 10);
        base.Arrange(room);
    }

    protected override void OnUpdate()
    {
        var load = 0;
        for (var i = 0; i < slotListView.Count; i++)
            load += slotListView.Entries[i].ViewModel.Face == ReplicatorSlotUI.Face.Running ? 1 : 0;
        machine.Boiler.Load = load;
    }

    /// <summary>The boiler stays, the chambers scroll where there is no room for all. In a wide window the machine stands in the middle.</summary>
    sealed class Machine : Layout
    {
        /// <summary>So far the pipes reach into each other.</summary>
        public const float Joint = 14;

        const float BoilerWidth = 396 - Joint;

        public Machine()
        {
            PinnedTo = Anchors.Fill;
            Children = [Boiler, Chambers];
        }

        public Boiler Boiler { get; } = new();

        public ScrollArea Chambers { get; } = new(ScrollDirection.Horizontal);

        protected override Vector2 MeasureChildren(float width) => default;

        protected override void Arrange(Vector2 room)
        {
            var left = MathF.Max(0, (room.X - Sheet.Whole.X) / 2) + 6;
            Put(Boiler, left, room.Y - 950, Boiler.Whole);
            Put(Chambers, left + BoilerWidth, room.Y - 930, new(room.X - left - BoilerWidth, 930));
        }
    }

    /// <summary>Stands where there is no chamber yet, and says what it has heard about the machine.</summary>
    sealed class Onlooker : Node
    {
        const float Narrowest = 280;

        readonly SpeechBubble bubble = new(LC.REPLICATOR_DESCRIPTION) { PinnedTo = Anchors.Bottom, Pivot = new(.5f, 0), Position = new(0, 350), TailAt = .4f };
        readonly Node place = new() { PinnedTo = Anchors.Bottom, Size = new(400, 320), Position = new(0, 40), LetsPointerThrough = true };

        public Onlooker()
        {
            Height = Chamber.Whole.Y;
            // In a narrow window a word needs all of it.
            bubble.Padding = bubble.Padding with { Left = 22, Right = 22 };
            Children = [place, bubble];
        }

        public void Fit(float room)
        {
            Width = MathF.Max(Narrowest, room);
            bubble.Width = MathF.Min(Width - 20, 460);
            place.Width = MathF.Min(Width - 20, 400);
        }

        public FigureLook? Look
        {
            set
            {
                if (value is null)
                {
                    place.DestroyChildren();
                    return;
                }
                var minion = new FigureNode(value) { PinnedTo = Anchors.Fill };
                minion.Figure.Mirrored = true;
                place.Children = [minion];
            }
        }
    }
}
