namespace Brindlefog;

/// <summary>Stores which third-party account is linked to the game's account.</summary>
public sealed class SocialAccountLink(SocialService service, Preferences preferences)
{
    // The entry that ends in _TOKEN holds the user's id.
    readonly string connectedKey = service.Preference + "_CONNECTED", userIdKey = service.Preference + "_TOKEN";

    public bool IsConnected => preferences.GetInt(connectedKey) != 0;

    /// <summary>Kept when the player signs out.</summary>
    public string UserId => preferences.GetText(userIdKey);

    public void Connect(string userId)
    {
        preferences.SetInt(connectedKey, 1);
        preferences.SetText(userIdKey, userId);
        preferences.Save();
    }

    public void Disconnect()
    {
        preferences.SetInt(connectedKey, 0);
        preferences.Save();
    }
}
