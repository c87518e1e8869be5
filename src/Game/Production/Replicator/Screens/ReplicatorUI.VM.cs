namespace Brindlefog;

public sealed partial class ReplicatorUI
{
    [VMView<ReplicatorUI>]
    public sealed class VM : ViewModel
    {
        readonly ProductionDependencies dependencies;

        public VM(ProductionDependencies dependencies)
        {
            this.dependencies = dependencies;
            observe(Replicator, its => ShowSlots(its.Slots));
        }

        public IReadOnlyList<ReplicatorSlotUI.VM> SlotVMs { get; private set => setProperty(ref field, value); } = [];

        /// <summary>The number of slots that aren't shown yet.</summary>
        public int MissingSlots => Replicator.Config.SlotUnlocks.Count - SlotVMs.Count;

        /// <summary>The screen for planning a replication. Null until it is opened for the first time.</summary>
        public ReplicatorSlotDetailUI.VM? DetailsUiVM { get; private set; }

        /// <summary>The look of a minion that isn't busy. Null if all are.</summary>
        public FigureLook? Onlooker { get; private set => setProperty(ref field, value); }

        Replicator Replicator => dependencies.Features.Replicator;

        /// <summary>Removes all plans that weren't started, and chooses the onlooker.</summary>
        public override void Resume()
        {
            foreach (var slot in Replicator.Slots)
                slot.ResetOnAvailable();
            foreach (var slot in SlotVMs)
                slot.Resume();
            Onlooker = dependencies.Features.Avatars.AllAvatars.FirstOrDefault(minion => minion is { IsRecruitable: true, IsAvailable: true }) is { } idler
                ? Figures.Find(idler.Name, idler.EvolutionLevel) : null;
        }

        public void OpenSlot(int slot) => SlotVMs[slot].ShowDetails();

        public override void Close() => dependencies.Views.NavigateBack(this);

        protected override void onDispose()
        {
            DetailsUiVM?.Dispose();
            foreach (var slot in SlotVMs)
                slot.Dispose();
        }

        void ShowSlots(IReadOnlyList<ReplicatorSlot> slots) => SlotVMs =
        [
            .. SlotVMs,
            .. slots.Skip(SlotVMs.Count).Select(slot => new ReplicatorSlotUI.VM(slot, dependencies, () => ShowDetails(slot))),
        ];

        void ShowDetails(ReplicatorSlot slot)
        {
            DetailsUiVM?.Dispose();
            dependencies.Views.NavigateTo(DetailsUiVM = new(slot, dependencies));
        }
    }
}
