namespace Brindlefog;

/// <summary>
/// An outside service where players have an account, friends and achievements. The game comes without one; a platform that has
/// some brings them.
/// </summary>
public interface ISocialProvider
{
    SocialService Service { get; }

    /// <summary>From which computers its pictures come. Nothing is ever loaded from anywhere else.</summary>
    IReadOnlyCollection<string> PictureHosts { get; }

    /// <param name="mayAsk">Whether the player may be asked; else only somebody is signed in who has been before.</param>
    /// <returns>None when nobody is.</returns>
    Task<SocialUser?> SignIn(bool mayAsk);

    void SignOut();

    /// <summary>The address of somebody's picture; none when there is none.</summary>
    Task<string?> FindPicture(string userId);

    /// <summary>Raises an achievement to so many percent. It never falls.</summary>
    void SetAchievement(string uniqueId, int percent);

    void ShowAchievements();
}

/// <summary>Who is signed in with an outside service.</summary>
/// <param name="ID">Known to everybody, so it proves nothing.</param>
/// <param name="Token">Shows the game server that it is really this one.</param>
/// <param name="PictureURL">Empty without a picture.</param>
public sealed record SocialUser(string ID, string Name, string Token, string PictureURL = "");
