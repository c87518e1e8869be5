namespace Brindlefog;

/// <summary>
/// What players get for watching advertisements: boosts, free portals, and whatever a <see cref="WatchAdButton"/> offers. The
/// next advertisement is loaded in advance. During ad-free time players get everything without watching.
/// </summary>
public sealed partial class Ads : ViewModel
{
    /// <summary>Number of fights without an offer after the player has turned one down.</summary>
    public const int PreBattlePopupCooldownLength = 5;

    readonly AdsConfig config;
    readonly AdsData data;
    readonly Func<DateTime> getNow;
    readonly IViews views;
    readonly Func<IShopScreen?> getShop;
    readonly Func<bool> isNewcomer;
    int preBattlePopupCooldown;
    bool isHintDue;

    /// <param name="getNow">The game's clock, in UTC.</param>
    /// <param name="service">Loads and shows the advertisements.</param>
    /// <param name="identifiers">The service's ids for this game; null if it needs none.</param>
    /// <param name="getShop">The shop that sells ad-free time; null while there is none.</param>
    /// <param name="isNewcomer">New players get no offers or hints that they haven't asked for.</param>
    public Ads(
        AdsConfig config, AdsData data, Func<DateTime> getNow, IAdService service, ITolvanConfigManager? identifiers, IViews views, Func<IShopScreen?> getShop,
        Func<bool> isNewcomer)
    {
        (this.config, this.data, this.getNow, this.service, this.identifiers, this.views, this.getShop, this.isNewcomer) =
            (config, data, getNow, service, identifiers, views, getShop, isNewcomer);
        HpBonus = CreateBoost("boost-health", "ads_bonus_hp", config.HpBonus, data.HpBonus);
        SpeedBonus = CreateBoost("boost-speed", "ads_bonus_speed", config.SpeedBonus, data.SpeedBonus);
        AttackBonus = CreateBoost("boost-attack", "ads_bonus_attack", config.AttackBonus, data.AttackBonus);
        SpecialBonus = CreateBoost("boost-special", "ads_bonus_special", config.SpecialBonus, data.SpecialBonus);
        RewardBonus = CreateBoost("boost-gold", "ads_bonus_gold", config.RewardBonus, data.RewardBonus);
        AccelerateBonus = CreateBoost("boost-pace", "ads_bonus_acceleration", config.AccelerateBonus, data.AccelerateBonus, inactiveFactor: 1);
        AdBoni = [HpBonus, SpeedBonus, AttackBonus, SpecialBonus, RewardBonus, AccelerateBonus];
        AdStatBoni = CalculateStatBoni();
        foreach (var boost in AdBoni)
            observe(own(boost), () => AdStatBoni = CalculateStatBoni(), nameof(AdBonus.IsActive));
        UpdateTimes();
        Initialize();
    }

    public static bool IsSupportedInBuild => true;

    public AdBonus HpBonus { get; }

    public AdBonus SpeedBonus { get; }

    public AdBonus AttackBonus { get; }

    public AdBonus SpecialBonus { get; }

    /// <summary>More gold.</summary>
    public AdBonus RewardBonus { get; }

    /// <summary>Faster fights.</summary>
    public AdBonus AccelerateBonus { get; }

    public IReadOnlyList<AdBonus> AdBoni { get; }

    /// <summary>Effect of the running boosts on the player's minions in a fight.</summary>
    public StatBonus AdStatBoni { get; private set => setProperty(ref field, value); }

    /// <summary>Whether the player has agreed to see advertisements.</summary>
    public bool IsActivated
    {
        get => data.IsActivated;
        private set => setProperty(() => data.IsActivated, isActivated => data.IsActivated = isActivated, value);
    }

    public bool IsAdsFreeForever
    {
        get => data.IsAdFreeForever;
        private set => setProperty(() => data.IsAdFreeForever, isForever => data.IsAdFreeForever = isForever, value);
    }

    public TimeSpan RemainingAdsFreeDuration { get; private set => setProperty(ref field, value); }

    public bool IsAdsFreeTimerActive { get; private set => setProperty(ref field, value); }

    /// <summary>Whether rewards need no advertisement, for a while or for ever.</summary>
    public bool IsAdsFreeActive { get; private set => setProperty(ref field, value); }

    public int FreePortalUses
    {
        get => data.FreePortalUses;
        private set => setProperty(() => data.FreePortalUses, uses => data.FreePortalUses = uses, value);
    }

    DateTime NextPortalTime => data.LastPortalTime.AddSeconds(config.PortalRefreshDuration);

    public bool HasFreePortalUse { get; private set => setProperty(ref field, value); }

    public TimeSpan NextFreePortalUseRemainingDuration { get; private set => setProperty(ref field, value); }

    /// <summary>Switched off by the tutorial.</summary>
    public bool AllowPreBattlePopup { get; set; } = true;

    public bool ShouldShowPreBattlePopup =>
        AllowPreBattlePopup && !isNewcomer() && IsAdAvailable && preBattlePopupCooldown == 0 && AdBoni.Any(boost => !boost.IsActive);

    public long DiamondCost => config.DiamondCost;

    public long DiamondCostWithAd => config.DiamondCostWithAd;

    public long DiamondCostPreBattle => config.DiamondCostPreBattle;

    public bool RewardOnError => config.RewardOnError;

    /// <summary>In seconds.</summary>
    public double LongExtendDuration => config.LongExtendDuration;

    /// <summary>In seconds.</summary>
    public double ShortExtendDuration => config.ShortExtendDuration;

    public void Activate() => IsActivated = true;

    /// <summary>Call once per frame.</summary>
    public void Update(double seconds)
    {
        UpdateTimes();
        UpdateLoading(seconds);
        if (isHintDue && views.GetTop() is not (null or IUninterruptibleScreen))
            ShowAdFreeTimeHint();
    }

    /// <summary>Adds ad-free time. Less than 0 seconds means for ever.</summary>
    public void ExtendAdsFreeExpirationDate(double seconds)
    {
        if (seconds < 0)
        {
            IsAdsFreeForever = true;
        }
        else
        {
            data.AdFreeExtensionDate = getNow();
            data.AdFreeExpirationDate = ExpirationTime.Extend(data.AdFreeExpirationDate, data.AdFreeExtensionDate, seconds);
        }
        UpdateFreeTime(getNow());
    }

    /// <summary>For developers.</summary>
    public void RemoveAdsFree()
    {
        data.AdFreeExpirationDate = getNow();
        IsAdsFreeForever = false;
        UpdateFreeTime(getNow());
    }

    public void UseFreePortal()
    {
        if (FreePortalUses < 1)
            return;
        data.LastPortalTime = getNow();
        FreePortalUses--;
        UpdatePortals(getNow());
    }

    public void GainPortalUse() => FreePortalUses = Math.Min(FreePortalUses + 1, config.PortalFreeAdUses);

    /// <summary>Call when the player has turned an offer down.</summary>
    public void StartPreBattlePopupCooldown() => preBattlePopupCooldown = PreBattlePopupCooldownLength;

    /// <summary>Call when a fight begins without an offer.</summary>
    public void DecreasePreBattlePopupCooldown() => preBattlePopupCooldown = Math.Max(0, preBattlePopupCooldown - 1);

    public void ExtendAllBoniALittleBit()
    {
        foreach (var boost in AdBoni)
            boost.ExtendALittleBit();
    }

    /// <summary>Counts watched advertisements. After every few of them a popup points out ad-free time.</summary>
    public void IncreaseWatchedAds(int count)
    {
        if (count < 1 || IsAdsFreeActive)
            return;
        var previous = data.WatchedAds;
        data.WatchedAds += count;
        var interval = Math.Max(1, config.ShowAdFreePopupInterval);
        isHintDue |= data.WatchedAds / interval > previous / interval && !isNewcomer();
    }

    /// <summary>Whether there is a shop that sells ad-free time.</summary>
    public bool HasShop => getShop() is not null;

    /// <summary>Opens the shop at the tab that sells ad-free time.</summary>
    public void OpenAdFreeShop()
    {
        if (getShop() is not { } shop)
            return;
        shop.ShowOtherTab(show: true);
        views.NavigateTo(shop.Screen);
    }

    protected override void onDispose() => ConsentManager.UnregisterOnConsentChange(SDKIdentifier.AdvertSDK, OnConsentChanged);

    AdBonus CreateBoost(string iconName, string keyPrefix, AdBonusConfig boost, AdBonusData boostData, int inactiveFactor = 0) =>
        new(iconName, keyPrefix, config, boost, boostData, getNow, inactiveFactor);

    StatBonus CalculateStatBoni()
    {
        return new(GetMultiplier(HpBonus), GetMultiplier(SpeedBonus), GetMultiplier(AttackBonus), GetMultiplier(SpecialBonus));

        static float GetMultiplier(AdBonus boost) => 1 + boost.ActiveBonusFactor / 100;
    }

    void UpdateTimes()
    {
        // Runs in every frame, where foreach would allocate an enumerator.
        for (var i = 0; i < AdBoni.Count; i++)
            AdBoni[i].Update();
        var now = getNow();
        UpdateFreeTime(now);
        UpdatePortals(now);
    }

    void UpdateFreeTime(DateTime now)
    {
        if (ExpirationTime.WasClockAhead(data.AdFreeExtensionDate, now))
        {
            data.AdFreeExpirationDate = ExpirationTime.Correct(data.AdFreeExpirationDate, data.AdFreeExtensionDate, now);
            data.AdFreeExtensionDate = now;
        }
        RemainingAdsFreeDuration = ClockCorrection.GetRemaining(data.AdFreeExpirationDate, now);
        IsAdsFreeTimerActive = RemainingAdsFreeDuration > TimeSpan.Zero;
        IsAdsFreeActive = IsAdsFreeTimerActive || IsAdsFreeForever;
    }

    /// <summary>All free portals return together, some time after the last one was used.</summary>
    void UpdatePortals(DateTime now)
    {
        data.LastPortalTime = ClockCorrection.ClampStart(data.LastPortalTime, now);
        // Adds one in each frame until all are back.
        if (now > NextPortalTime && data.FreePortalUses != config.PortalFreeAdUses)
            GainPortalUse();
        HasFreePortalUse = data.FreePortalUses > 0;
        NextFreePortalUseRemainingDuration = ClockCorrection.GetRemaining(NextPortalTime, now);
    }

    void ShowAdFreeTimeHint()
    {
        isHintDue = false;
        if (IsAdsFreeActive || getShop() is not { } shop)
            return;
        views.ShowPopup(new PopupUI.VM(
            Localizer.L(LC.ADS_HINT_REMOVE), Localizer.L(LC.ADS_HINT_ADFREE),
            [
                new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_SHOP), () =>
                {
                    shop.ShowOtherTab(show: true);
                    views.NavigateBack(typeof(MapUI.VM));
                    views.NavigateTo(shop.Screen);
                }, ButtonSFX.SoundType.Open),
            ],
            showCloseBtn: true));
    }
}
