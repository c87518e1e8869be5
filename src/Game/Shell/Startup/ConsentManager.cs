namespace Brindlefog;

/// <summary>
/// Whether the player lets an outside service be used. This game has none that leaves the computer, so nobody is asked and
/// every answer is yes.
/// </summary>
public static class ConsentManager
{
    public static bool IsSupportedInBuild() => false;

    public static Task<bool> CheckConsent() => Task.FromResult(true);

    public static bool HasConsent(SDKIdentifier _) => true;

    /// <summary>An answer that nobody is asked for never changes.</summary>
    public static void RegisterOnConsentChange(SDKIdentifier id, Action<bool> handler)
    {
    }

    public static bool IsShouldShowAppPrivacyLink() => false;

    public static void ShowConsentPopup()
    {
    }
}
