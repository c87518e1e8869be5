namespace Brindlefog;

/// <summary>
/// Represents one third-party service and raises an event when the player changes the consent for it. Each has a type of its own, because
/// <see cref="ServiceManager"/> keeps only one service of a type.
/// </summary>
public abstract class ConsentAdapter(SDKIdentifier identifier) : IConsentService
{
    public event Action<bool>? OnConsentChangedEvent;

    public SDKIdentifier Identifier => identifier;

    public void OnConsentChanged(bool hasConsent) => OnConsentChangedEvent?.Invoke(hasConsent);
}

public sealed class AttributionSDKConsentAdapter() : ConsentAdapter(SDKIdentifier.AttributionSDK);

public sealed class EngineAdsConsentAdapter() : ConsentAdapter(SDKIdentifier.EngineAds);

public sealed class EngineAnalyticsConsentAdapter() : ConsentAdapter(SDKIdentifier.EngineAnalytics);

public sealed class GooglePlayGamesSDKConsentAdapter() : ConsentAdapter(SDKIdentifier.GooglePlayGamesSDK);

public sealed class GoogleFirebaseConsentAdapter() : ConsentAdapter(SDKIdentifier.GoogleFirebase);

public sealed class AdvertSDKConsentAdapter() : ConsentAdapter(SDKIdentifier.AdvertSDK);
