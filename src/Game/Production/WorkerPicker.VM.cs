namespace Brindlefog;

public sealed partial class WorkerPicker
{
    /// <summary>Who could work in a place, and who was chosen for it.</summary>
    public sealed class VM : ViewModel
    {
        static readonly SortType[] orders = [SortType.Shards, SortType.EvolutionLevel, SortType.Rarity, SortType.Index, SortType.Usability];

        readonly ProductionSurroundings game;
        readonly IReadOnlyList<WorkingAvatar> minions;
        readonly IReadOnlyList<AvatarTrainerSmallListItemView.VM> cards;
        IAvatar? only;

        /// <param name="game">Whose minions they are.</param>
        /// <param name="filter">How the player wants to see them.</param>
        /// <param name="seenFromHere">Makes a minion as the place sees it.</param>
        /// <param name="worker">Who works there already.</param>
        public VM(ProductionSurroundings game, FilterData filter, Func<IAvatar, WorkingAvatar> seenFromHere, IAvatar? worker = null)
        {
            this.game = game;
            MinionFilterVM = own(new MinionFilterUI.VM(filter, orders));
            minions = [.. game.Features.Avatars.AllAvatars.Select(seenFromHere)];
            cards = [.. minions.Select(minion => own(new AvatarTrainerSmallListItemView.VM(minion, worksHere: minion.Id == worker?.Id, isUnmetWelcome: true, hasNews: false)))];
            SelectedAvatar = cards.FirstOrDefault(card => card.Avatar.Id == worker?.Id);
            follow(MinionFilterVM, Update, nameof(MinionFilterUI.VM.SortType), nameof(MinionFilterUI.VM.AvatarType), nameof(MinionFilterUI.VM.AvatarFaction));
        }

        public MinionFilterUI.VM MinionFilterVM { get; }

        /// <summary>Who was chosen.</summary>
        public AvatarTrainerSmallListItemView.VM? SelectedAvatar
        {
            get;
            set
            {
                var before = field;
                if (before == value)
                    return;
                before?.IsInViewedSquad = false;
                value?.IsInViewedSquad = true;
                setProperty(ref field, value);
                Update();
            }
        }

        /// <summary>All others, filtered and sorted.</summary>
        public IReadOnlyList<AvatarTrainerSmallListItemView.VM> FilteredItems { get; private set => setProperty(ref field, value); } = [];

        /// <summary>From now on nobody else can be chosen or looked at; all can again for nobody.</summary>
        public void ShowOnly(IAvatar? minion)
        {
            only = minion;
            Update();
        }

        /// <summary>The place takes so many shards now.</summary>
        public void SetMaxCards(int amount)
        {
            foreach (var minion in minions)
                minion.MaxSlotCards = amount;
            Update();
        }

        public void ShowDetails(AvatarTrainerSmallListItemView.VM card)
        {
            if (only is null)
                game.DetailsOf(WorkingAvatar.Unwrap(card.Avatar)).Open();
        }

        /// <summary>Much may have changed meanwhile.</summary>
        public void Update() => FilteredItems = only is null
            ? [.. MinionFilterVM.Choose(cards.Where(card => card != SelectedAvatar), card => card.Avatar)]
            : [.. cards.Where(card => card != SelectedAvatar && card.Avatar.Id == only.Id)];

        protected override void onDispose()
        {
            foreach (var minion in minions)
                minion.Dispose();
        }
    }
}
