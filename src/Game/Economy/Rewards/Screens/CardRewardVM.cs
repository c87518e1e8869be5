namespace Brindlefog;

/// <summary>
/// A reward on a card that lies face down until the player turns it. The player can't refuse it: closing the dialog takes it. Some can be rerolled.
/// </summary>
/// <param name="reroll">Called with the number of rerolls that remain. Null if this kind of reward has none.</param>
[VMView<CardRewardDialog>(IsOverlay = true)]
public abstract class CardRewardVM(IViews views, SeededReward? seededReward = null, Action<int>? reroll = null) : ViewModel
{
    /// <summary>Seconds for which the card is shown if the player leaves without turning it.</summary>
    const double LookTime = 1.5;

    /// <summary>Diamonds instead of the advertisement, once <see cref="WatchAdButton.VM.Mode.Purchase"/> is in use.</summary>
    const int RerollCost = 20;

    bool isClosing, isClosed;
    Ads? ads;

    public bool IsRevealed { get; private set => setProperty(ref field, value); }

    /// <summary>Becomes the title of the dialog when the card is turned. Null for other rewards: their name is on the card.</summary>
    public virtual string? MinionName => null;

    public int RemainingRerolls { get; } = Math.Max(0, seededReward?.Rerolls ?? 0);

    /// <summary>Rerolls after an advertisement; null if that isn't possible.</summary>
    public WatchAdButton.VM? WatchAdRerollButtonVM { get; private set; }

    /// <summary>Offers a reroll in return for an advertisement.</summary>
    public void OfferAdReroll(Ads ads, Currencies currencies)
    {
        this.ads = ads;
        if (RemainingRerolls == 0)
            return;
        var label = $"{Localizer.L(LC.POPUP_BUTTON_REROLL)} ({RemainingRerolls})";
        // All watched advertisements are counted when the player takes a card.
        WatchAdRerollButtonVM = WatchAdButton.VM.ForRewards(ads, currencies, views, label, label, RerollCost, onReward: Reroll, countWatchedAds: () => 0);
    }

    public void Reveal() => IsRevealed = true;

    /// <summary>Takes the reward. If the card wasn't turned yet, the player first gets some time to look at it.</summary>
    public override void Close()
    {
        if (isClosing)
            return;
        if (IsRevealed)
        {
            CloseAndRun(CountAndTake);
            return;
        }
        isClosing = true;
        Reveal();
        TakeLater().Forget();
    }

    public void Reroll()
    {
        if (IsRevealed && RemainingRerolls > 0)
            CloseAndRun(() => reroll?.Invoke(RemainingRerolls - 1));
    }

    /// <summary>Credits the reward.</summary>
    protected abstract void Take();

    protected override void onDispose() => WatchAdRerollButtonVM?.Dispose();

    async Task TakeLater()
    {
        await MainLoop.Current.Delay(LookTime);
        await MainLoop.Current.Until(() => isClosed || IsDisposed || views.IsTop(this));
        CloseAndRun(CountAndTake);
    }

    void CountAndTake()
    {
        var usedRerolls = (seededReward?.StartRerolls ?? 0) - RemainingRerolls;
        ads?.IncreaseWatchedAds(usedRerolls);
        Take();
    }

    /// <summary>Does nothing if the dialog was closed before or another view is above it.</summary>
    void CloseAndRun(Action action)
    {
        if (isClosed || IsDisposed || !views.IsTop(this))
            return;
        isClosed = true;
        views.NavigateBack(this);
        action();
    }
}
