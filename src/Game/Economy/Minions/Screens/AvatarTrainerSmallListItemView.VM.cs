namespace Brindlefog;

public sealed partial class AvatarTrainerSmallListItemView
{
    public sealed class VM : ViewModel
    {
        readonly Action<IAvatar>? addAction;
        readonly Action<IAvatar>? removeAction;
        readonly bool worksHere, allowsUnrecruited, showsAlert;

        // Created on first use, because most of a long list is never scrolled into view.
        readonly Lazy<AvatarSmallCardView.VM> card;
        readonly Lazy<AvailableIndicatorUI.VM> indicator;

        /// <param name="isInViewedSquad">Whether the minion is in the squad or slot that is being edited.</param>
        /// <param name="worksHere">Whether the minion works in the slot that is being edited. Then it doesn't count as
        /// busy.</param>
        /// <param name="allowsUnrecruited">Whether the minion can be dragged before it is recruited.</param>
        /// <param name="showsAlert">Whether the card may show an alert for news about the minion.</param>
        public VM(
            IAvatar avatar, bool isInViewedSquad = false, Action<IAvatar>? addAction = null, Action<IAvatar>? removeAction = null,
            bool worksHere = false, bool allowsUnrecruited = false, bool showsAlert = true)
        {
            Avatar = avatar;
            IsInViewedSquad = isInViewedSquad;
            (this.worksHere, this.allowsUnrecruited, this.showsAlert) = (worksHere, allowsUnrecruited, showsAlert);
            (this.addAction, this.removeAction) = (addAction, removeAction);
            // A minion that works here keeps its slot even with too many shards. Unwrapping it hides the warning.
            card = new(() => own(new AvatarSmallCardView.VM(worksHere ? WorkingAvatar.Unwrap(avatar) : avatar)), isThreadSafe: false);
            indicator = new(() => own(new AvailableIndicatorUI.VM(avatar, worksHere)), isThreadSafe: false);
            observe(avatar, its => IsRecruitable = its.IsRecruitable || allowsUnrecruited || worksHere);
            observe(avatar, its => RecruitableText = Localizer.LocalizeFormatted(LC.AVATAR_CARD_NON_RECRUITABLE_LABEL, its.RequiredShardsForRecrution - its.Shards));
            observe(
                avatar, () => LevelText = $"{avatar.Power}",
                nameof(IAvatar.HealthUpgradeLevel), nameof(IAvatar.AttackUpgradeLevel), nameof(IAvatar.SpeedUpgradeLevel), nameof(IAvatar.SpecialUpgradeLevel));
            observe(avatar, its => CanEvolve = its.CanEvolve);
            observe(avatar, its => UpdateDrag(its.IsRecruitable, its.IsAvailable));
            observe(avatar, UpdateAlert, nameof(IAvatar.Shards), nameof(IAvatar.UnlockedArtefactSlots), nameof(IAvatar.MarkAsViewed));
        }

        public IAvatar Avatar { get; }

        public AvatarSmallCardView.VM AvatarViewModel => card.Value;

        /// <summary>Shows every kind of work, not only missions.</summary>
        public AvailableIndicatorUI.VM MissionIndicatorVM => indicator.Value;

        public bool IsInViewedSquad { get; set => setProperty(ref field, value); }

        /// <summary>Whether the screen allows dragging at all.</summary>
        public bool IsDraggable
        {
            get;
            set
            {
                if (setProperty(ref field, value))
                    UpdateDrag(Avatar.IsRecruitable, Avatar.IsAvailable);
            }
        } = true;

        /// <summary>False if the minion is busy elsewhere, and in most places if it isn't recruited yet.</summary>
        public bool CanDrag { get; private set => setProperty(ref field, value); }

        /// <summary>
        /// Whether the minion is recruited, or can work here before that. If not, the card is a silhouette that can't be clicked.
        /// </summary>
        public bool IsRecruitable { get; private set => setProperty(ref field, value); }

        /// <summary>Says how many shards are missing until the minion is recruited.</summary>
        public string RecruitableText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>The sum of the upgrade levels.</summary>
        public string LevelText { get; private set => setProperty(ref field, value); } = "";

        public bool CanEvolve { get; private set => setProperty(ref field, value); }

        /// <summary>True if the minion can evolve or get an artefact slot and the player hasn't looked at that yet.</summary>
        public bool IsAlertVisible { get; private set => setProperty(ref field, value); }

        public void AddToSquad() => addAction?.Invoke(Avatar);

        public void RemoveFromSquad() => removeAction?.Invoke(Avatar);

        void UpdateDrag(bool isRecruitable, bool isAvailable) => CanDrag = IsDraggable && (isRecruitable || allowsUnrecruited) && (isAvailable || worksHere);

        void UpdateAlert() => IsAlertVisible = showsAlert && (Avatar.IsNewlyEvolvable || Avatar.HasNewArtefactSlot);
    }
}
