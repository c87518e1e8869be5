namespace Brindlefog;

public sealed partial class WorkerPicker
{
    /// <summary>The minions that could work in a slot, and the chosen one.</summary>
    public sealed class VM : ViewModel
    {
        static readonly SortType[] sortTypes = [SortType.Shards, SortType.EvolutionLevel, SortType.Rarity, SortType.Index, SortType.Usability];

        readonly ProductionDependencies dependencies;
        readonly IReadOnlyList<WorkingAvatar> minions;
        readonly IReadOnlyList<AvatarTrainerSmallListItemView.VM> cards;
        IAvatar? onlyOffered;

        /// <param name="filter">Changed in place.</param>
        /// <param name="wrap">Wraps a minion for this kind of slot.</param>
        /// <param name="worker">The minion that works in the slot already, if any.</param>
        public VM(ProductionDependencies dependencies, FilterData filter, Func<IAvatar, WorkingAvatar> wrap, IAvatar? worker = null)
        {
            this.dependencies = dependencies;
            MinionFilterVM = own(new MinionFilterUI.VM(filter, sortTypes));
            minions = [.. dependencies.Features.Avatars.AllAvatars.Select(wrap)];
            cards =
            [
                .. minions.Select(minion => own(new AvatarTrainerSmallListItemView.VM(
                    minion, worksHere: minion.Id == worker?.Id, allowsUnrecruited: true, showsAlert: false))),
            ];
            SelectedAvatar = cards.FirstOrDefault(card => card.Avatar.Id == worker?.Id);
            observe(MinionFilterVM, Update, nameof(MinionFilterUI.VM.SortType), nameof(MinionFilterUI.VM.AvatarType), nameof(MinionFilterUI.VM.AvatarFaction));
        }

        public MinionFilterUI.VM MinionFilterVM { get; }

        public AvatarTrainerSmallListItemView.VM? SelectedAvatar
        {
            get;
            set
            {
                var previous = field;
                if (previous == value)
                    return;
                previous?.IsInViewedSquad = false;
                value?.IsInViewedSquad = true;
                setProperty(ref field, value);
                Update();
            }
        }

        /// <summary>All minions except the chosen one, filtered and sorted.</summary>
        public IReadOnlyList<AvatarTrainerSmallListItemView.VM> FilteredItems { get; private set => setProperty(ref field, value); } = [];

        /// <summary>Offers only this minion, and opens no details. Null offers all again.</summary>
        public void ShowOnly(IAvatar? minion)
        {
            onlyOffered = minion;
            Update();
        }

        /// <summary>Sets the most shards that a minion may have to fit into the slot. Call this when the slot was upgraded.</summary>
        public void SetMaxShards(int shards)
        {
            foreach (var minion in minions)
                minion.MaxSlotCards = shards;
            Update();
        }

        public void ShowDetails(AvatarTrainerSmallListItemView.VM card)
        {
            if (onlyOffered is null)
                dependencies.DetailsOf(WorkingAvatar.Unwrap(card.Avatar)).Open();
        }

        /// <summary>Call this when the minions can have changed.</summary>
        public void Update() => FilteredItems = onlyOffered is null
            ? [.. MinionFilterVM.FilterAndSort(cards.Where(card => card != SelectedAvatar), card => card.Avatar)]
            : [.. cards.Where(card => card != SelectedAvatar && card.Avatar.Id == onlyOffered.Id)];

        protected override void onDispose()
        {
            foreach (var minion in minions)
                minion.Dispose();
        }
    }
}
