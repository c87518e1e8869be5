namespace Brindlefog;

/// <summary>Describes a third-party service, even if this build can't connect to it.</summary>
/// <param name="Context">Its name on the game server.</param>
/// <param name="Preference">Prefix of its entries in the preferences.</param>
public sealed record SocialService(
    ProfileSource Source, string Context, string Preference, string NameKey, string SignInFailedKey, string AlreadyConnectedKey)
{
    public static SocialService Facebook { get; } = new(
        ProfileSource.Facebook, "facebook", "FACEBOOK", LC.PROFILE_SETTINGS_SOCIAL_FACEBOOK, LC.PROFILE_SETTINGS_SOCIAL_CONNECTION_FAILED_FACEBOOK,
        LC.PROFILE_SETTINGS_SOCIAL_ALREADYCONNCTED_FACEBOOK);

    public static SocialService GooglePlay { get; } = new(
        ProfileSource.GooglePlay, "googleplay", "GOOGLE_PLAY", LC.PROFILE_SETTINGS_SOCIAL_GOOGLE, LC.PROFILE_SETTINGS_SOCIAL_CONNECTION_FAILED_GOOGLE,
        LC.PROFILE_SETTINGS_SOCIAL_ALREADYCONNCTED_GOOGLE);

    public static SocialService Ios { get; } = new(
        ProfileSource.Ios, "ios", "IOS", LC.PROFILE_SETTINGS_SOCIAL_IOS, LC.PROFILE_SETTINGS_SOCIAL_CONNECTION_FAILED_IOS,
        LC.PROFILE_SETTINGS_SOCIAL_ALREADYCONNCTED_IOS);

    /// <summary>In the order in which they are tried when this installation has lost its account.</summary>
    public static IReadOnlyList<SocialService> All { get; } = [Facebook, GooglePlay, Ios];
}

/// <summary>Where a player's public name and picture come from. Saves contain the numbers.</summary>
public enum ProfileSource
{
    /// <summary>The name and the picture chosen in the game.</summary>
    Default = 0,
    GooglePlay = 1,
    Facebook = 2,
    Ios = 3,
}
