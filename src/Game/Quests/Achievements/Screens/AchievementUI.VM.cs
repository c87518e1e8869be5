namespace Brindlefog;

public sealed partial class AchievementUI
{
    /// <summary>A chain, at the step that the player is at.</summary>
    public sealed class VM : ViewModel
    {
        readonly Currencies currencies;
        readonly IViews views;
        readonly Action celebrate;
        readonly PropertyBinding news;
        Achievement achievement;

        /// <param name="achievement">The step that it shows first.</param>
        /// <param name="currencies">Know whether there is a shop.</param>
        /// <param name="views">The way there.</param>
        /// <param name="celebrate">Gives the medal the time to turn.</param>
        public VM(Achievement achievement, Currencies currencies, IViews views, Action celebrate)
        {
            (this.achievement, this.currencies, this.views, this.celebrate) = (achievement, currencies, views, celebrate);
            news = new PropertyBinding(_ => Update()).Bind(achievement);
            Update();
        }

        /// <summary>Counted from 0, one for each star.</summary>
        public int Step { get; private set => setProperty(ref field, value); }

        /// <summary>Of the chain.</summary>
        public string Id => achievement.Id;

        /// <summary>A key of the texts.</summary>
        public string Title => achievement.Name;

        /// <summary>A key of the texts; {0} is <see cref="Required"/>.</summary>
        public string Description => achievement.Description;

        public int Required { get; private set => setProperty(ref field, value); }

        public string ProgressText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>From 0 to 1.</summary>
        public float Progress { get; private set => setProperty(ref field, value); }

        public bool IsComplete { get; private set => setProperty(ref field, value); }

        /// <summary>Done and paid, and nothing comes after it.</summary>
        public bool IsFinished { get; private set => setProperty(ref field, value); }

        public IReadOnlyList<RewardItem> Rewards { get; private set => setProperty(ref field, value); } = [];

        /// <summary>Without which there is no reward.</summary>
        public PassType PassType { get; private set => setProperty(ref field, value); }

        /// <summary>The same, while the player lacks it.</summary>
        public PassType NeededPassType { get; private set => setProperty(ref field, value); }

        /// <summary>Takes the reward, or tells which pass it is kept for.</summary>
        public void TryClaim()
        {
            if (achievement.TryClaim())
                celebrate();
            else if (achievement.NeededPassType != PassType.NONE)
                views.Open(ExplainPass(achievement));
        }

        /// <summary>The player has come to this step, or owns more than before.</summary>
        public void Show(Achievement step)
        {
            news.Free(achievement).Bind(step);
            achievement = step;
            Update();
        }

        protected override void onDispose() => news.Free(achievement);

        void Update()
        {
            if (Required != achievement.Required)
                (Required, Rewards) = (achievement.Required, [.. RewardItem.Of(achievement.Rewards)]);
            ProgressText = $"{Stringonicer.MakeCloseNumberString(achievement.Value)}/{Stringonicer.MakeCloseNumberString(achievement.Required)}";
            (Step, Progress) = (achievement.Step, achievement.Progress);
            (IsComplete, IsFinished) = (achievement.IsComplete, achievement.IsFinished);
            (PassType, NeededPassType) = (achievement.PassType, achievement.NeededPassType);
        }

        PopupUI.VM ExplainPass(Achievement achievement) => new(
            Localizer.L(LC.ACHIEVEMENTS_PASS_MISSING_DIALOG_TITLE),
            Localizer.LocalizeFormatted(
                LC.ACHIEVEMENTS_PASS_MISSING_DIALOG_DESCRIPTION,
                Localizer.L(achievement.PassType == PassType.SOUL ? LC.SHOP_SOULPASS_TITLE : LC.SHOP_PORTALPASS_TITLE)),
            [
                new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_CANCEL), () => { }, ButtonSFX.SoundType.Cancel),
                .. currencies.HasShop ? [new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_SHOP), achievement.BuyPass, ButtonSFX.SoundType.Open)] : Array.Empty<PopupButtonUI.VM>(),
            ],
            showCloseBtn: true, sortingOrder: Layers.Hurdles)
        {
            Sign = PictureOf(achievement.PassType),
        };
    }
}
