namespace Brindlefog;

/// <summary>What a fight has brought. All of it is credited already.</summary>
public abstract class BattleResultUIVM : ViewModel
{
    readonly BattleRewards rewards;
    readonly Action? continueAction;
    readonly Action? closeAction;
    int resumeCounter, hideCounter;

    /// <param name="stageText">Ready to be read; empty where there are no stages.</param>
    /// <param name="rewards">What was paid.</param>
    /// <param name="avatars">Know whose shards they are.</param>
    /// <param name="continueAction">Fights again.</param>
    /// <param name="closeAction">Goes back to where the fight came from.</param>
    /// <param name="canContinue">Whether there is anything left to fight.</param>
    /// <param name="unlocked">What the fight has opened.</param>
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

    /// <summary>One thing more, at most.</summary>
    public RewardView.VM? ExtraCurrencyRewardViewModel { get; private set => setProperty(ref field, value); }

    /// <summary>Whose shards were won, and how many.</summary>
    public RevealedShardView.VM? ShardViewModel { get; }

    /// <summary>More of it for a film; none where that isn't offered.</summary>
    public WatchAdButton.VM? WatchAdButtonVM { get; private set; }

    /// <summary>Where films can be watched.</summary>
    public FreeAdTimeUI.VM? FreeAdTimeViewModel { get; private set; }

    /// <summary>Until it was taken.</summary>
    public bool IsWatchAdBtnVisible { get; private set => setProperty(ref field, value); }

    public UnlockNotificationPopup.VM? UnlockNotificationVM { get; }

    /// <summary>The other player of an arena fight.</summary>
    public PublicProfileData? OpponentProfile { get; private set; }

    public bool IsExitingView { get; private set; }

    /// <summary>Not when the player comes back from a screen above this one.</summary>
    public bool IsFirstTimeEntering => resumeCounter == 1 && hideCounter == 0 && !IsExitingView;

    public override bool AnimateTransition => resumeCounter <= 1 && hideCounter == 0 || IsExitingView;

    public void SetOpponentData(PublicProfileData profile) => OpponentProfile = profile;

    /// <summary>Offers more of what was won for a film, before the result is shown.</summary>
    public void OfferMore(Ads ads, Currencies currencies, Rewards credit, IViews views)
    {
        FreeAdTimeViewModel = new(ads);
        if (rewards.AdditionalReward is not { Currencies.IsNothing: false } more)
            return;
        // What there is twice as much of stands behind it: not everything that was won.
        var label = $"{rewards.AdditionalRewardText} <sprite name=\"{(more.Gold > 0 ? "gold" : "trophy")}\">";
        WatchAdButtonVM = WatchAdButton.VM.WithoutFallback(ads, currencies, views, $"{Localizer.L(LC.ADS_BUTTON_WATCH)}\n<size=85%>{label}</size>", $"<size=125%>{label}</size>", () =>
        {
            if (rewards.IsUpgraded)
                return;
            rewards.Upgrade();
            credit.Reward(more);
            IsWatchAdBtnVisible = false;
            UpdateRewards();
        });
        IsWatchAdBtnVisible = Ads.IsSupportedInBuild;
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

    public override void Resume() => resumeCounter++;

    public override void Pause() => hideCounter++;

    protected override void onDispose()
    {
        UnlockNotificationVM?.OnPreShowMeAction -= Leave;
        UnlockNotificationVM?.Dispose();
        WatchAdButtonVM?.Dispose();
        FreeAdTimeViewModel?.Dispose();
        rewards.Dispose();
    }

    /// <summary>Before another screen takes its place.</summary>
    void Leave() => IsExitingView = true;

    void UpdateRewards()
    {
        var main = rewards.Gold > 0 ? Currency.Gold : Currency.Trophy;
        if (rewards.Gold > 0 == rewards.Trophies > 0)
            Log.Error("Exactly one main reward should be set.");
        if (rewards.Currencies.GetAmount(main) is > 0 and var amount)
            MainRewardViewModel = RewardView.VM.ForCurrency(main, amount);

        List<RewardView.VM> extras = [.. RewardView.VM.ForAll(new() { Diamonds = rewards.Diamonds, Souls = rewards.Souls, Portals = rewards.Portals }, rewards.Score)];
        if (extras.Count > 1)
            Log.Error("BattleResult can only display one extra currency reward.");
        ExtraCurrencyRewardViewModel = extras.LastOrDefault();
    }
}
