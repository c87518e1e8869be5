namespace Brindlefog;

/// <summary>A third-party service that needs the player's consent.</summary>
public interface IConsentService : IService
{
    SDKIdentifier Identifier { get; }

    void OnConsentChanged(bool hasConsent);
}

public static class SDKConsentServiceExtension
{
    /// <summary>The stored answer. False until the player has agreed.</summary>
    public static bool HasConsent(this IConsentService adapter) => ServiceManager.GetService<SDKConsentService>().HasUserAllowedToTrack(adapter.Identifier);
}
