namespace Brindlefog;

/// <summary>The game isn't sold in that shop, so there is no connection to it.</summary>
public static class SteamManager
{
    public static bool Initialized => false;

    public static object? Instance => null;
}
