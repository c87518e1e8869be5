namespace Brindlefog;

/// <summary>
/// Whether the player allows third-party services. Without a configured address for analytics nothing leaves the computer, so nobody is
/// asked and every answer is yes.
/// </summary>
public static class ConsentManager
{
    /// <summary>Whether the game asks for consent at all.</summary>
    public static bool IsSupportedInBuild() => ServiceManager.HasService<SDKConsentService>();

    /// <summary>Asks for consent to these services from now on.</summary>
    public static void RequireConsent(Preferences preferences, params ReadOnlySpan<SDKIdentifier> needsConsent)
    {
        foreach (var id in needsConsent)
            RegisterAdapter(id);
        ServiceManager.Register(new SDKConsentService(preferences));
        // For services that show texts of their own. So far none does.
        ServiceManager.Register(new LanguageService());
        ServiceManager.OnRegisteredAll();
    }

    /// <summary>Asks for missing consents, at most once in each run of the program.</summary>
    /// <param name="views">Where the question is shown. If it is null, nobody is asked.</param>
    /// <returns>Always true: the game also starts without any consent.</returns>
    public static async Task<bool> CheckConsent(IViews? views)
    {
        if (!IsSupportedInBuild())
            return true;
        ServiceManager.GetService<SDKConsentService>().Views = views;
        foreach (var service in ServiceManager.GetServices<IInitializeableService>().OrderBy(service => service.Priority))
            if (!service.IsInitialized)
                await service.Initialize();
        return true;
    }

    public static bool HasConsent(SDKIdentifier id) => FindAdapter(id) is not { } adapter || adapter.HasConsent();

    /// <summary>Unregister the handler when you no longer need it. It is never called for a service that needs no consent.</summary>
    public static void RegisterOnConsentChange(SDKIdentifier id, Action<bool> handler) => FindAdapter(id)?.OnConsentChangedEvent += handler;

    public static void UnregisterOnConsentChange(SDKIdentifier id, Action<bool> handler) => FindAdapter(id)?.OnConsentChangedEvent -= handler;

    public static bool IsShouldShowAppPrivacyLink() => IsSupportedInBuild();

    /// <summary>Lets the player change the answers.</summary>
    public static void ShowConsentPopup(IViews views)
    {
        if (IsSupportedInBuild())
            ServiceManager.GetService<SDKConsentService>().ShowConsentPopup(views);
    }

    static ConsentAdapter? FindAdapter(SDKIdentifier id) => ServiceManager.GetServices<ConsentAdapter>().Find(adapter => adapter.Identifier == id);

    static void RegisterAdapter(SDKIdentifier id)
    {
        switch (id)
        {
            case SDKIdentifier.AttributionSDK:
                ServiceManager.Register(new AttributionSDKConsentAdapter());
                break;
            case SDKIdentifier.EngineAds:
                ServiceManager.Register(new EngineAdsConsentAdapter());
                break;
            case SDKIdentifier.EngineAnalytics:
                ServiceManager.Register(new EngineAnalyticsConsentAdapter());
                break;
            case SDKIdentifier.GooglePlayGamesSDK:
                ServiceManager.Register(new GooglePlayGamesSDKConsentAdapter());
                break;
            case SDKIdentifier.GoogleFirebase:
                ServiceManager.Register(new GoogleFirebaseConsentAdapter());
                break;
            case SDKIdentifier.AdvertSDK:
                ServiceManager.Register(new AdvertSDKConsentAdapter());
                break;
            default:
                Log.Error($"SDKIdentifier {id} unknown");
                break;
        }
    }
}
