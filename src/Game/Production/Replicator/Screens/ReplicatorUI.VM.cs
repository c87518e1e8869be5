namespace Brindlefog;

public sealed partial class ReplicatorUI
{
    /// <summary>The machine with all its chambers.</summary>
    [VMView<ReplicatorUI>]
    public sealed class VM : ViewModel
    {
        readonly ProductionSurroundings game;

        public VM(ProductionSurroundings game)
        {
            this.game = game;
            follow(Replicator, its => ShowSlots(its.Slots));
        }

        /// <summary>Those that were bought, and the next one for sale.</summary>
        public IReadOnlyList<ReplicatorSlotUI.VM> SlotVMs { get; private set => setProperty(ref field, value); } = [];

        /// <summary>How many more chambers there could be.</summary>
        public int MissingSlots => Replicator.Config.SlotUnlocks.Count - SlotVMs.Count;

        /// <summary>Where somebody is chosen for a chamber, as long as that is open.</summary>
        public ReplicatorSlotDetailUI.VM? DetailsUiVM { get; private set; }

        /// <summary>Somebody with time who looks on.</summary>
        public FigureLook? Onlooker { get; private set => setProperty(ref field, value); }

        Replicator Replicator => game.Features.Replicator;

        /// <summary>What was planned and not begun is forgotten.</summary>
        public override void Resume()
        {
            foreach (var slot in Replicator.Slots)
                slot.ResetOnAvailable();
            Onlooker = game.Features.Avatars.AllAvatars.FirstOrDefault(minion => minion is { IsRecruitable: true, IsAvailable: true }) is { } idler
                ? Figures.Find(idler.Name, idler.EvolutionLevel) : null;
        }

        public void OpenSlot(int slot) => SlotVMs[slot].ShowDetails();

        public override void Close() => game.Views.NavigateBack(this);

        protected override void onDispose()
        {
            DetailsUiVM?.Dispose();
            foreach (var slot in SlotVMs)
                slot.Dispose();
        }

        void ShowSlots(IReadOnlyList<ReplicatorSlot> slots) => SlotVMs =
        [
            .. SlotVMs,
            .. slots.Skip(SlotVMs.Count).Select(slot => new ReplicatorSlotUI.VM(slot, game, () => ShowDetails(slot))),
        ];

        void ShowDetails(ReplicatorSlot slot)
        {
            DetailsUiVM?.Dispose();
            game.Views.NavigateTo(DetailsUiVM = new(slot, game));
        }
    }
}
