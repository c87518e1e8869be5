namespace Brindlefog;

/// <summary>The hall of the replicator: a boiler, and a chamber for each slot.</summary>
public sealed partial class ReplicatorUI : View<ReplicatorUI.VM>
{
    /// <summary>Rendered in advance, while the player is still on the map.</summary>
    public const string Background = "replicator/hall";

    readonly Machine machine = new();
    readonly Onlooker onlooker = new();
    readonly ListView<ReplicatorSlotUI, ReplicatorSlotUI.VM> slotListView = new(() => new());

    public ReplicatorUI()
    {
        machine.Chambers.Content = new Row(0)
        {
            Padding = new(Machine.PipeOverhang, 0, 0, 0), Justify = Alignment.Start, Align = Alignment.Start,
            Children = [slotListView, onlooker],
        };
        Children =
        [
            new Backdrop(Background) { ColorAbove = new(0xff191129), ColorBelow = new(0xff3f3470) },
            machine,
            new TopBar(LC.REPLICATOR_TITLE, () => ViewModel.Close()) { IsCoveredByCurrencyBar = true, PinnedTo = Anchors.TopEdge },
        ];
        Observe(vm =>
        {
            slotListView.Setup(vm.SlotVMs);
            // The onlooker stands after the last chamber.
            onlooker.SiblingIndex = slotListView.Parent!.Children.Count - 1;
            onlooker.Active = vm.MissingSlots > 0;
        });
        Observe(vm => onlooker.Look = vm.Onlooker);
    }

    /// <summary>The onlooker gets the width that the chambers leave, but never more than in a window of the default size.</summary>
    protected override void Arrange(Vector2 space)
    {
        const float Margin = 10;
        onlooker.Fit(MathF.Min(space.X, FixedLayout.DesignSize.X) - Boiler.DesignSize.X - slotListView.Count * Chamber.DesignSize.X - Margin);
        base.Arrange(space);
    }

    protected override void OnUpdate()
    {
        var running = 0;
        for (var i = 0; i < slotListView.Count; i++)
            running += slotListView.Entries[i].ViewModel.State == ReplicatorSlotUI.State.Running ? 1 : 0;
        machine.Boiler.RunningChambers = running;
    }

    /// <summary>Places the chambers beside the boiler. They scroll if they don't fit.</summary>
    sealed class Machine : Layout
    {
        /// <summary>How far the pipe of a chamber reaches beyond its left edge. The scroll area must not clip it.</summary>
        public const float PipeOverhang = 14;

        /// <summary>From the left edge of the boiler, which the chamber covers a little.</summary>
        const float FirstChamberX = 396;

        const float ChambersHeight = 930;

        public Machine()
        {
            PinnedTo = Anchors.Fill;
            Children = [Boiler, Chambers];
        }

        public Boiler Boiler { get; } = new();

        public ScrollArea Chambers { get; } = new(ScrollDirection.Horizontal);

        protected override Vector2 MeasureChildren(float width) => default;

        protected override void Arrange(Vector2 space)
        {
            var left = MathF.Max(0, (space.X - FixedLayout.DesignSize.X) / 2) + 6;
            Put(Boiler, left, space.Y - Boiler.DesignSize.Y - 20, Boiler.DesignSize);
            var chambersLeft = left + FirstChamberX - PipeOverhang;
            Put(Chambers, chambersLeft, space.Y - ChambersHeight, new(space.X - chambersLeft, ChambersHeight));
        }
    }

    /// <summary>Stands in place of the missing chambers and explains the machine.</summary>
    sealed class Onlooker : Node
    {
        const float MinWidth = 280;

        readonly SpeechBubble bubble = new(LC.REPLICATOR_DESCRIPTION) { PinnedTo = Anchors.Bottom, Pivot = new(.5f, 0), Position = new(0, 350), TailPosition = .4f };
        readonly Node minionFrame = new() { PinnedTo = Anchors.Bottom, Size = new(400, 320), Position = new(0, 40), IgnoresPointer = true };

        public Onlooker()
        {
            Height = Chamber.DesignSize.Y;
            // In a narrow window a long word needs the whole width.
            bubble.Padding = bubble.Padding with { Left = 22, Right = 22 };
            Children = [minionFrame, bubble];
        }

        public void Fit(float availableWidth)
        {
            Width = MathF.Max(MinWidth, availableWidth);
            bubble.Width = MathF.Min(Width - 20, 460);
            minionFrame.Width = MathF.Min(Width - 20, 400);
        }

        public FigureLook? Look
        {
            set
            {
                if (value is null)
                {
                    minionFrame.DestroyChildren();
                    return;
                }
                var minion = new FigureNode(value) { PinnedTo = Anchors.Fill };
                minion.Figure.Mirrored = true;
                minionFrame.Children = [minion];
            }
        }
    }
}
