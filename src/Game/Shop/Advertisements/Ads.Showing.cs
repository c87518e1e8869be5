namespace Brindlefog;

public sealed partial class Ads
{
    /// <summary>Seconds until the next attempt to load an advertisement. Doubled after each failure.</summary>
    const double MinRetryDelay = 5, MaxRetryDelay = 300;

    /// <summary>Empty, because no external service is tested.</summary>
    static readonly IReadOnlyList<string> testDeviceIds = [];

    readonly IAdService service;
    readonly ITolvanConfigManager? identifiers;

    /// <summary>The service may call back on other threads. Everything here runs on this one.</summary>
    readonly SynchronizationContext? gameThread = SynchronizationContext.Current;

    IRewardedAd? loadedAd;
    bool isPersonalised;
    double timeUntilRetry, nextRetryDelay = MinRetryDelay;

    public bool IsInitialized { get; private set => setProperty(ref field, value); }

    public bool IsLoadingAd { get; private set => setProperty(ref field, value); }

    public bool IsAdAvailable { get; private set => setProperty(ref field, value); }

    /// <summary>Shows the loaded advertisement.</summary>
    /// <param name="onShow">Called when it has begun.</param>
    /// <param name="onReward">Called once if it was watched to its end.</param>
    /// <param name="onError">Called if it can't be shown.</param>
    /// <param name="watchedAds">How many watched advertisements it counts as.</param>
    public void Show(Action? onShow, Action? onReward, Action? onError, int watchedAds)
    {
        if (loadedAd is not { } ad || !service.CanShow(ad))
        {
            DiscardAndPreload(loadedAd);
            SafeInvoker.Run(onError, nameof(onError));
            return;
        }
        var (isEarned, isOver) = (false, false);
        ad.Opened += () => RunOnGameThread(() =>
        {
            DiscardAndPreload(ad);
            SafeInvoker.Run(onShow, nameof(onShow));
        });
        ad.FailedToShow += error => RunOnGameThread(() =>
        {
            if (isOver)
                return;
            isOver = true;
            Log.Warning($"An advertisement could not be shown: {error}");
            DiscardAndPreload(ad);
            SafeInvoker.Run(onError, nameof(onError));
        });
        ad.Closed += () => RunOnGameThread(() =>
        {
            if (isOver)
                return;
            isOver = true;
            DiscardAndPreload(ad);
            // Counts even if it was closed early.
            IncreaseWatchedAds(watchedAds);
        });
        service.Show(ad, () => RunOnGameThread(() =>
        {
            if (isEarned)
                return;
            isEarned = true;
            SafeInvoker.Run(onReward, nameof(onReward));
        }));
    }

    /// <summary>Applies the volume of the game to advertisements.</summary>
    public void ApplyVolumeOf(Settings settings) => observe(settings, its =>
    {
        service.SetAppMuted(its.SfxVolume <= 0);
        service.SetAppVolume(its.NormalizedSfxVolume);
    });

    public void OnConsentChanged(bool hasConsent) => isPersonalised = hasConsent;

    void Initialize()
    {
        ConsentManager.RegisterOnConsentChange(SDKIdentifier.AdvertSDK, OnConsentChanged);
        isPersonalised = ConsentManager.HasConsent(SDKIdentifier.AdvertSDK);
        service.Initialize(() => RunOnGameThread(() =>
        {
            service.SetRequestConfiguration(new(testDeviceIds, IsChildDirected: false, IsUnderAgeOfConsent: false));
            PreloadAd();
            IsInitialized = true;
        }));
    }

    /// <summary>Discards an advertisement and loads the next one, even while this one is still on screen.</summary>
    void DiscardAndPreload(IRewardedAd? ad)
    {
        if (loadedAd == ad)
        {
            loadedAd = null;
            IsAdAvailable = false;
        }
        PreloadAd();
    }

    void PreloadAd()
    {
        if (!IsLoadingAd && !IsAdAvailable && timeUntilRetry <= 0)
            LoadAd();
    }

    void LoadAd()
    {
        IsLoadingAd = true;
        var isCompleted = false;
        service.Load(identifiers?.AdvertRewardUnitId, service.BuildRequest(isPersonalised ? "0" : "1"), (ad, error) => RunOnGameThread(() =>
        {
            if (isCompleted)
                return;
            isCompleted = true;
            OnAdLoaded(ad, error);
        }));
    }

    void OnAdLoaded(IRewardedAd? ad, string? error)
    {
        IsLoadingAd = false;
        if (ad is null || error is not null)
        {
            Log.Info($"No advertisement: {error}");
            timeUntilRetry = nextRetryDelay;
            nextRetryDelay = Math.Min(2 * nextRetryDelay, MaxRetryDelay);
            return;
        }
        nextRetryDelay = MinRetryDelay;
        loadedAd = ad;
        IsAdAvailable = true;
    }

    void UpdateLoading(double seconds)
    {
        timeUntilRetry = Math.Max(0, timeUntilRetry - seconds);
        if (IsInitialized)
            PreloadAd();
    }

    void RunOnGameThread(Action action)
    {
        if (gameThread is null || SynchronizationContext.Current == gameThread)
            Run();
        else
            gameThread.Post(_ => Run(), null);

        void Run()
        {
            // After a restart of the game another instance is responsible.
            if (!IsDisposed)
                SafeInvoker.Run(action, nameof(Ads));
        }
    }
}
