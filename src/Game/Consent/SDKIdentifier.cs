namespace Brindlefog;

/// <summary>The outside services that a player would have to agree to.</summary>
public enum SDKIdentifier
{
    AttributionSDK = 0,
    EngineAds = 1,
    EngineAnalytics = 2,
    GooglePlayGamesSDK = 3,
    GoogleFirebase = 4,
    AdvertSDK = 5,
}
