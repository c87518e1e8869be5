namespace Brindlefog;

public sealed partial class WorkerCard
{
    public sealed class VM : ViewModel
    {
        readonly PropertyBinding news;

        /// <param name="avatar">Goes with this card.</param>
        /// <param name="isSelected">Whether it works in the very place for which somebody is to be chosen.</param>
        public VM(WorkingAvatar avatar, bool isSelected = false)
        {
            (Avatar, IsSelected) = (avatar, isSelected);
            AvatarViewModel = new(avatar);
            MissionIndicatorVM = new(avatar);
            follow(avatar, its => IsRecruitable = its.IsRecruitable);
            follow(avatar, its => RecruitableText = Localizer.LocalizeFormatted(LC.AVATAR_CARD_NON_RECRUITABLE_LABEL, its.RequiredShardsForRecrution - its.Shards));
            follow(avatar, its => UpdateLevel(its.HealthUpgradeLevel, its.AttackUpgradeLevel, its.SpeedUpgradeLevel, its.SpecialUpgradeLevel));
            follow(avatar, its => CanDrag = its.IsRecruitable && (its.IsAvailable || IsSelected));
            news = new PropertyBinding().Register(nameof(IAvatar.Shards), UpdateAlert).Register(nameof(IAvatar.MarkAsViewed), UpdateAlert).Bind(avatar);
            UpdateAlert();
        }

        public WorkingAvatar Avatar { get; }

        public AvatarSmallCardView.VM AvatarViewModel { get; }

        public AvailableIndicatorUI.VM MissionIndicatorVM { get; }

        public bool IsSelected { get; }

        /// <summary>Nobody can be dragged who hasn't moved in yet or is busy elsewhere.</summary>
        public bool CanDrag { get; private set => setProperty(ref field, value); }

        public bool IsRecruitable { get; private set => setProperty(ref field, value); }

        /// <summary>What is missing until it moves in.</summary>
        public string RecruitableText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>All upgrades together.</summary>
        public string LevelText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Whether its shards have reached something that the player hasn't looked at yet.</summary>
        public bool IsAlertVisible { get; private set => setProperty(ref field, value); }

        protected override void onDispose()
        {
            news.Free(Avatar);
            AvatarViewModel.Dispose();
            MissionIndicatorVM.Dispose();
            Avatar.Dispose();
        }

        void UpdateLevel(params ReadOnlySpan<int> levels)
        {
            var power = 0L;
            foreach (var level in levels)
                power += level;
            LevelText = $"{power}";
        }

        void UpdateAlert() => IsAlertVisible = Avatar.IsNewlyEvolvable || Avatar.HasNewArtefactSlot;
    }
}
