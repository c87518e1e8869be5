namespace Brindlefog;

/// <summary>
/// A reward on a card that is turned first. Nobody can refuse it: who leaves sees what it was and has it. Where it can be drawn
/// again, another one comes in its place.
/// </summary>
[VMView<TurnedRewardDialog>(IsOverlay = true)]
public abstract class TurnedRewardVM(IViews views, DrawnReward? drawn = null, Action<int>? drawAgain = null) : ViewModel
{
    /// <summary>Time to see what it was, for whoever leaves without turning the card.</summary>
    const double LookTime = 1.5;

    /// <summary>In diamonds.</summary>
    const int RerollCost = 20;

    bool isTakenSoon, isLeft;
    Ads? ads;

    public bool IsRevealed { get; private set => setProperty(ref field, value); }

    /// <summary>Who it turns out to be; none for things, whose cards say it.</summary>
    public virtual string? MinionName => null;

    /// <summary>How often it can still be drawn again.</summary>
    public int RemainingRerolls { get; } = Math.Max(0, drawn?.Rerolls ?? 0);

    /// <summary>Draws again for a film; none where nobody can.</summary>
    public WatchAdButton.VM? WatchAdRerollButtonVM { get; private set; }

    /// <summary>From now on another one costs a film.</summary>
    public void RerollFor(Ads ads, Currencies currencies)
    {
        this.ads = ads;
        if (RemainingRerolls == 0)
            return;
        var label = $"{Localizer.L(LC.POPUP_BUTTON_REROLL)} ({RemainingRerolls})";
        // They are counted together, when one is taken.
        WatchAdRerollButtonVM = WatchAdButton.VM.ForRewards(ads, currencies, views, label, label, RerollCost, onReward: Reroll, countWatchedAds: () => 0);
    }

    public void Reveal() => IsRevealed = true;

    /// <summary>Takes it, but nothing that nobody has had the time to look at.</summary>
    public override void Close()
    {
        if (isTakenSoon)
            return;
        if (IsRevealed)
        {
            Leave(CountAndTake);
            return;
        }
        isTakenSoon = true;
        Reveal();
        TakeLater().Forget();
    }

    /// <summary>Puts it back for another one.</summary>
    public void Reroll()
    {
        if (IsRevealed && RemainingRerolls > 0)
            Leave(() => drawAgain?.Invoke(RemainingRerolls - 1));
    }

    /// <summary>Has it credited.</summary>
    protected abstract void Take();

    protected override void onDispose() => WatchAdRerollButtonVM?.Dispose();

    async Task TakeLater()
    {
        await MainLoop.Current.Delay(LookTime);
        await MainLoop.Current.Until(() => isLeft || IsDisposed || views.IsTop(this));
        Leave(CountAndTake);
    }

    void CountAndTake()
    {
        ads?.IncreaseWatchedAds(drawn is null ? 0 : drawn.StartRerolls - RemainingRerolls);
        Take();
    }

    /// <summary>Only once, and never with what lies above it.</summary>
    void Leave(Action next)
    {
        if (isLeft || IsDisposed || !views.IsTop(this))
            return;
        isLeft = true;
        views.NavigateBack(this);
        next();
    }
}
