namespace Brindlefog.Utilities;

/// <summary>The names that services use for operating systems and app stores.</summary>
public static class OsAndStoreHelper
{
    public const string Android = "android";
    public const string IOS = "ios";
    public const string Windows = "windows";

    public static readonly AppStoreObject AmazonStore = new() { Name = "amazon", Url = "https://www.amazon.com", Scheme = "amzn://" };
    public static readonly AppStoreObject AppleStore = new() { Name = "apple", Url = "https://www.apple.com", Scheme = "itms-apps://" };
    public static readonly AppStoreObject GoogleStore = new() { Name = "google", Url = "https://play.google.com", Scheme = "market://" };
    public static readonly AppStoreObject SteamStore = new() { Name = "steam", Url = "https://store.steampowered.com", Scheme = "steam://" };

    /// <summary>Every desktop is "windows".</summary>
    public static string OS => OperatingSystem.IsIOS() ? IOS : OperatingSystem.IsAndroid() ? Android : Windows;

    public static AppStoreObject AppStore => GetAppStore(Device.MachineName);

    /// <summary>Amazon's store for Amazon's devices, and Google's for all others, even desktops.</summary>
    /// <param name="model">The name of the device.</param>
    public static AppStoreObject GetAppStore(string model) =>
        model.Contains("Amazon", StringComparison.Ordinal) ? AmazonStore : GoogleStore;
}
