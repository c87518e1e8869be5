namespace Brindlefog;

/// <summary>A third-party service with accounts, friends and achievements. The game has none; platforms can add some.</summary>
public interface ISocialProvider
{
    SocialService Service { get; }

    /// <summary>The hosts of its pictures. Pictures are never loaded from anywhere else.</summary>
    IReadOnlyCollection<string> PictureHosts { get; }

    /// <param name="mayAsk">Whether to show a dialog. Without one, only a player who was signed in before is signed in.</param>
    /// <returns>Null if nobody is signed in.</returns>
    Task<SocialUser?> SignIn(bool mayAsk);

    void SignOut();

    /// <summary>The address of a user's picture, or null.</summary>
    Task<string?> FindPicture(string userId);

    /// <summary>Raises an achievement to this percentage. It never decreases.</summary>
    /// <param name="percent">Above 100 if the player has done more than required.</param>
    void SetAchievement(string uniqueId, int percent);

    void ShowAchievements();
}

/// <summary>A user who is signed in to a third-party service.</summary>
/// <param name="ID">Public, so it proves nothing.</param>
/// <param name="Token">Proves the user's identity to the game server.</param>
/// <param name="PictureURL">Empty without a picture.</param>
public sealed record SocialUser(string ID, string Name, string Token, string PictureURL = "");
