/*
 * Tests a player's own profile in a running session: choosing a name and picture, and switching to
 * another account by id and PIN. The constructor starts the game, so each test begins while it is
 * being played. Changes go through Profile, are saved or published, and are then read back from
 * the server. The switch takes effect in two steps, first ChangeProfile and then a restart, and
 * the last test examines what the old game does in between.
 */
namespace Brindlefog.Tests;

public sealed class PlayerProfileTests : IDisposable
{
    readonly TestSession game = new();

    public PlayerProfileTests() => game.Play();

    /// <summary>
    /// Looked up on each use, because a restart replaces the session's features and a stored
    /// reference would still point to the old game.
    /// </summary>
    PlayerProfile Profile => game.Session.Features.PlayerProfile;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_new_player_has_a_name_and_a_picture_and_changes_are_published()
    {
        Assert.Contains(Profile.SelectedProfileFirstName, Profile.PossibleFirstNames);
        Assert.Contains(Profile.SelectedProfilePicture, Profile.UnlockedPictures);

        Profile.SelectedProfileFirstName = "Sir";
        Profile.SelectedProfileSecondName = "Wick";
        Profile.UnlockProfilePicture(77);
        // The second call is deliberate: the picture must be listed once, as the last assertion
        // checks.
        Profile.UnlockProfilePicture(77);
        Profile.SelectedProfilePicture = 77;
        // The published profile is read from the server below, so saving has to be finished first.
        game.Stage.Run(game.Session.Save());
        var seen = game.Stage.Run(Profile.GetPublicProfileDataForUser(game.Initializer.UserId!));
        Assert.Equal(("Sir Wick", 77), (seen!.Name, seen.ProfilePicture));
        Assert.Single(Profile.UnlockedPictures, 77);
    }

    [Theory]
    [InlineData(401, LC.PROFILE_SETTINGS_TRANSFER_FAILED_DESCRIPTION)]
    [InlineData(403, LC.POPUP_BODY_BANNED)]
    [InlineData(429, LC.PROFILE_SETTINGS_TRANSFER_TOO_MANY)]
    [InlineData(500, LC.CONNECTION_POPUP_DESCRIPTION)]
    public void A_failed_switch_to_another_account_shows_the_reason(int status, string reason)
    {
        // The login is refused with this status before the switch begins. Each status must lead to
        // its own text, for example 429 to the one about too many attempts.
        game.ForcedStatuses["POST /users/login"] = status;
        var profile = new PlayerProfileUI.VM(Profile, [], () => { }, () => { }, game.UI.FindDescendants<Views>().First());
        profile.TransferProfile("4711", "right");
        game.Answer(1);
        game.WaitUntil(() => game.Popup?.ViewModel.PopupText == Localizer.L(reason));
        // A failed switch must leave the current game running.
        Assert.True(game.IsPlaying);
    }

    /// <summary>A single player always has the id 101, so the id alone isn't enough.</summary>
    [Fact]
    public void Switching_accounts_needs_an_id_and_a_PIN_that_are_not_both_the_current_ones()
    {
        // Input is compared without surrounding spaces: " id" and "PIN " still count as the
        // current account and are rejected. A PIN of one space counts as empty. One differing part
        // is enough, so the current id with another PIN is accepted.
        var profile = new PlayerProfileUI.VM(Profile, [], () => { }, () => { }, game.UI.FindDescendants<Views>().First());
        (string Id, string Pin, bool CanTransfer)[] cases =
        [
            (profile.ID, "other", true),
            ("4711", profile.PIN, true),
            (profile.ID, profile.PIN, false),
            ($" {profile.ID}", $"{profile.PIN} ", false),
            ("4711", " ", false),
            ("", "other", false),
        ];
        foreach (var (id, pin, canTransfer) in cases)
            Assert.Equal(canTransfer, profile.CanTransfer(id, pin));
    }

    [Fact]
    public void Switching_accounts_needs_the_right_PIN_and_transfers_nothing_from_the_old_game()
    {
        var initializer = game.Initializer;
        var (first, pin) = (Profile.ID!, Profile.Pin!);
        // This amount is saved to the first account and is the mark by which it is recognized at
        // the end.
        game.Session.Features.Currencies.Gold = 111;
        game.Stage.Run(game.Session.Save());
        // Without the local save and the account, the restart begins as a new player with another
        // id.
        game.Stage.Run(initializer.Saves.DeleteLocalSaveGame());
        initializer.Account.DeleteProfile();
        game.UI.ViewModel.RestartGame();
        game.WaitUntilPlaying();

        Assert.False(game.Stage.Run(Profile.ChangeProfile(first, "wrong")).IsSuccess);
        // Checked after the wrong PIN, so it also shows that the failed attempt didn't switch the
        // account.
        Assert.NotEqual(first, initializer.UserId);
        game.Session.Features.Currencies.Gold = 999;
        Profile.SelectedProfileFirstName = "Wrong";
        Assert.True(game.Stage.Run(Profile.ChangeProfile(first, pin)).IsSuccess);

        // The old game still runs until the restart.
        game.Session.Features.EventRaidLeaderboard.AddScore(500);
        Profile.SafePublicProfile();
        game.Session.Features.Arena.FinishBattle(playerIsWinner: true, 500, killCount: 3, usedTrapCount: 0);
        game.Stage.Wait(1);
        game.Stage.Run(game.Session.Save());
        game.UI.ViewModel.RestartGame();
        game.WaitUntilPlaying();
        // The gold is 111 from the first account's save, not the 999 of the game that was left.
        Assert.Equal(111, game.Session.Features.Currencies.Gold);
        Assert.NotEqual("Wrong", game.Stage.Run(Profile.GetPublicProfileDataForUser(first))!.Name.Split(' ')[0]);
        Assert.Equal(0, game.Stage.Run(initializer.Backend.GetOwnLeaderboardEntry(game.Session.Features.Raids.ActiveEventStart)).Score);
        // A league of -1 and the score of 0 above mean that no result was entered for this
        // account.
        Assert.Equal(-1, game.Stage.Run(initializer.Backend.GetOwnRankedLeaderboardEntry(game.Session.Features.Arena.CurrentEventTime)).League);
    }
}
