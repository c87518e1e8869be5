/*
 * Keeps one card per minion and sorts the cards into two lists, the edited squad and the filtered
 * roster. A single property binding listens to the avatars, the filter and each minion that has a
 * card, and rebuilds the list concerned. Every rebuild first reconciles the cards with the minions
 * that exist. Resume selects the squad and rebuilds both lists; after Pause, changes are ignored
 * until the next Resume.
 */
namespace Brindlefog;

public sealed partial class SquadSetupUI
{
    /// <summary>
    /// The squad that is being edited, and all other minions. The lists are only updated while the screen is shown.
    /// </summary>
    public sealed class VM : ViewModel
    {
        /// <summary>
        /// A minion keeps the same card in both lists. SquadField matches members by card to let
        /// them hop, and SquadSetupUI looks for a dropped card in the new list, so replacing cards
        /// on an update would break both.
        /// </summary>
        readonly Dictionary<IAvatar, AvatarTrainerSmallListItemView.VM> cards = [];
        readonly Avatars avatars;
        readonly Currencies currencies;
        readonly Func<IAvatar, AvatarDetailedView.VM> detailsOf;
        readonly Func<int> getGroupIndex;
        readonly PropertyBinding binding;
        bool isShown;

        /// <param name="detailsOf">Returns a minion's detail screen, which isn't disposed here.</param>
        /// <param name="getGroupIndex">Returns the index of the squad that is edited here.</param>
        public VM(Avatars avatars, Currencies currencies, Func<IAvatar, AvatarDetailedView.VM> detailsOf, Func<int> getGroupIndex)
        {
            (this.avatars, this.currencies, this.detailsOf, this.getGroupIndex) = (avatars, currencies, detailsOf, getGroupIndex);
            MinionFilterVM = own(new MinionFilterUI.VM(avatars.FilterData));
            // The handlers are shared by all bound objects. Those for EvolutionLevel and Shards
            // concern single minions, which Reconcile binds when it creates their cards.
            binding = new PropertyBinding()
                .Register(nameof(Avatars.ActiveSquadIndex), UpdateBoth)
                .Register(nameof(Avatars.ActiveAvatars), UpdateSquad)
                .Register(nameof(Avatars.RosterAvatars), UpdateRoster)
                .Register(nameof(IAvatar.EvolutionLevel), UpdateRoster)
                .Register(nameof(IAvatar.Shards), UpdateRoster)
                .Register(nameof(MinionFilterUI.VM.SortType), UpdateRoster)
                .Register(nameof(MinionFilterUI.VM.AvatarType), UpdateRoster)
                .Register(nameof(MinionFilterUI.VM.AvatarFaction), UpdateRoster)
                .Bind(avatars)
                .Bind(MinionFilterVM);
            observe(currencies, its => HasShop = its.HasShop);
            observe(avatars, its => IsSentToRaids = its.RaidSquadIndex == its.ActiveSquadIndex);
        }

        public MinionFilterUI.VM MinionFilterVM { get; }

        public bool HasShop { get; private set => setProperty(ref field, value); }

        public int SquadIndex => avatars.ActiveSquadIndex;

        public bool IsSentToRaids { get; private set => setProperty(ref field, value); }

        public void VisitShop() => currencies.VisitMinionShop();

        public IReadOnlyList<AvatarTrainerSmallListItemView.VM> SquadViewModels { get; private set => setProperty(ref field, value); } = [];

        /// <summary>Filtered and sorted.</summary>
        public IReadOnlyList<AvatarTrainerSmallListItemView.VM> RosterViewModels { get; private set => setProperty(ref field, value); } = [];

        public bool IsShowDetailsEnabled { get; set => setProperty(ref field, value); } = true;

        /// <summary>
        /// Reaches the cards that are in the squad at this moment; a card that joins later keeps
        /// its own setting.
        /// </summary>
        public bool IsSquadDragEnabled { set => SetDraggable(SquadViewModels, value); }

        public bool IsRosterDragEnabled { set => SetDraggable(RosterViewModels, value); }

        public override void Resume()
        {
            // Has to come before the updates, which do nothing while this is false.
            isShown = true;
            avatars.ActiveSquadIndex = getGroupIndex();
            // Needed even if the index is the same as before, because changes during the pause
            // were skipped.
            UpdateBoth();
        }

        public override void Pause() => isShown = false;

        public void ShowDetails(AvatarTrainerSmallListItemView.VM card)
        {
            if (IsShowDetailsEnabled)
                detailsOf(card.Avatar).Open();
        }

        protected override void onDispose()
        {
            binding.Free(avatars).Free(MinionFilterVM);
            foreach (var (avatar, card) in cards)
                Release(avatar, card);
        }

        static void SetDraggable(IEnumerable<AvatarTrainerSmallListItemView.VM> cards, bool value)
        {
            foreach (var card in cards)
                card.IsDraggable = value;
        }

        void UpdateBoth()
        {
            UpdateSquad();
            UpdateRoster();
        }

        /// <summary>
        /// SquadSetupUI checks the list right after adding a card and takes a missing card as a
        /// full squad, so the list must be replaced before the add returns.
        /// </summary>
        void UpdateSquad()
        {
            if (isShown)
                SquadViewModels = [.. GetCards(avatars.ActiveAvatars, isInSquad: true)];
        }

        void UpdateRoster()
        {
            if (isShown)
                RosterViewModels = [.. GetCards(MinionFilterVM.FilterAndSort(avatars.RosterAvatars, avatar => avatar), isInSquad: false)];
        }

        /// <summary>
        /// Runs lazily: the cards are reconciled and marked once a caller enumerates the result,
        /// which both callers do at once by spreading it into a list. A minion that isn't in
        /// AllAvatars has no card and makes the lookup throw.
        /// </summary>
        IEnumerable<AvatarTrainerSmallListItemView.VM> GetCards(IEnumerable<IAvatar> minions, bool isInSquad)
        {
            Reconcile();
            foreach (var avatar in minions)
            {
                var card = cards[avatar];
                card.IsInViewedSquad = isInSquad;
                yield return card;
            }
        }

        /// <summary>Creates the missing cards and removes those of minions that are gone.</summary>
        void Reconcile()
        {
            foreach (var avatar in avatars.AllAvatars)
            {
                if (cards.ContainsKey(avatar))
                    continue;
                cards[avatar] = new(avatar, addAction: avatars.AddToActiveSquad, removeAction: avatars.RemoveFromActiveSquad);
                binding.Bind(avatar);
            }
            // Each current minion has a card by now, so equal counts mean that none is left over.
            // With 12 minions and 13 cards, one minion is gone.
            if (cards.Count == avatars.AllAvatars.Count)
                return;
            // Copied first, because the loop removes entries from the dictionary that the query
            // reads.
            foreach (var avatar in cards.Keys.Except(avatars.AllAvatars).ToArray())
            {
                Release(avatar, cards[avatar]);
                cards.Remove(avatar);
            }
        }

        /// <summary>
        /// Undoes both steps of Reconcile, the binding and the card. The caller removes the
        /// dictionary entry if the view model lives on.
        /// </summary>
        void Release(IAvatar avatar, AvatarTrainerSmallListItemView.VM card)
        {
            binding.Free(avatar);
            card.Dispose();
        }
    }
}
