namespace Brindlefog;

/// <summary>What the game knows of an outside service, whether there is a way to it or not.</summary>
/// <param name="Source">As which the player can be seen by it.</param>
/// <param name="Context">By which the game server knows it.</param>
/// <param name="Preference">Before the names of what is remembered about it.</param>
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

    /// <summary>In the order in which somebody without an account is looked for.</summary>
    public static IReadOnlyList<SocialService> All { get; } = [Facebook, GooglePlay, Ios];
}

/// <summary>As whom the others see a player. Saves hold the numbers.</summary>
public enum ProfileSource
{
    /// <summary>By the name and the picture that were chosen in the game.</summary>
    Default = 0,
    GooglePlay = 1,
    Facebook = 2,
    Ios = 3,
}
