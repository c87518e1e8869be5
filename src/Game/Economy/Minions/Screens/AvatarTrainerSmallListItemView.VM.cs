namespace Brindlefog;

public sealed partial class AvatarTrainerSmallListItemView
{
    public sealed class VM : ViewModel
    {
        readonly Action<IAvatar>? addAction;
        readonly Action<IAvatar>? removeAction;
        readonly bool worksHere, isUnmetWelcome, hasNews;

        // Most of a long list never comes into sight.
        readonly Lazy<AvatarSmallCardView.VM> card;
        readonly Lazy<AvailableIndicatorUI.VM> indicator;

        /// <param name="avatar">Whom it shows.</param>
        /// <param name="isInViewedSquad">Whether it stands in the squad or the place for which somebody is chosen.</param>
        /// <param name="addAction">Puts the minion into the squad.</param>
        /// <param name="removeAction">Takes it out.</param>
        /// <param name="worksHere">Whether its work is the very place for which somebody is chosen: here it isn't busy.</param>
        /// <param name="isUnmetWelcome">Whether it can also be dragged before it has moved in.</param>
        /// <param name="hasNews">Whether it tells what is new about the minion: not where somebody is only picked.</param>
        public VM(
            IAvatar avatar, bool isInViewedSquad = false, Action<IAvatar>? addAction = null, Action<IAvatar>? removeAction = null,
            bool worksHere = false, bool isUnmetWelcome = false, bool hasNews = true)
        {
            Avatar = avatar;
            IsInViewedSquad = isInViewedSquad;
            (this.worksHere, this.isUnmetWelcome, this.hasNews) = (worksHere, isUnmetWelcome, hasNews);
            (this.addAction, this.removeAction) = (addAction, removeAction);
            // Whoever works here has its place, however much it has grown since.
            card = new(() => own(new AvatarSmallCardView.VM(worksHere ? WorkingAvatar.Unwrap(avatar) : avatar)), isThreadSafe: false);
            indicator = new(() => own(new AvailableIndicatorUI.VM(avatar, worksHere)), isThreadSafe: false);
            follow(avatar, its => IsRecruitable = its.IsRecruitable);
            follow(avatar, its => RecruitableText = Localizer.LocalizeFormatted(LC.AVATAR_CARD_NON_RECRUITABLE_LABEL, its.RequiredShardsForRecrution - its.Shards));
            follow(avatar, its => UpdateLevel(its.HealthUpgradeLevel, its.AttackUpgradeLevel, its.SpeedUpgradeLevel, its.SpecialUpgradeLevel));
            follow(avatar, its => CanEvolve = its.CanEvolve);
            follow(avatar, its => UpdateDrag(its.IsRecruitable, its.IsAvailable));
            follow(avatar, UpdateAlert, nameof(IAvatar.Shards), nameof(IAvatar.UnlockedArtefactSlots), nameof(IAvatar.MarkAsViewed));
        }

        public IAvatar Avatar { get; }

        public AvatarSmallCardView.VM AvatarViewModel => card.Value;

        public AvailableIndicatorUI.VM MissionIndicatorVM => indicator.Value;

        public bool IsInViewedSquad { get; set => setProperty(ref field, value); }

        /// <summary>Whether the screen lets it be dragged at all.</summary>
        public bool IsDraggable
        {
            get;
            set
            {
                if (setProperty(ref field, value))
                    UpdateDrag(Avatar.IsRecruitable, Avatar.IsAvailable);
            }
        } = true;

        /// <summary>Nobody can be dragged who is busy elsewhere, and hardly anywhere somebody who hasn't moved in yet.</summary>
        public bool CanDrag { get; private set => setProperty(ref field, value); }

        public bool IsRecruitable { get; private set => setProperty(ref field, value); }

        /// <summary>What is missing until it moves in.</summary>
        public string RecruitableText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>All upgrades together.</summary>
        public string LevelText { get; private set => setProperty(ref field, value); } = "";

        public bool CanEvolve { get; private set => setProperty(ref field, value); }

        /// <summary>Whether its shards have reached something that can be had and that the player hasn't looked at yet.</summary>
        public bool IsAlertVisible { get; private set => setProperty(ref field, value); }

        public void AddToSquad() => addAction?.Invoke(Avatar);

        public void RemoveFromSquad() => removeAction?.Invoke(Avatar);

        void UpdateDrag(bool isRecruitable, bool isAvailable) => CanDrag = IsDraggable && (isRecruitable || isUnmetWelcome) && (isAvailable || worksHere);

        void UpdateLevel(params ReadOnlySpan<int> levels)
        {
            var power = 0L;
            foreach (var level in levels)
                power += level;
            LevelText = $"{power}";
        }

        void UpdateAlert() => IsAlertVisible = hasNews && (Avatar.IsNewlyEvolvable || Avatar.HasNewArtefactSlot);
    }
}
