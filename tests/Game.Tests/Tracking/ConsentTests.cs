/*
 * Plays the whole game against a fake analytics service and counts the requests that arrive there,
 * with consent given, refused, withdrawn or never needed. The constructor hands the service's
 * settings to the session before a test opens the game. Tests then answer the question through
 * Question and the popup's buttons, and ToggleConsent changes the answer while the game runs.
 */
namespace Brindlefog.Tests;

/// <summary>The consent to tracking: remembered, changed at any time, and respected.</summary>
[Collection(TextsFixture.Name)]
public sealed class ConsentTests : IDisposable
{
    readonly FakeAnalytics analytics = new();
    readonly TestSession game = new();

    public ConsentTests() => game.Analytics = analytics.Settings;

    /// <summary>
    /// Searches anew on each read, since reopening the game replaces the popup. It is null while no
    /// question is visible, which tests use to wait for one.
    /// </summary>
    SDKAndroidDefaultPopup? Question =>
        game.UI.FindDescendants<SDKAndroidDefaultPopup>(onlyActive: true).FirstOrDefault(popup => popup.Visibility == View.VisibilityState.Visible);

    /// <summary>
    /// The game goes first, because it may still send to the analytics server.
    /// </summary>
    public void Dispose()
    {
        game.Dispose();
        analytics.Dispose();
    }

    [Fact]
    public void Players_are_asked_for_consent_once_before_any_request_and_can_withdraw_it_later()
    {
        game.Open();
        game.WaitUntil(() => Question is not null);
        // Escape must not count as an answer: even two seconds later the game hasn't sent anything
        // to its own server.
        game.Stage.PressKey(Key.Escape);
        game.Stage.Wait(2);
        Assert.Empty(game.TakeRequests());

        // The game is closed while the question is open.
        game.Reopen();
        game.WaitUntil(() => Question is not null);
        Assert.Empty(analytics.Requests);
        game.Click<SDKAndroidDefaultPopup>(LC.CONSENT_ACCEPT);
        game.WaitUntilPlaying();
        // Each start of play sends one request. This is the first; the restart for the new
        // language and the reopening below bring the count to 3.
        game.WaitUntil(() => analytics.Requests.Count == 1);
        Assert.Contains(game.Initializer.UserId!, FakeAnalytics.Read(analytics.Requests[0], "callback_params"));
        // Without a secret the requests aren't signed.
        Assert.DoesNotContain("Authorization", analytics.Requests[0].Headers.Keys);

        game.UI.ViewModel.ChangeLanguage("de");
        game.WaitUntil(() => !game.IsPlaying);
        game.WaitUntilPlaying();
        game.Reopen();
        game.WaitUntilPlaying();
        game.WaitUntil(() => analytics.Requests.Count == 3);
        // The fourth request, and the first that reports a milestone.
        game.Session.Features.Dungeon.Buildings[0].ForcedUnlock();
        game.WaitUntil(() => analytics.Milestones.Count == 1);

        // Withdraws the consent, so the unlocks below go unreported. Agreeing again sends the
        // fifth request, but it is no milestone: what was reached in between isn't sent later.
        ToggleConsent();
        game.Session.Features.Dungeon.ForcedUnlock();
        ToggleConsent();
        game.WaitUntil(() => analytics.Requests.Count == 5);
        Assert.Equal(["GoldMineAchievedTrackable"], analytics.Milestones);
    }

    [Fact]
    public void A_player_who_refuses_consent_can_play_and_is_never_tracked()
    {
        game.Open();
        game.WaitUntil(() => Question is not null);
        game.Click<SDKAndroidDefaultPopup>(LC.CONSENT_CONFIGURE);
        // The switch is on at first, so a single click refuses.
        game.Stage.Click(Question!.FindDescendants<ToggleSwitch>().Single());
        game.Click<SDKAndroidDefaultPopup>(LC.POPUP_BUTTON_OK);
        game.WaitUntilPlaying();
        // Unlocking, restarting and reopening would each send a request if the player had agreed.
        game.Session.Features.Dungeon.ForcedUnlock();
        game.UI.ViewModel.RestartGame();
        game.WaitUntil(() => !game.IsPlaying);
        game.WaitUntilPlaying();
        game.Reopen();
        game.WaitUntilPlaying();
        Assert.Empty(analytics.Requests);
    }

    [Fact]
    public void The_loading_screen_closes_even_if_the_window_was_minimised_while_a_message_was_open_above_it()
    {
        game.Open();
        game.WaitUntil(() => Question is not null);
        // Opens the message in the last of the Views, so that it lies above the question.
        game.UI.FindDescendants<Views>().Last().OpenAddress("privacy.test");
        game.Stage.Wait(1);
        game.MinimiseFor(TimeSpan.FromMinutes(1));
        game.Answer();
        game.Click<SDKAndroidDefaultPopup>(LC.CONSENT_ACCEPT);
        game.WaitUntilPlaying();
        game.Stage.Wait(1);
        Assert.Empty(game.UI.FindDescendants<LoadingScreenUI>(onlyActive: true));
    }

    /// <summary>
    /// Flips the consent rather than setting it, so the result depends on the state before, and two
    /// calls restore it. The game has to be running.
    /// </summary>
    void ToggleConsent()
    {
        ConsentManager.ShowConsentPopup(game.UI.FindDescendants<Views>().First());
        game.Stage.Wait(1);
        game.Stage.Click(Question!.FindDescendants<ToggleSwitch>().Single());
        game.Click<SDKAndroidDefaultPopup>(LC.POPUP_BUTTON_OK);
    }

    [Fact]
    public void Without_an_analytics_address_players_are_neither_asked_for_consent_nor_tracked()
    {
        // The tokens stay, so the missing address alone must be what turns tracking off.
        game.Analytics = new() { Tokens = analytics.Settings.Tokens };
        game.Play();
        game.Session.Features.Dungeon.ForcedUnlock();
        game.Stage.Wait(2);
        Assert.Null(Question);
        Assert.Empty(analytics.Requests);
        // Consent counts as given here although nobody was asked, so it doesn't prove that
        // anything is tracked.
        Assert.True(ConsentManager.HasConsent(SDKIdentifier.AttributionSDK));
        Assert.False(ConsentManager.IsShouldShowAppPrivacyLink());
    }
}
