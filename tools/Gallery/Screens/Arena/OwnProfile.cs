/*
 * Shows the player's own profile, with pictures and frames to choose from. All entries use
 * OwnProfile.Open, and differ in the services they pass or in a click after the screen has opened.
 */
namespace Gallery;

sealed class OwnProfile() : Entry("Screens")
{
    public override Node Create() => Open();

    /// <summary>For a player who has won a few pictures and frames.</summary>
    internal static Node Open(params IReadOnlyList<ISocialProvider> services)
    {
        var shell = new SampleShell(server: new SampleServer(), services: services);
        // Signs in to one supported account at most, and to none if no services were passed. The
        // result isn't awaited.
        shell.Features.SocialAccounts.FirstOrDefault(account => account.IsSupported)?.SignIn().Forget();
        var profile = shell.Features.PlayerProfile;
        // Each frame comes with the picture whose id is higher by 20: frame 6 with picture 26.
        foreach (var id in (int[])[6, 13, 3, 10, 4, 8, 11, 14, 9, 5])
        {
            profile.UnlockProfileFrame(id);
            profile.UnlockProfilePicture(id + 20);
        }
        // Picture 5 is outside the loop's range of 23 to 34, so it is unlocked separately before
        // it's selected.
        profile.UnlockProfilePicture(5);
        (profile.SelectedProfilePicture, profile.SelectedProfileFrame) = (5, 6);
        (profile.SelectedProfileFirstName, profile.SelectedProfileSecondName) = ("Soggy", "Turnip");
        return shell.Show(shell.Home(), shell.Profile());
    }
}

/// <summary>With external services, one of them signed in.</summary>
sealed class OwnProfileWithAccounts() : Entry("Screens")
{
    /// <summary>
    /// The null name makes the second service yield no user.
    /// </summary>
    public override Node Create() => OwnProfile.Open(new SampleSignIn(SocialService.Facebook, "Meg Moss"), new SampleSignIn(SocialService.GooglePlay, null));
}

/// <summary>The same portrait in every frame.</summary>
sealed class ProfileFrames() : Entry("Screens")
{
    public override Node Create() => OwnProfile.Open();

    /// <summary>
    /// Single throws unless there is exactly one match, so a second button in the scroller would
    /// break this entry.
    /// </summary>
    public override void Use(TestStage stage, Node shown) => stage.Click(shown.FindDescendants<ProfileScroller>().Single().FindDescendants<TextButton>().Single());
}
