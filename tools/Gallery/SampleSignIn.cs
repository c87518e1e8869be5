/*
 * Acts as a social service without a network: the name decides whether signing in yields a user,
 * and the other actions do nothing.
 */
namespace Gallery;

/// <summary>An external service where the player is signed in at once.</summary>
sealed class SampleSignIn(SocialService service, string? name) : ISocialProvider
{
    public SocialService Service => service;

    public IReadOnlyCollection<string> PictureHosts => [];

    /// <summary>
    /// Completes at once, whatever mayAsk is. A null name yields no user.
    /// </summary>
    public Task<SocialUser?> SignIn(bool mayAsk) => Task.FromResult(name is null ? null : new SocialUser("7", name, "proof"));

    public void SignOut()
    {
    }

    public Task<string?> FindPicture(string userId) => Task.FromResult<string?>(null);

    public void SetAchievement(string uniqueId, int percent)
    {
    }

    public void ShowAchievements()
    {
    }
}
