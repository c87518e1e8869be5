namespace Brindlefog;

public sealed partial class AchievementUI
{
    /// <summary>A chain of achievements, at its current step.</summary>
    public sealed class VM : ViewModel
    {
        readonly Currencies currencies;
        readonly IViews views;
        readonly Action celebrate;
        readonly PropertyBinding binding;
        Achievement achievement;

        /// <param name="achievement">The step to show first.</param>
        /// <param name="celebrate">Called when the reward was claimed, so that its popup waits for the medal to turn.</param>
        public VM(Achievement achievement, Currencies currencies, IViews views, Action celebrate)
        {
            (this.achievement, this.currencies, this.views, this.celebrate) = (achievement, currencies, views, celebrate);
            binding = new PropertyBinding(_ => Update()).Bind(achievement);
            Rewards = [.. RewardItem.Of(achievement.Rewards)];
            Update();
        }

        /// <summary>From 0, with one star for each step.</summary>
        public int Step { get; private set => setProperty(ref field, value); }

        /// <summary>Id of the chain.</summary>
        public string Id => achievement.Id;

        /// <summary>A localization key.</summary>
        public string Title => achievement.Name;

        /// <summary>A localization key with <see cref="Required"/> as {0}.</summary>
        public string Description => achievement.Description;

        public int Required { get; private set => setProperty(ref field, value); }

        public string ProgressText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>From 0 to 1.</summary>
        public float Progress { get; private set => setProperty(ref field, value); }

        public bool IsComplete { get; private set => setProperty(ref field, value); }

        /// <summary>Whether the last step is complete and claimed.</summary>
        public bool IsFinished { get; private set => setProperty(ref field, value); }

        public IReadOnlyList<RewardItem> Rewards { get; private set => setProperty(ref field, value); } = [];

        /// <summary>The pass that is needed for the reward.</summary>
        public PassType PassType { get; private set => setProperty(ref field, value); }

        /// <summary><see cref="PassType"/>, or none if the player owns it.</summary>
        public PassType NeededPassType { get; private set => setProperty(ref field, value); }

        /// <summary>Claims the reward, or explains which pass it needs.</summary>
        public void TryClaim()
        {
            if (achievement.TryClaim())
                celebrate();
            else if (achievement.NeededPassType != PassType.NONE)
                views.ShowPopup(ExplainPass());
        }

        /// <summary>Call when the chain has moved on, or when the player owns another pass.</summary>
        public void Show(Achievement step)
        {
            if (step != achievement)
            {
                binding.Free(achievement).Bind(step);
                (achievement, Rewards) = (step, [.. RewardItem.Of(step.Rewards)]);
            }
            Update();
        }

        protected override void onDispose() => binding.Free(achievement);

        void Update()
        {
            ProgressText = $"{Stringonicer.MakePreciseNumberString(achievement.Value)}/{Stringonicer.MakePreciseNumberString(achievement.Required)}";
            (Step, Required, Progress) = (achievement.Step, achievement.Required, achievement.Progress);
            (IsComplete, IsFinished) = (achievement.IsComplete, achievement.IsFinished);
            (PassType, NeededPassType) = (achievement.PassType, achievement.NeededPassType);
        }

        PopupUI.VM ExplainPass() => new(
            Localizer.L(LC.ACHIEVEMENTS_PASS_MISSING_DIALOG_TITLE),
            Localizer.LocalizeFormatted(
                LC.ACHIEVEMENTS_PASS_MISSING_DIALOG_DESCRIPTION,
                Localizer.L(achievement.PassType == PassType.SOUL ? LC.SHOP_SOULPASS_TITLE : LC.SHOP_PORTALPASS_TITLE)),
            [
                new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_CANCEL), () => { }, ButtonSFX.SoundType.Cancel),
                .. currencies.HasShop
                    ? [new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_SHOP), achievement.BuyPass, ButtonSFX.SoundType.Open)]
                    : Array.Empty<PopupButtonUI.VM>(),
            ],
            showCloseBtn: true, sortingOrder: Layers.AccountMessages)
        {
            SidePicture = PictureOf(achievement.PassType),
        };
    }
}
