namespace Brindlefog;

/// <summary>
/// Asks players for a rating when something has just gone well. Good ratings lead to the store page of the game, bad ones to a
/// page for feedback.
/// </summary>
public sealed class Rating : ViewModel
{
    /// <summary>Milliseconds until the question appears, so that the player first sees what went well.</summary>
    const double DefaultDelay = 100;

    /// <summary>Milliseconds until the question appears after a reset, whose animation takes longer.</summary>
    const double ResetDelay = 4000;

    /// <summary>Milliseconds until the next attempt while the player isn't on the map.</summary>
    const double RetryInterval = 500;

    readonly RatingConfig config;
    readonly RatingData data;
    readonly IViews views;
    readonly Func<DateTime> getNow;
    readonly Func<bool> isTutorialComplete, isOnMap;
    readonly ITolvanConfigManager? pages;
    readonly Action<string> openAddress;
    readonly RatingPopupUI.VM question;
    DateTime lastPopupDate;
    bool isWaiting;

    /// <param name="getNow">The game's clock, in UTC.</param>
    /// <param name="isTutorialComplete">The question only appears after it.</param>
    /// <param name="isOnMap">Elsewhere the question would interrupt the player.</param>
    /// <param name="pages">Addresses of the two pages. Without them there is no question.</param>
    /// <param name="openAddress">Opens a page in the browser.</param>
    public Rating(
        RatingConfig config, RatingData data, IViews views, Func<DateTime> getNow, Func<bool> isTutorialComplete, Func<bool> isOnMap,
        ITolvanConfigManager? pages, Action<string> openAddress)
    {
        (this.config, this.data, this.views, this.getNow) = (config, data, views, getNow);
        (this.isTutorialComplete, this.isOnMap, this.pages, this.openAddress) = (isTutorialComplete, isOnMap, pages, openAddress);
        question = own(new RatingPopupUI.VM(this, views));
    }

    public bool IsRated { get => data.IsRated; private set => setProperty(() => data.IsRated, isRated => data.IsRated = isRated, value); }

    /// <summary>From 1 to 5 stars; 0 for none.</summary>
    public int GivenRating { get => data.GivenRating; private set => setProperty(() => data.GivenRating, stars => data.GivenRating = stars, value); }

    /// <summary>The player doesn't want to be asked again.</summary>
    public bool IsNever { get => data.IsNever; private set => setProperty(() => data.IsNever, isNever => data.IsNever = isNever, value); }

    /// <summary>False if there is no store page.</summary>
    public bool CanShowRatingPopup => pages is { MarketUrl.Length: > 0 } && !IsRated && !IsNever && isTutorialComplete() && IsTimeForPopup;

    public bool IsTimeForPopup => !isWaiting && getNow() > NextPopupDate;

    /// <summary>Not saved, so the first question after a start can come at any time.</summary>
    public DateTime NextPopupDate => lastPopupDate.AddSeconds(config.MinDelayBetweenPopups);

    public void Track(StatisticType statistic, int amount)
    {
        var isGoodMoment = statistic is StatisticType.UpgradeMinion or StatisticType.UpgradeArtefact or StatisticType.WonPVPBattle
            or StatisticType.CollectResetSoul or StatisticType.CollectGoldInGoldmine or StatisticType.CollectDiamondsInDiamondmine
            or StatisticType.CollectSoulsInSoulmine or StatisticType.CollectPortalsInPortalmine;
        if (isGoodMoment && CanShowRatingPopup)
            ShowRatingPopup(statistic == StatisticType.CollectResetSoul ? ResetDelay : DefaultDelay);
    }

    public void ShowRatingPopup(double delay = DefaultDelay)
    {
        isWaiting = true;
        runDelayed(Ask, delay);
    }

    /// <summary>Stores the stars. Call <see cref="ConfirmRating"/> next.</summary>
    public void Rate(int stars) => GivenRating = stars;

    /// <summary>Opens the store page or the page for feedback. The player isn't asked again.</summary>
    public void ConfirmRating()
    {
        if (GivenRating == 0)
            return;
        IsRated = true;
        if ((GivenRating <= config.BadRating ? pages?.FeedBackUrl : pages?.MarketUrl) is { Length: > 0 } page)
            openAddress(page);
    }

    public void RateNever() => IsNever = true;

    /// <summary>Waits until the player is on the map, and not in a fight or in the middle of an upgrade.</summary>
    void Ask()
    {
        if (IsDisposed)
            return;
        if (!isOnMap())
        {
            runDelayed(Ask, RetryInterval);
            return;
        }
        (isWaiting, lastPopupDate) = (false, getNow());
        views.NavigateTo(question);
    }
}
