/*
 * Runs the game's event raid and ranking against a real server, with a scripted server in between
 * that forwards each request or refuses it with status 503. Game and server read the same manual
 * clock, so a test ends an event by advancing it. The nested Game builds the features from a save
 * and updates them only while a test waits or settles. Disposing a Game and building another from
 * a clone of its save stands for closing and restarting the game, while server and player stay the
 * same throughout a test.
 */
using Microsoft.AspNetCore.Http;

namespace Brindlefog.Tests;

/// <summary>The event raid with the real server, and one clock for both.</summary>
public sealed class EventRaidTests : IAsyncLifetime
{
    static readonly string content = Path.Combine(AppContext.BaseDirectory, "content");
    /// <summary>
    /// Taken from the shipped configuration, so that advancing the clock by this span lands at the
    /// same moment of the following event, whatever the configured duration is.
    /// </summary>
    static readonly TimeSpan eventLength = TimeSpan.FromSeconds(ShippedConfiguration.Shared.Raids.GeneralConfig.EventRaidDuration);

    /// <summary>Start of the event that runs when a test begins.</summary>
    static readonly DateTime firstEventStart = GameTime.ReleaseDate + 500 * eventLength;

    /// <summary>
    /// One hour into the event, so that small steps in either direction stay inside it.
    /// </summary>
    readonly ManualClock clock = new(firstEventStart.AddHours(1));
    /// <summary>
    /// xUnit creates a new instance of the class for each test case and awaits InitializeAsync
    /// before the test body, so the null placeholders are replaced by then and no scores carry over
    /// between cases.
    /// </summary>
    RunningServer server = null!;
    ScriptedServer scriptedServer = null!;
    PalomirBackend backend = null!;
    string id = "";
    /// <summary>
    /// Incremented while the scripted server handles requests, so it must only be changed
    /// atomically there. Each assignment to IsUnreachable sets it back to 0, even if the value
    /// stays the same.
    /// </summary>
    int missedRequests;

    /// <summary>Whether the server is unreachable. <see cref="missedRequests"/> counts the requests that it doesn't get.</summary>
    bool IsUnreachable { get; set => (field, missedRequests) = (value, 0); }

    /// <summary>
    /// The order matters: the scripted server forwards to the address of the real one, and the
    /// player is registered through the scripted server, which must still forward at that time. The
    /// handler reads IsUnreachable for each request, so a test can switch it while a game is
    /// running.
    /// </summary>
    public async ValueTask InitializeAsync()
    {
        server = await RunningServer.Start(content, clock);
        scriptedServer = await ScriptedServer.Start((_, http) => IsUnreachable ? RefuseRequest(http) : ScriptedServer.Forward(http, server.Address));
        (backend, id) = await RunningServer.NewPlayer(scriptedServer.Address);
    }

    /// <summary>
    /// The scripted server goes first, so that it can't forward a request to a server that has
    /// already stopped.
    /// </summary>
    public async ValueTask DisposeAsync()
    {
        await scriptedServer.DisposeAsync();
        await server.DisposeAsync();
    }

    /// <summary>
    /// Counts before it answers. A test that waits for missedRequests can therefore go on slightly
    /// before the game has seen the 503.
    /// </summary>
    Task RefuseRequest(HttpContext http)
    {
        Interlocked.Increment(ref missedRequests);
        return ScriptedServer.Respond(http, "", 503);
    }

    [Fact]
    public void An_event_pays_the_reward_for_the_reached_rank_and_the_next_event_starts_at_zero()
    {
        using var game = new Game(this, new SaveData());
        game.Show(game.EventRaid);
        // OwnEntry stays null until the server has answered. Rank 0 then means that the server
        // knows no score of this player.
        game.Until(() => game.Ranking.OwnEntry is { Rank: 0 });

        // A player who hasn't fought yet has no rank, and no reward is marked as his.
        game.EventRaid.ShowLeaderboard();
        // The variable is used again after the leaderboard was closed and reopened, so the second
        // opening has to bring this same view model up to date.
        var ranking = Assert.IsType<EventRaidLeaderboardUI.VM>(game.Views.GetTop());
        Assert.Contains("?", ranking.OwnRankText);
        Assert.Equal((8, 0, -1), (ranking.LeaderboardGroupsVM.Count, ranking.Rewards.Count, ranking.StickyIndex));
        Assert.DoesNotContain(ranking.LeaderboardGroupsVM, group => group.IsOwnRankGroup);
        game.Views.CloseTop();

        // The fake fight finishes inside this call, so the result can be closed on the next line
        // without waiting.
        game.EventRaid.StartBattle();
        game.EventRaid.CurrentBattleResult!.Close();
        game.Until(() => game.Ranking.OwnEntry is { Rank: > 0 });
        // A new player fights in the first stage, so one victory must give exactly the score of
        // stage 0.
        var points = game.Raids.EventRaid.Stages[0].ScoreReward;
        Assert.Equal(points, game.Ranking.OwnEntry!.Score);

        // The server's neighbours play too.
        clock.Advance(TimeSpan.FromDays(1));
        game.EventRaid.ShowLeaderboard();
        var list = game.Wait(game.Ranking.LoadEntries(0, 200));
        Assert.True(list.Count > 50);
        // OrderByDescending is stable: entries with equal scores keep their order, so scores such
        // as 9, 7, 7 pass as they are. The comparison fails only if a higher score comes after a
        // lower one.
        Assert.Equal(list.OrderByDescending(entry => entry.Score).Select(entry => entry.UserId), list.Select(entry => entry.UserId));
        var own = Assert.Single(list, entry => entry.IsOwnEntry);
        // The leaderboard loads in the background, so its rank and row are polled until they match
        // the list that was requested separately.
        game.Until(() => ranking.OwnRank == own.Rank && ranking.StickyIndex == own.Index);
        Assert.Single(ranking.LeaderboardGroupsVM, group => group.IsOwnRankGroup);
        Assert.NotEmpty(ranking.Rewards);

        // The event ends while the player looks at the ranking.
        var (previousRaid, expectedReward) = (game.Raids.EventRaid, game.Ranking.GetRewardForRank(own.Rank)!);
        clock.Advance(eventLength);
        game.Until(() => game.Views.GetTop() is EventRaidRewardPopup.VM);
        Assert.NotSame(previousRaid, game.Raids.EventRaid);
        game.Until(() => game.Ranking.OwnEntry is { Score: 0, Rank: 0 });
        // Read while the popup is still open: the reward is paid only after closing it, so a later
        // reading could already include it.
        var diamonds = game.Features.Currencies.Diamonds;
        // The first call closes the reward popup and so claims the reward, the second closes the
        // leaderboard below it.
        game.Views.CloseTop();
        game.Views.CloseTop();
        game.Until(() => game.Features.Currencies.Diamonds > diamonds);
        Assert.Equal(diamonds + expectedReward.RewardConfig.CurrencyBoni[0].TotalAmount, game.Features.Currencies.Diamonds);

        // The next event starts at zero.
        game.EventRaid.StartBattle();
        game.Until(() => game.Ranking.OwnEntry is { Rank: > 0 });
        // The new raid starts at stage 0 again, so the score equals that of the first fight. Twice
        // the points would mean that the old score was carried over.
        Assert.Equal(points, game.Ranking.OwnEntry!.Score);
    }

    [Fact]
    public void The_rank_is_reloaded_when_the_player_returns_after_a_day()
    {
        using var game = new Game(this, new SaveData());
        game.Ranking.AddScore(100);
        game.Until(() => game.Ranking.OwnEntry is { Rank: > 0 });
        // Lets the requests caused by the new score finish, so that the remembered rank isn't one
        // that is about to change anyway.
        game.Settle();
        var previousRank = game.Ranking.OwnEntry!.Rank;
        clock.Advance(TimeSpan.FromDays(1));
        // One single update with 86,400 seconds is what the game sees when the player returns, in
        // contrast to many small frames.
        game.Features.Update(TimeSpan.FromDays(1).TotalSeconds);
        // The neighbours gain points during the day while the player gains none, so the number of
        // his rank must grow.
        game.Until(() => game.Ranking.OwnEntry!.Rank > previousRank);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_fight_shows_event_points_only_if_it_ends_before_the_event_does(bool isTooLate)
    {
        using var game = new Game(this, new SaveData());
        // Runs inside StartBattle, before the result is delivered. The update lets the raids
        // notice the new time, so in the late case the event has already changed when the victory
        // arrives.
        game.Fights.Meanwhile = () =>
        {
            clock.Advance(isTooLate ? eventLength : TimeSpan.FromMinutes(1));
            game.Features.Update(60);
        };
        game.Show(game.EventRaid);
        game.EventRaid.StartBattle();
        // Both directions are checked: a late victory leaves the score at 0 and shows no event
        // points, a timely one must do neither.
        Assert.Equal(isTooLate, game.Ranking.OwnEntryOrLocal.Score == 0);
        Assert.Equal(isTooLate, game.EventRaid.CurrentBattleResult!.ExtraCurrencyRewardViewModel is null);
    }

    [Fact]
    public void The_entry_of_the_player_shows_profile_and_score_even_if_the_server_does_not_respond()
    {
        // Set before the game is created, so that it never receives an answer and has to show
        // local data only.
        IsUnreachable = true;
        using var game = new Game(this, new SaveData());
        game.Show(game.EventRaid);
        game.Ranking.AddScore(50);
        // Checked without waiting: the points count locally at once, while the rank stays 0
        // because only the server can tell it.
        Assert.Equal((50, 0), (game.Ranking.OwnEntryOrLocal.Score, game.Ranking.OwnEntryOrLocal.Rank));
        Assert.Same(game.Features.PlayerProfile.PublicProfile, game.EventRaid.OwnEntryVM.Profile);
        Assert.NotEqual("0", game.EventRaid.OwnEntryVM.ScoreText);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_reward_of_an_event_that_ended_while_the_game_was_closed_is_paid_exactly_once(bool isServerUnreachableAtFirst)
    {
        var save = new SaveData();
        using (var game = new Game(this, save))
        {
            game.Ranking.AddScore(50);
            game.Until(() => game.Ranking.OwnEntry is { Rank: > 0 });
        }

        // The event ends while no Game exists, so the next one must find out from its save that a
        // reward may be due.
        clock.Advance(eventLength);
        // The assignment also sets missedRequests to 0, so the wait below counts only refusals
        // from the new session.
        IsUnreachable = isServerUnreachableAtFirst;
        // The clone stands for a save read from disk and shares no state with the closed game.
        // Assigning it to the variable makes the next block continue from what this game changes.
        using (var game = new Game(this, save = save.Clone()))
        {
            if (IsUnreachable)
            {
                game.Show(game.EventRaid);
                game.Until(() => missedRequests > 0);
                game.Wait(game.Ranking.GetTotalEntries());
                // A refused request must not count as an answer: the reward stays open until the
                // server has told the rank.
                Assert.False(game.Ranking.HasUnclaimedEventReward);
                IsUnreachable = false;
            }
            game.Until(() =>
            {
                // The game sends no request while an older one is pending.
                game.Ranking.Sync();
                game.Wait(game.Ranking.GetTotalEntries());
                return game.Ranking.HasUnclaimedEventReward;
            });
        }

        // The game is killed before the reward is claimed, and again right after. The reward must be paid once.
        using (var game = new Game(this, save = save.Clone()))
        {
            game.Show(game.EventRaid);
            game.Until(() => game.Views.GetTop() is EventRaidRewardPopup.VM);
            game.Views.CloseTop();
            // The reward may be saved as a pending currency reward or as diamonds already,
            // depending on how far the game got. Either way it must not be lost.
            Assert.Contains(game.Saved, saved => saved.Rewards.CurrencyRewards.Count > 0 || saved.Currency.Diamonds > 0);
            // No snapshot may still hold the event reward, or a restart from that snapshot would
            // offer it again.
            Assert.All(game.Saved, saved => Assert.Null(saved.Event.Reward));
            // The earliest snapshot is the save that a kill right after the claim leaves behind.
            save = game.Saved[0];
        }
        using (var game = new Game(this, save))
        {
            game.Show(game.EventRaid);
            // Waits for an answer of the server first, since a second popup could otherwise open
            // just after the check.
            game.Until(() => game.Ranking.OwnEntry is not null);
            game.Wait(game.Ranking.GetTotalEntries());
            Assert.Same(game.EventRaid, game.Views.GetTop());
        }
    }

    [Fact]
    public void Points_that_reach_the_server_after_the_end_of_their_event_still_count_for_its_reward()
    {
        using var game = new Game(this, new SaveData());
        // One point reaches the server in time, so the event has a reward even without the late
        // points. The rank at the end tells whether these were counted.
        game.Ranking.AddScore(1);
        game.Until(() => game.Ranking.OwnEntry is { Rank: > 0 });
        var eventStart = game.Raids.ActiveEventStart;
        IsUnreachable = true;
        game.Ranking.AddScore(100_000);
        // Makes sure that sending was tried and refused before the event ends.
        game.Until(() => missedRequests > 0);
        clock.Advance(eventLength);
        // The game must have switched to the new event before the server can be reached again, so
        // that the points really arrive late.
        game.Until(() => game.Raids.ActiveEventStart != eventStart);
        IsUnreachable = false;
        game.Settle();
        // Rank 1 is expected from 100,001 points. With the single point that arrived in time, the
        // player would be behind his neighbours.
        Assert.Equal((true, 1), (game.Ranking.HasUnclaimedEventReward, game.Ranking.LastEventRank));
    }

    [Fact]
    public void The_reward_popup_shows_the_rank_of_the_latest_event_if_an_older_reward_was_not_claimed()
    {
        using var game = new Game(this, new SaveData());
        game.Show(game.EventRaid);
        // The first event ends with a low rank and the second with rank 1, and neither reward is
        // claimed. The text "1" therefore proves that the popup shows the second event.
        foreach (var score in new[] { 1, 100_000 })
        {
            game.Ranking.AddScore(score);
            game.Until(() => game.Ranking.OwnEntry is { Rank: > 0 });
            clock.Advance(eventLength);
            // The pattern also matches null, so the wait ends as soon as the old score is gone,
            // whether or not the server has answered for the new event.
            game.Until(() => game.Ranking.OwnEntry is not { Score: > 0 });
            game.Settle();
        }
        Assert.Equal("1", Assert.IsType<EventRaidRewardPopup.VM>(game.Views.GetTop()).RankNumberText);
    }

    /// <summary>The event that a wrong clock shows, and the right one, counted from the event in which the player fought.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 0)]
    [InlineData(-1, 0)]
    [InlineData(-2, 1)]
    public void Each_event_pays_its_reward_exactly_once_even_if_the_clock_was_wrong_for_a_while(int wrongEvent, int rightEvent)
    {
        using var game = new Game(this, new SaveData());
        var prizes = 0;
        Fight();
        // The three moves add up to one event in each case. With (-2, 1) they are -2, +3 and 0,
        // with (1, 0) they are +1, -1 and +1. The game thus ends one event after the fight, and
        // only that event may have paid.
        Move(wrongEvent);
        Move(rightEvent - wrongEvent);
        Move(1 - rightEvent);
        Assert.Equal(1, prizes);
        Fight();
        Move(1);
        // Nobody fought in the event that ends here, so this move must not add a prize: one for
        // each fight makes two.
        Move(1);
        Assert.Equal(2, prizes);

        void Fight()
        {
            game.Ranking.AddScore(50);
            game.Until(() => game.Ranking.OwnEntry is { Rank: > 0 });
        }

        // Counts a reward if one is open after the move and claims it at once, so the next move
        // can only count a new one.
        void Move(int events)
        {
            clock.Advance(events * eventLength);
            game.Settle();
            prizes += game.Ranking.HasUnclaimedEventReward ? 1 : 0;
            game.Ranking.ClaimEventReward();
        }
    }

    [Fact]
    public void Points_are_kept_if_the_clock_briefly_goes_back_to_before_the_start_of_the_event()
    {
        // Moves the clock back from one hour to two seconds after the start. The steps below then
        // lead to one second before the start, which is the previous event, and back to two
        // seconds after it.
        clock.Advance(firstEventStart.AddSeconds(2) - clock.Now);
        using var game = new Game(this, new SaveData());
        game.Until(() => game.Ranking.OwnEntry is not null);
        // The points now exist only in the game, so the server can't restore them if the change of
        // events drops them.
        IsUnreachable = true;
        game.Ranking.AddScore(50);
        foreach (var seconds in new[] { -3, 3 })
        {
            clock.Advance(TimeSpan.FromSeconds(seconds));
            game.Settle();
        }
        Assert.Equal(50, game.Ranking.OwnEntryOrLocal.Score);
    }

    /// <summary>The first time the server hasn't sent any score yet, the second time it has.</summary>
    [Fact]
    public void Points_that_could_not_be_sent_are_sent_after_a_restart()
    {
        var save = new SaveData();
        // The save is carried from round to round. In the second round the server already has 30,
        // so 60 shows that the unsent 30 were added once, neither lost nor counted twice.
        foreach (var expected in new[] { 30, 60 })
        {
            using (var game = new Game(this, save))
            {
                IsUnreachable = true;
                game.Ranking.AddScore(30);
                game.Until(() => missedRequests > 0);
            }
            IsUnreachable = false;
            // The new game adds no points itself, so a matching score can only come from what the
            // save remembered as unsent.
            using (var game = new Game(this, save = save.Clone()))
                game.Until(() => game.Ranking.OwnEntry is { Rank: > 0, Score: var score } && score == expected);
        }
    }

    [Fact]
    public void Points_that_could_not_be_sent_are_included_in_the_next_request()
    {
        IsUnreachable = true;
        using var game = new Game(this, new SaveData());
        game.Ranking.AddScore(30);
        game.Until(() => missedRequests > 0);
        Assert.Null(game.Ranking.OwnEntry);
        IsUnreachable = false;
        game.Ranking.AddScore(5);
        // 30 refused points and 5 new ones: the server must receive the sum.
        game.Until(() => game.Ranking.OwnEntry is { Rank: > 0, Score: 35 });

        IsUnreachable = true;
        game.Ranking.AddScore(7);
        game.Ranking.Sync();
        game.Until(() => missedRequests > 1);
        // The game adds the 7 unsent points to the 35 that the server confirmed and shows 42 at
        // once.
        Assert.Equal(42, game.Ranking.OwnEntry!.Score);
        IsUnreachable = false;
        // Adding nothing leaves the sum at 42 but makes the game send again what is still open.
        game.Ranking.AddScore(0);
        // Asks the server directly, because the game's own entry showed 42 even before the points
        // had arrived.
        game.Until(() => game.Wait(backend.GetOwnLeaderboardEntry(game.Raids.ActiveEventStart)).Score == 42);
    }

    /// <summary>The game is killed this many frames after the reward was claimed.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(40)]
    public void An_event_reward_is_paid_once_even_if_the_game_is_killed_right_after_it_was_claimed(int frames)
    {
        using var session = new TestSession();
        session.Play();
        // Ranking() is called anew each time instead of being kept in a variable, since reopening
        // may replace the session's features.
        session.WaitUntil(() => Ranking().OwnEntry is not null);
        Ranking().AddScore(50);
        session.WaitUntil(() => Ranking().OwnEntry is { Rank: > 0 });
        session.MinimiseFor(eventLength);
        session.WaitUntil(() => session.IsPlaying && Ranking().HasUnclaimedEventReward);
        var expected = session.Session.Features.Currencies.Diamonds + Ranking().LastEventReward!.RewardConfig.CurrencyBoni[0].TotalAmount;
        // Completes a save with the unclaimed reward first, so that even a kill after 0 frames
        // leaves a state from which the reward can still be paid.
        var save = session.Session.Save();
        session.WaitUntil(() => save.IsCompleted);

        ClaimReward();
        session.Stage.Step(frames);
        session.Reopen();
        session.WaitUntilPlaying();
        // Whether the claim was saved before the kill depends on the number of frames. If it
        // wasn't, the reward is offered again and must be claimed now; both ways have to end with
        // the same sum.
        if (Ranking().HasUnclaimedEventReward)
            ClaimReward();
        session.Stage.Step(30);
        // The reward has moved to the reward dialogs, which open one after the other.
        while (session.Session.Features.Rewards.NextCurrencyReward is { } offered)
        {
            session.Session.Features.Rewards.Reward(offered);
            session.Stage.Step(30);
        }
        Assert.Equal(expected, session.Session.Features.Currencies.Diamonds);
        Assert.False(Ranking().HasUnclaimedEventReward);

        EventRaidLeaderboard Ranking() => session.Session.Features.EventRaidLeaderboard;

        // Claims through the popup that opens in the event raid, as a player does. Single also
        // makes the test fail if two popups are open.
        void ClaimReward()
        {
            session.Session.Map.GoToEventRaid();
            session.WaitUntil(() => session.UI.FindDescendants<EventRaidRewardPopup>(onlyActive: true).Any());
            session.UI.FindDescendants<EventRaidRewardPopup>(onlyActive: true).Single().FindDescendants<TextButton>().Single().Click();
        }
    }

    [Fact]
    public void Markup_in_the_names_of_other_players_is_shown_as_plain_text()
    {
        using var stage = new TestStage();
        var row = new LeaderboardEntryUI();
        // The name consists of markup only. If it were interpreted, no visible letters would
        // remain and the label would have almost no width.
        row.Setup(new(new EventRaidLeaderboard.Entry(1, 1, 0, new() { Name = "<color=red></color>" }, false, "7"), 10));
        stage.Show(row);
        Assert.Contains(row.FindDescendants<DynamicFont>(), label => label.Text.StartsWith("<color") && label.Measure().X > 50);
    }

    /// <summary>
    /// One run of the game for the test's player, without drawing. It doesn't own the save: the
    /// features change the object that was passed in, which is how a test gets the state for the
    /// next run.
    /// </summary>
    sealed class Game : IDisposable
    {
        readonly TestStage stage = new() { DrawsFrames = false };

        /// <summary>
        /// The account is set before the features exist, so that they start as the player
        /// registered on the server. Each save is stored as a clone, because the game goes on
        /// changing the original. Starting items are given only if the save has no avatars, so a
        /// restart doesn't add them again.
        /// </summary>
        public Game(EventRaidTests test, SaveData save)
        {
            stage.Show(Views);
            var dependencies = FeatureDependencies.Offline(Views) with { Backend = test.backend, Now = () => test.clock.Now, Save = () => Saved.Add(save.Clone()) };
            dependencies.Account.Set(test.id, "pin");
            Features = new(ShippedConfiguration.Shared, save, dependencies);
            if (save.Avatars.Avatars.Count == 0)
                Features.GiveStartingItems();
            EventRaid = new(new(Features, Fights, Views), Ranking);
        }

        public FakeBattleStarter Fights { get; } = new();

        public Views Views { get; } = new();

        public Features Features { get; }

        public EventRaidVM EventRaid { get; }

        public Raids Raids => Features.Raids;

        public EventRaidLeaderboard Ranking => Features.EventRaidLeaderboard;

        /// <summary>
        /// Snapshots of the save, one for each time the game saved, oldest first.
        /// </summary>
        public List<SaveData> Saved { get; } = [];

        public void Show(ViewModel screen) => Views.NavigateTo(screen);

        /// <summary>
        /// The server answers in real time, so this waits in real time too and updates the game
        /// meanwhile. The manual clock stands still unless the test moves it.
        /// </summary>
        public void Until(Func<bool> condition) => stage.WaitInRealTime(condition, Update);

        /// <summary>
        /// Keeps updating the game until the task is done, so reading the result doesn't block. A
        /// failed task throws here.
        /// </summary>
        public T Wait<T>(Task<T> task)
        {
            Until(() => task.IsCompleted);
            return task.Result;
        }

        /// <summary>Waits until the server has answered for every past event.</summary>
        public void Settle()
        {
            // Lets the game notice a moved clock first. Otherwise the condition could hold at
            // once, because the event that just ended would still be the active one.
            Update(TestStage.FrameTime);
            Until(() =>
            {
                // The game sends no request while an older one is pending.
                Ranking.Sync();
                Wait(Ranking.GetTotalEntries());
                // Only events before the active one count. The current event can't be paid yet and
                // would keep the loop waiting forever.
                return !Features.Save.Event.Events.Exists(entry => !entry.IsPaid && entry.Start < Raids.ActiveEventStart);
            });
        }

        public void Dispose()
        {
            // The view model goes before the features that it was built on.
            EventRaid.Dispose();
            Features.Dispose();
            stage.Dispose();
        }

        /// <summary>
        /// Takes at most one pending reward per update, so several rewards need several frames
        /// until the currencies are complete.
        /// </summary>
        void Update(double seconds)
        {
            Features.Update(seconds);
            // There are no reward dialogs here.
            if (Features.Rewards.NextCurrencyReward is { } offered)
                Features.Rewards.Reward(offered);
        }
    }
}
