namespace Brindlefog;

/// <summary>
/// Asks players how they like the game, when something has just gone well. Who likes it is sent to the page of the game, and who
/// doesn't to where they can say why.
/// </summary>
public sealed class Rating : ViewModel
{
    /// <summary>Milliseconds until the question comes up: first the player sees what has gone well.</summary>
    const double LookTime = 100;

    /// <summary>The same after a reset: until the fog has gone and all souls have arrived.</summary>
    const double ResetTime = 4000;

    /// <summary>Milliseconds until it is tried again while somebody is busy.</summary>
    const double Patience = 500;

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
    /// <param name="isTutorialComplete">Before that, nobody is asked.</param>
    /// <param name="isOnMap">Elsewhere the player is in the middle of something.</param>
    /// <param name="pages">Knows the two pages.</param>
    /// <param name="openAddress">Opens a page outside the game.</param>
    public Rating(
        RatingConfig config, RatingData data, IViews views, Func<DateTime> getNow, Func<bool> isTutorialComplete, Func<bool> isOnMap,
        ITolvanConfigManager? pages, Action<string> openAddress)
    {
        (this.config, this.data, this.views, this.getNow) = (config, data, views, getNow);
        (this.isTutorialComplete, this.isOnMap, this.pages, this.openAddress) = (isTutorialComplete, isOnMap, pages, openAddress);
        question = own(new RatingPopupUI.VM(this, views));
    }

    public bool IsRated { get => data.IsRated; private set => setProperty(() => data.IsRated, isRated => data.IsRated = isRated, value); }

    /// <summary>In stars; 0 for none.</summary>
    public int GivenRating { get => data.GivenRating; private set => setProperty(() => data.GivenRating, stars => data.GivenRating = stars, value); }

    /// <summary>The player never wants to be asked again.</summary>
    public bool IsNever { get => data.IsNever; private set => setProperty(() => data.IsNever, isNever => data.IsNever = isNever, value); }

    /// <summary>Where nobody takes stars, nobody is asked for them.</summary>
    public bool CanShowRatingPopup => pages is { MarketUrl.Length: > 0 } && !IsRated && !IsNever && isTutorialComplete() && IsTimeForPopup;

    public bool IsTimeForPopup => !isWaiting && getNow() > NextPopupDate;

    /// <summary>The first question of a run may come at any time.</summary>
    public DateTime NextPopupDate => lastPopupDate.AddSeconds(config.MinDelayBetweenPopups);

    /// <summary>Listens to the feed.</summary>
    public void Track(StatisticType statistic, int amount)
    {
        var isGoodMoment = statistic is StatisticType.UpgradeMinion or StatisticType.UpgradeArtefact or StatisticType.WonPVPBattle
            or StatisticType.CollectResetSoul or StatisticType.CollectGoldInGoldmine or StatisticType.CollectDiamondsInDiamondmine
            or StatisticType.CollectSoulsInSoulmine or StatisticType.CollectPortalsInPortalmine;
        if (isGoodMoment && CanShowRatingPopup)
            ShowRatingPopup(statistic == StatisticType.CollectResetSoul ? ResetTime : LookTime);
    }

    public void ShowRatingPopup(double delay = LookTime)
    {
        isWaiting = true;
        runDelayed(Ask, delay);
    }

    public void Rate(int stars) => GivenRating = stars;

    /// <summary>Leads to one of the two pages.</summary>
    public void ConfirmRating()
    {
        if (GivenRating == 0)
            return;
        IsRated = true;
        if ((GivenRating <= config.BadRating ? pages?.FeedBackUrl : pages?.MarketUrl) is { Length: > 0 } page)
            openAddress(page);
    }

    public void RateNever() => IsNever = true;

    /// <summary>Not in a fight, and not while somebody holds the button of an upgrade.</summary>
    void Ask()
    {
        if (IsDisposed)
            return;
        if (!isOnMap())
        {
            runDelayed(Ask, Patience);
            return;
        }
        (isWaiting, lastPopupDate) = (false, getNow());
        views.NavigateTo(question);
    }
}
