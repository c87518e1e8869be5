/*
 * Breaks a session on purpose and checks that the player's gold still reaches the next one. Tests
 * plant faulty updates, resume handlers or ready checks through AddFeatures, which runs whenever a
 * session is created, so it has to be set before the start or restart it should affect. Gold of
 * 777 serves as the mark: it is set before the trouble and looked for after a restart or
 * reopening.
 */
using Brindlefog.Server;

namespace Brindlefog.Tests;

/// <summary>A feature that throws or never gets ready must not lose the player's progress.</summary>
public sealed class FaultyFeatureTests : IDisposable
{
    readonly TestSession game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_feature_that_throws_in_every_frame_stops_neither_other_features_nor_saving()
    {
        var seconds = 0d;
        game.AddFeatures = session =>
        {
            session.Features.AddUpdate("Broken", _ => throw new InvalidOperationException("A mine without a floor."));
            session.Features.AddUpdate("Fine", passed => seconds += passed);
            session.OnResume += () => throw new InvalidOperationException("A tavern without a door.");
            session.OnResume += () => seconds++;
        };
        game.Play();
        Assert.DoesNotContain(game.UI.FindDescendants<LoadingScreenUI>(), screen => screen.Visibility == View.VisibilityState.Visible);
        // One failure comes from the update and one from the resume handler. The update throws in
        // every frame but is reported once.
        Assert.Equal(2, game.Stage.Failures.Count);
        Assert.InRange(seconds, 1, 3);

        game.TakeRequests();
        game.Session.Features.Currencies.Gold = 777;
        game.Initializer.Saves.RecordActivity();
        game.Session.Update(60);
        // Two minutes of play make the automatic save due, which must happen although the broken
        // update runs in them too.
        game.Session.Update(60);
        game.Stage.Run(game.Initializer.Saves.PendingSave);
        Assert.Contains("POST /client-data", game.TakeRequests());
        Assert.Equal(2, game.Stage.Failures.Count);

        game.MinimiseFor(TimeSpan.FromDays(1));
        game.WaitUntilPlaying();
        // The count was never reset: a day away gives 86400, the two updates above 120, and normal
        // play and resuming the few seconds left.
        Assert.InRange(seconds, 86400 + 120, 86400 + 130);

        game.Reopen();
        game.WaitUntilPlaying();
        Assert.Equal(777, game.Session.Features.Currencies.Gold);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_start_that_fails_or_hangs_shows_an_error_and_disposes_the_features_it_has_created(bool neverGetsReady)
    {
        game.Play();
        game.Session.Features.Currencies.Gold = 777;
        var disposals = 0;
        game.AddFeatures = session =>
        {
            // Handed over before the failure, so the aborted start already owns something that it
            // must dispose exactly once.
            session.Features.Own(new Feature(() => disposals++));
            if (!neverGetsReady)
                throw new InvalidOperationException("A shop without shelves.");
            session.Features.AddReadyCheck(() => false);
        };
        game.UI.ViewModel.RestartGame();
        // The condition moves the stage on by itself, because in the hanging case the error
        // appears only after the game has given up waiting.
        game.WaitUntil(() =>
        {
            game.Stage.Step(10, .1);
            return game.Popup is not null;
        });
        Assert.Equal(Localizer.L(LC.POPUP_TITLE_ANY_ERROR), game.Popup!.ViewModel.TitleText);
        Assert.Equal(1, disposals);

        // Removed before the answer, which starts the game again and would otherwise run into the
        // same fault.
        game.AddFeatures = _ => { };
        game.Answer();
        game.WaitUntilPlaying();
        Assert.Equal(777, game.Session.Features.Currencies.Gold);
        // Features of the failed start would show a second message.
        game.Stage.Run(game.Server.Ban(game.Initializer.UserId!, Ban.Social));
        game.Stage.Run(game.Initializer.Backend.UpdateOwnLeaderboardScore(game.Clock.Now, 1));
        game.Stage.Wait(1);
        Assert.Single(game.UI.FindDescendants<PopupUI>(onlyActive: true));
    }

    [Fact]
    public void A_restart_cancels_pending_tasks_but_first_pauses_open_screens_and_completes_the_save()
    {
        game.Play();
        var session = game.Session;
        // The gold changes only when the screen is paused, so finding 777 after the restart proves
        // that pausing came before the final save.
        var fight = new Fight(() => session.Features.Currencies.Gold = 777);
        game.UI.FindDescendants<Views>().First().NavigateTo(fight);
        // Status 0 leaves the request unanswered, so the profile task is still pending when the
        // restart begins.
        game.ForcedStatuses["GET /players*"] = 0;
        Task[] waits = [session.Features.PlayerProfile.GetPublicGameDataForUser("1"), fight.Round(), session.Save()];

        game.UI.ViewModel.RestartGame();
        game.Stage.Step(2);
        // The save requested above is cancelled as well, so the gold found below was stored by the
        // restart's own save.
        Assert.All(waits, wait => Assert.True(wait.IsCanceled));
        game.WaitUntilPlaying();
        Assert.Equal(777, game.Session.Features.Currencies.Gold);
    }

    sealed class Feature(Action ended) : Model
    {
        protected override void onDispose() => ended();
    }

    [VMView<FightUI>]
    sealed class Fight(Action paused) : ViewModel
    {
        public override void Pause() => paused();

        /// <summary>
        /// Lasts far longer than the test steps before its check, so only a cancellation can end
        /// it.
        /// </summary>
        public Task Round() => MainLoop.Current.Delay(60);
    }

    sealed class FightUI : View<Fight>;
}
