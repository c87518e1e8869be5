namespace Brindlefog;

/// <summary>An outside service that the player has to agree to.</summary>
public interface IConsentService : IService
{
    SDKIdentifier Identifier { get; }

    void OnConsentChanged(bool hasConsent);
}

public static class SDKConsentServiceExtension
{
    /// <summary>The stored answer; no until the player has agreed.</summary>
    public static bool HasConsent(this IConsentService adapter) => ServiceManager.GetService<SDKConsentService>().HasUserAllowedToTrack(adapter.Identifier);
}
