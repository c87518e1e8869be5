namespace Brindlefog;

/// <summary>The third-party services that may need the player's consent. This game only asks for <see cref="AttributionSDK"/>.</summary>
public enum SDKIdentifier
{
    AttributionSDK = 0,
    EngineAds = 1,
    EngineAnalytics = 2,
    GooglePlayGamesSDK = 3,
    GoogleFirebase = 4,
    AdvertSDK = 5,
}
