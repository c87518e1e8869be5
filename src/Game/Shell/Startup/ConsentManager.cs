namespace Brindlefog.Shell.Startup;

/// <summary>
/// Whether the player lets an outside service be used. This game has none that leaves the computer, so nobody is asked and
/// every answer is yes.
/// </summary>
public static class ConsentManager
{
    public static bool ShouldShowAppPrivacyLink => false;

    public static Task<bool> CheckConsent() => Task.FromResult(true);

    public static bool HasConsent(SDKIdentifier _) => true;
}
