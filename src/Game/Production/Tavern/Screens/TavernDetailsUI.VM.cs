/*
 * Manages the choice of a party for one tavern mission. The view model keeps a card for each
 * minion; the slots look up their cards there, and the roster is filtered from the same list when
 * a slot or the player's minions change. TryStartMission leads to StartMission, directly or
 * through a dialog, and the change of the mission then closes the screen. Resume and Pause record
 * whether the screen is shown, because this automatic closing and the notice about a replaced
 * mission depend on it.
 */
namespace Brindlefog;

public sealed partial class TavernDetailsUI
{
    /// <summary>The details of a mission, where the player fills its slots. Leaving without starting the mission empties them.</summary>
    [VMView<TavernDetailsUI>]
    public sealed class VM : ViewModel
    {
        readonly Tavern tavern;
        readonly Avatars avatars;
        readonly Currencies currencies;
        readonly Func<IAvatar, AvatarDetailedView.VM> detailsOf;
        readonly IViews views;
        readonly PopupUI.VM replacedPopup;
        /// <summary>
        /// Cards are only added, and disposed together at the end. A minion keeps its card, so the
        /// slots and the roster can be matched by comparing cards.
        /// </summary>
        readonly List<AvatarTrainerSmallListItemView.VM> cards = [];
        readonly PropertyBinding binding;
        TavernRemoveFromSquadDialog.VM? dialog;
        bool isShown;

        public VM(Tavern tavern, TavernMission mission, Avatars avatars, Currencies currencies, Func<IAvatar, AvatarDetailedView.VM> detailsOf, IViews views)
        {
            (this.tavern, Mission, this.avatars, this.currencies, this.detailsOf, this.views) = (tavern, mission, avatars, currencies, detailsOf, views);
            replacedPopup = own(new PopupUI.VM(
                Localizer.L(LC.TAVERN_NEW_MISSION_DIALOG_TITLE), Localizer.L(LC.TAVERN_NEW_MISSION_DIALOG_DESCRIPTION),
                [new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_BACK), Leave)], closeAction: Leave)
            { LeaningFigure = "tavern/landlord-cross" });
            // If the game was closed before the start, the chosen minions are still in the save.
            if (!mission.IsStarted)
                mission.CancelAssignments();
            // Must come before the slot view models are created, because they look up cards
            // through FindCard, which throws if a minion has none.
            AddMissingCards();
            SlotVMs = [.. mission.Slots.Select(slot => new MissionRequirementSlotUI.VM(slot, FindCard))];
            // One binding listens to several sources: new minions get cards, a changed slot
            // refilters the roster, and changed missions lead to a check that this one is still
            // offered. Whatever is bound here has to be freed in onDispose.
            binding = new PropertyBinding()
                .Register(nameof(Avatars.RosterAvatars), AddMissingCards)
                .Register(nameof(MissionRequirementSlot.Avatar), UpdateRoster)
                .Register(nameof(Tavern.Missions), ExplainIfReplaced)
                .Bind(avatars)
                .Bind(tavern);
            foreach (var slot in mission.Slots)
                binding.Bind(slot);
            observe(mission, its => IsStartButtonEnabled = its.HasAllRequirementsFulfilled);
            // StartMission doesn't close the screen itself. The mission's own change does,
            // whichever way it was started.
            observe(mission, its => CloseWhenStarted(its.IsStarted));
        }

        public TavernMission Mission { get; }

        public IReadOnlyList<MissionRequirementSlotUI.VM> SlotVMs { get; }

        /// <summary>
        /// The minions that fit into a free slot: available ones first, then busy ones, then those that aren't recruited yet.
        /// </summary>
        public IReadOnlyList<AvatarTrainerSmallListItemView.VM> FilteredMinionsVMs { get; private set => setProperty(ref field, value); } = [];

        public bool IsStartButtonEnabled { get; private set => setProperty(ref field, value); }

        /// <summary>False during a lesson of the tutorial.</summary>
        public bool IsShowDetailsEnabled { get; private set; } = true;

        public string DurationText => Stringonicer.FormatTime(Mission.Duration);

        public bool HasShop => currencies.HasShop;

        bool IsOnBoard => tavern.Missions.Contains(Mission);

        public void VisitShop() => currencies.VisitMinionShop();

        public void SetShowDetails(bool showDetails) => IsShowDetailsEnabled = showDetails;

        /// <summary>Asks first if a squad would lose a minion.</summary>
        public void TryStartMission()
        {
            // Pairs each minion with its squads. If one of three minions is in squads 0 and 2, the
            // counts are 0, 0 and 2, so the dialog opens. Only when all counts are 0 does the
            // mission start at once.
            AvatarAssignment[] party = [.. Mission.Party.Select(minion => new AvatarAssignment(minion, [.. avatars.GetGroupIndexesForAvatar(minion)]))];
            if (party.All(assignment => assignment.SquadIds.Count == 0))
            {
                StartMission();
                return;
            }
            // Disposes the dialog of an earlier attempt; the last one is left to onDispose.
            dialog?.Dispose();
            dialog = new(party, views, isConfirmed =>
            {
                if (isConfirmed)
                    StartMission();
            });
            views.NavigateTo(dialog);
        }

        /// <summary>
        /// The answer to the dialog can come after new missions have replaced this one. Then
        /// nothing starts.
        /// </summary>
        public void StartMission()
        {
            if (IsOnBoard)
                Mission.Start();
        }

        public void ShowDetails(AvatarTrainerSmallListItemView.VM card)
        {
            if (IsShowDetailsEnabled)
                detailsOf(card.Avatar).Open();
        }

        /// <summary>
        /// Counts only empty slots, whereas TransferToSlot also accepts an occupied one and
        /// replaces its minion.
        /// </summary>
        public bool CanTake(AvatarTrainerSmallListItemView.VM card) => SlotVMs.Any(slot => slot.IsEmpty && slot.Accepts(card));

        /// <summary>Moves a minion from the roster or from another slot. The one that was there returns to the roster.</summary>
        public void TransferToSlot(MissionRequirementSlotUI.VM slot, AvatarTrainerSmallListItemView.VM card)
        {
            if (!slot.Accepts(card))
                return;
            // Frees the card's previous slot, so that the minion doesn't sit on two chairs. This
            // follows the check above, so a refused move leaves the minion where it was.
            RemoveFromSlot(card);
            slot.AddAvatar(card);
        }

        public void TransferToFirstEmptySlot(AvatarTrainerSmallListItemView.VM card)
        {
            if (SlotVMs.FirstOrDefault(slot => slot.IsEmpty && slot.Accepts(card)) is { } slot)
                TransferToSlot(slot, card);
        }

        /// <summary>
        /// Does nothing for a card that is in no slot, as when it comes straight from the roster.
        /// </summary>
        public void RemoveFromSlot(AvatarTrainerSmallListItemView.VM card) => SlotVMs.FirstOrDefault(slot => slot.AvatarVM == card)?.RemoveAvatar();

        public override void Resume()
        {
            // Set first, because ExplainIfReplaced returns early while the screen isn't shown. The
            // call then catches a replacement that happened during the pause.
            isShown = true;
            ExplainIfReplaced();
        }

        public override void Pause() => isShown = false;

        public override void Close()
        {
            // CloseWhenStarted also ends up here, and then the party has to stay assigned.
            if (!Mission.IsStarted)
                Mission.CancelAssignments();
            Leave();
        }

        protected override void onDispose()
        {
            // The minions, the tavern and the slots were passed in, so they are only unbound. The
            // cards and slot view models were created here and are disposed.
            binding.Free(avatars).Free(tavern);
            foreach (var slot in Mission.Slots)
                binding.Free(slot);
            foreach (var viewModel in cards.Concat<ViewModel>(SlotVMs))
                viewModel.Dispose();
            dialog?.Dispose();
        }

        void Leave() => views.NavigateBack(this);

        void CloseWhenStarted(bool isStarted)
        {
            if (isStarted && isShown)
                Close();
        }

        /// <summary>New missions can have replaced this one while the player was reading it or looking at a minion.</summary>
        void ExplainIfReplaced()
        {
            // Resume and each change of the missions can lead here, so the check of the stack
            // keeps the popup from being opened twice.
            if (!isShown || IsOnBoard || views.IsOnStack(replacedPopup))
                return;
            views.ShowPopup(replacedPopup);
            // The question about the squads no longer matters.
            if (dialog is not null)
                views.NavigateBack(dialog);
        }

        AvatarTrainerSmallListItemView.VM FindCard(IAvatar minion) => cards.First(card => card.Avatar == minion);

        /// <summary>
        /// Except skips minions that already have a card, so repeated calls add no duplicates.
        /// ToList finishes reading the cards before AddRange changes that same list; without it,
        /// the enumeration would fail.
        /// </summary>
        void AddMissingCards()
        {
            // With isInViewedSquad the cards can be dragged upwards.
            cards.AddRange(avatars.AllAvatars.Except(cards.Select(card => card.Avatar)).ToList()
                .Select(minion => new AvatarTrainerSmallListItemView.VM(minion, isInViewedSquad: true, showsAlert: false)));
            UpdateRoster();
        }

        /// <summary>
        /// Assigns a new list, because the setter is what reports the change. The sort is stable,
        /// so minions of equal usability keep the order of their cards.
        /// </summary>
        void UpdateRoster() => FilteredMinionsVMs =
        [
            .. cards.Where(card => Mission.IsValidMinionForAnyEmptySlot(card.Avatar)).OrderByDescending(card => card.Avatar.Usability),
        ];
    }
}
