namespace Brindlefog;

/// <summary>
/// Whether the player lets an outside service be used. Where no address for figures about play is set, nothing leaves the
/// computer: nobody is asked, and every answer is yes.
/// </summary>
public static class ConsentManager
{
    public static bool IsSupportedInBuild() => ServiceManager.HasService<SDKConsentService>();

    /// <summary>From now on the player is asked for these services.</summary>
    public static void Support(Preferences preferences, params ReadOnlySpan<SDKIdentifier> needsConsent)
    {
        foreach (var id in needsConsent)
            RegisterAdapter(id);
        ServiceManager.Register(new SDKConsentService(preferences));
        ServiceManager.Register(new LanguageService());
        ServiceManager.OnRegisteredAll();
    }

    /// <summary>Asks what has to be asked. Whoever has answered in this run of the program isn't asked again.</summary>
    /// <param name="views">Where the question comes up.</param>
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

    /// <summary>Whoever registers a handler takes it away again when he goes. One for a service that nobody is asked about is never called.</summary>
    public static void RegisterOnConsentChange(SDKIdentifier id, Action<bool> handler) => FindAdapter(id)?.OnConsentChangedEvent += handler;

    public static void UnregisterOnConsentChange(SDKIdentifier id, Action<bool> handler) => FindAdapter(id)?.OnConsentChangedEvent -= handler;

    public static bool IsShouldShowAppPrivacyLink() => IsSupportedInBuild();

    /// <summary>Lets the player change his mind.</summary>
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
