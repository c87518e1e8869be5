namespace Brindlefog;

/// <summary>Stores which third-party account is linked to the game's account.</summary>
public sealed class SocialAccountLink(SocialService service, Preferences preferences)
{
    readonly string connected = service.Preference + "_CONNECTED", user = service.Preference + "_TOKEN";

    public bool IsConnected => preferences.GetInt(connected) != 0;

    /// <summary>Kept when the player signs out.</summary>
    public string UserId => preferences.GetText(user);

    public void Connect(string userId)
    {
        preferences.SetInt(connected, 1);
        preferences.SetText(user, userId);
        preferences.Save();
    }

    public void Disconnect()
    {
        preferences.SetInt(connected, 0);
        preferences.Save();
    }
}
