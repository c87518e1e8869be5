namespace Brindlefog;

/// <summary>The result of a fight. All rewards are already credited.</summary>
public abstract class BattleResultUIVM : ViewModel
{
    readonly BattleRewards rewards;
    readonly Action? continueAction;
    readonly Action? closeAction;
    bool wasHidden;

    /// <param name="stageText">Localized; empty if the fight has no stage.</param>
    /// <param name="avatars">Used to find the minion whose shards were won.</param>
    /// <param name="continueAction">Starts the next fight.</param>
    /// <param name="closeAction">Returns to the screen that started the fight.</param>
    /// <param name="canContinue">Whether there is another fight.</param>
    /// <param name="unlocked">A notice about what the fight unlocked; null if nothing.</param>
    protected BattleResultUIVM(
        string stageText, BattleRewards rewards, Avatars avatars, Action? continueAction, Action? closeAction, bool canContinue,
        UnlockNotificationPopup.VM? unlocked)
    {
        (StageText, this.rewards, this.continueAction, this.closeAction, CanContinue) = (stageText, rewards, continueAction, closeAction, canContinue);
        UnlockNotificationVM = unlocked;
        unlocked?.OnPreShowMeAction += Leave;
        if (rewards.ShardAmount > 0 && avatars.GetConfig(rewards.ShardID) is not null)
            ShardViewModel = new(avatars, rewards.ShardID, rewards.ShardAmount, areCredited: true);
        UpdateRewards();
    }

    public string StageText { get; }

    public abstract string NextButtonText { get; }

    public bool CanContinue { get; }

    /// <summary>Gold or trophies.</summary>
    public RewardView.VM? MainRewardViewModel { get; private set => setProperty(ref field, value); }

    /// <summary>At most one other currency, or the score.</summary>
    public RewardView.VM? ExtraCurrencyRewardViewModel { get; private set => setProperty(ref field, value); }

    /// <summary>The shards that were won; null if there are none.</summary>
    public RevealedShardView.VM? ShardViewModel { get; }

    /// <summary>Offers an additional reward for an advertisement; null if there is no such offer.</summary>
    public WatchAdButton.VM? WatchAdButtonVM { get; private set; }

    /// <summary>Null until <see cref="OfferAdReward"/> is called.</summary>
    public FreeAdTimeUI.VM? FreeAdTimeViewModel { get; private set; }

    /// <summary>True until the offer is taken.</summary>
    public bool IsWatchAdBtnVisible { get; private set => setProperty(ref field, value); }

    public UnlockNotificationPopup.VM? UnlockNotificationVM { get; }

    /// <summary>The opponent in an arena fight; null for all others.</summary>
    public PublicProfileData? OpponentProfile { get; private set; }

    public bool IsExitingView { get; private set; }

    /// <summary>False when the player returns from a screen above this one.</summary>
    public bool IsFirstTimeEntering => !wasHidden;

    public override bool AnimateTransition => !wasHidden || IsExitingView;

    public void SetOpponentData(PublicProfileData profile) => OpponentProfile = profile;

    /// <summary>Offers the additional reward for an advertisement. Call it before the result is shown.</summary>
    public void OfferAdReward(Ads ads, Currencies currencies, Rewards rewardService, IViews views)
    {
        FreeAdTimeViewModel = new(ads);
        if (rewards.AdditionalReward is not { Currencies.IsZero: false } additional)
            return;
        // The label names the currency that is increased, because not all rewards are.
        var label = $"{rewards.AdditionalRewardText} <sprite name=\"{(additional.Gold > 0 ? "gold" : "trophy")}\">";
        WatchAdButtonVM = WatchAdButton.VM.WithoutFallback(
            ads, currencies, views, $"{Localizer.L(LC.ADS_BUTTON_WATCH)}\n<size=85%>{label}</size>", $"<size=125%>{label}</size>", Upgrade);
        IsWatchAdBtnVisible = Ads.IsSupportedInBuild;

        void Upgrade()
        {
            if (rewards.IsUpgraded)
                return;
            rewards.Upgrade();
            rewardService.Reward(additional);
            IsWatchAdBtnVisible = false;
            UpdateRewards();
        }
    }

    public void Continue()
    {
        Leave();
        continueAction?.Invoke();
    }

    public override void Close()
    {
        Leave();
        closeAction?.Invoke();
    }

    public override void Pause() => wasHidden = true;

    protected override void onDispose()
    {
        UnlockNotificationVM?.OnPreShowMeAction -= Leave;
        UnlockNotificationVM?.Dispose();
        WatchAdButtonVM?.Dispose();
        FreeAdTimeViewModel?.Dispose();
        rewards.Dispose();
    }

    /// <summary>Call before another screen replaces this one, so that the transition is played.</summary>
    void Leave() => IsExitingView = true;

    void UpdateRewards()
    {
        var main = rewards.Gold > 0 ? Currency.Gold : Currency.Trophy;
        if ((rewards.Gold > 0) == (rewards.Trophies > 0))
            Log.Error("Exactly one main reward should be set.");
        if (rewards.Currencies.GetAmount(main) is > 0 and var amount)
            MainRewardViewModel = RewardView.VM.ForCurrency(main, amount);

        var otherCurrencies = new CurrencyData { Diamonds = rewards.Diamonds, Souls = rewards.Souls, Portals = rewards.Portals };
        List<RewardView.VM> extras = [.. RewardView.VM.ForAll(otherCurrencies, rewards.Score)];
        if (extras.Count > 1)
            Log.Error("BattleResult can only display one extra currency reward.");
        ExtraCurrencyRewardViewModel = extras.LastOrDefault();
    }
}
