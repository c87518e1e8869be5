/*
 * Takes a player through season changes against a real test server and checks league, score and
 * rewards both in the game and on the server. A typical test reports points with FinishBattle,
 * waits for a rank, advances the shared clock by a season and lets the game settle the old one.
 * Settling is over when LastEventIndex equals CurrentEventId; the outcome is then in
 * LeagueFinishInfo until it is claimed or replaced. GetFault decides the fate of each request and
 * stays in force until a test sets it again. The last two tests need no server and check how
 * tickets are refilled by the clock.
 */
namespace Brindlefog.Tests;

/// <summary>Season changes, also with a connection that breaks at the worst moment.</summary>
public sealed class ArenaSeasonTests
{
    [Fact]
    public void A_player_is_promoted_relegated_and_rewarded_by_rank_and_keeps_the_league_while_away()
    {
        using var game = new ArenaTestSession(neighbours: 1000);
        game.WaitForSync();
        Assert.Equal((0, 0), (game.Arena.OwnEntry!.League, game.Arena.OwnEntry.Rank));
        // 200 neighbours are in the player's league. The player joins them with the first reported
        // points, which makes 201 in the result.
        game.WaitUntil(() => game.Arena.TotalEntriesInCurrentLeague == 200);

        // A score that nobody else reaches, so the player is first.
        game.Arena.FinishBattle(true, 5000, 3, 0);
        game.WaitUntil(() => game.Arena.OwnEntry is { Rank: 1 });
        game.Clock.Advance(ArenaTestSession.Season);
        game.WaitForSync();
        var first = game.Arena.LeagueFinishInfo!;
        Assert.Equal((1, 201, 0, 1, true, false), (first.Rank, first.TotalPlayers, first.LastLeague, first.NextLeague, first.IsPromoted, first.IsDropped));
        // Asks the server itself, because the game could show the new league without having stored
        // it there.
        var entry = game.GetEntryOnServer();
        Assert.Equal((1, 0), (entry.League, entry.Score));

        // Few points, while the reward of the previous season is still unclaimed.
        game.Arena.FinishBattle(false, 3, 0, 0);
        game.WaitUntil(() => game.Arena.OwnEntry is { Rank: > 1 });
        game.Clock.Advance(ArenaTestSession.Season);
        game.WaitForSync();
        var second = game.Arena.LeagueFinishInfo!;
        Assert.Equal((1, 0, true), (second.LastLeague, second.NextLeague, second.IsDropped));
        var prizes = first.Reward!.RewardConfig.CurrencyBoni[0].TotalAmount;
        // The first reward was never claimed by hand, yet it is paid once the second result takes
        // its place. The second isn't included yet.
        Assert.Equal(prizes, game.Prizes);
        // Claiming twice must pay once.
        game.Arena.ClaimLeagueReward();
        game.Arena.ClaimLeagueReward();
        prizes += second.Reward!.RewardConfig.CurrencyBoni[0].TotalAmount;
        Assert.Equal(prizes, game.Prizes);

        // A player who doesn't fight stays in the same league.
        game.Clock.Advance(3 * ArenaTestSession.Season);
        // Three seasons without points produce no result to show, no reward and no change of
        // league.
        game.WaitForSync();
        Assert.Null(game.Arena.LeagueFinishInfo);
        Assert.Equal((0, prizes), (game.Arena.OwnEntry.League, game.Prizes));
    }

    /// <summary>
    /// In each round another request of the season change fails, before or after the server has handled it, and the game continues or
    /// is killed.
    /// </summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public void The_season_change_succeeds_and_pays_once_whichever_of_its_requests_fails(bool isReceived, bool isKilled)
    {
        using var game = new ArenaTestSession();
        // lostRequest is the zero-based number of the request that fails in the current round. At
        // 2, the first two requests of the season change pass and the third fails.
        var (prizes, lostRequest) = (0L, 0);
        // Ends with the first round in which the season change is over before its turn to fail
        // comes. With six requests, rounds 0 to 5 lose one each, round 6 loses none, and
        // lostRequest ends at 7.
        for (var isLost = true; isLost; lostRequest++)
        {
            game.WaitForSync();
            var league = game.Arena.OwnEntry!.League;
            game.Arena.FinishBattle(true, 5000, 0, 0);
            game.WaitUntil(() => game.Arena.OwnEntry is { Rank: 1 });
            // Another frame, in which a save that is still due is written before the game may be
            // killed.
            game.Step();

            // Count only requests of the season change. It is over when the new season is stored.
            var requestCount = 0;
            isLost = false;
            game.GetFault = request =>
            {
                // The order of the conditions matters: requestCount increases only for ranking
                // requests sent while the new season isn't stored yet, so other traffic doesn't
                // shift which request is lost.
                if (!request.Contains("ranked-leaderboards") || game.Arena.LastEventIndex == game.Arena.CurrentEventId || requestCount++ != lostRequest)
                    return RequestFault.None;
                isLost = true;
                // With ResponseLost the server has already carried out the request, so the game's
                // repetition must not promote or pay a second time.
                return isReceived ? RequestFault.ResponseLost : RequestFault.Unreachable;
            };
            game.Clock.Advance(ArenaTestSession.Season);
            // Stops as soon as the request is lost, so that a kill hits the season change halfway
            // through.
            game.WaitUntil(() => isLost || game.Arena.LastEventIndex == game.Arena.CurrentEventId);
            if (isKilled)
                game.KillAndRestart();
            game.Settle();
            game.GetFault = _ => RequestFault.None;

            game.WaitForSync();
            var result = game.Arena.LeagueFinishInfo!;
            // The player wins each round and rises one league, until the highest one, where the
            // next league equals the last.
            Assert.Equal((1, league, Math.Min(league + 1, Arena.HighestLeague)), (result.Rank, result.LastLeague, result.NextLeague));
            var entry = game.GetEntryOnServer();
            Assert.Equal((result.NextLeague, 0), (entry.League, entry.Score));
            // The sum grows by one reward per round, so a missing payment and a double one would
            // both show.
            prizes += result.Reward!.RewardConfig.CurrencyBoni[0].TotalAmount;
            game.Arena.ClaimLeagueReward();
            game.Step();
            Assert.Equal(prizes, game.Prizes);
        }
        // The number varies with the requests that are still pending.
        Assert.InRange(lostRequest, 5, 25);
    }

    [Fact]
    public void The_players_rank_is_refreshed_after_a_long_absence()
    {
        using var game = new ArenaTestSession();
        game.WaitForSync();
        game.Arena.FinishBattle(true, 100, 0, 0);
        game.WaitUntil(() => game.Arena.OwnEntry is { Rank: > 0 });
        var previousRank = game.Arena.OwnEntry!.Rank;
        // The session starts at 200.5 seasons, so this leads to 200.75 and the season doesn't
        // change.
        game.Clock.Advance(ArenaTestSession.Season / 4);
        game.WaitUntil(() =>
        {
            // The game sends no request while an older one is pending.
            game.Step(ArenaTestSession.Season.TotalSeconds / 4);
            // A higher number is a worse rank: others have overtaken the idle player, which the
            // game learns only by asking the server again. The long steps are frame time and don't
            // move the clock, so the season can't end however many are needed.
            return game.Arena.OwnEntry.Rank > previousRank;
        });
    }

    /// <summary>Loses the report itself, or the request after it.</summary>
    [Theory]
    [InlineData("POST", false)]
    [InlineData("POST", true)]
    [InlineData("GET", false)]
    public void Points_are_counted_exactly_once_even_if_a_request_to_the_server_fails(string lost, bool isReceived)
    {
        using var game = new ArenaTestSession();
        game.WaitForSync();
        game.Arena.FinishBattle(true, 10, 0, 0);
        game.WaitUntil(() => game.Arena.OwnEntry is { Rank: > 0 });

        // The fault remains after the first loss, so repeated requests of the same kind fail too
        // until GetFault is reset.
        var isLost = false;
        game.GetFault = request =>
        {
            if (!request.StartsWith(lost) || !request.Contains("ranked"))
                return RequestFault.None;
            isLost = true;
            // For a lost POST the two cases differ on the server: it has either counted the 10
            // points already or never seen them. The game can't tell which.
            return isReceived ? RequestFault.ResponseLost : RequestFault.Unreachable;
        };
        game.Arena.FinishBattle(true, 10, 0, 0);
        game.WaitUntil(() => isLost);
        game.Arena.TrySync();
        game.Step();
        // The game's own score is 10 + 10 whatever the server knows.
        Assert.Equal(20, game.Arena.OwnEntry!.Score);

        // The points survive a restart and aren't counted twice.
        game.GetFault = _ => RequestFault.None;
        game.KillAndRestart();
        game.WaitForSync();
        game.WaitUntil(() => game.GetEntryOnServer().Score == 20);
        // A further report exposes points that are still waiting to be sent: if the 10 were added
        // again, the server would reach 33 instead of 23.
        game.Arena.FinishBattle(false, 3, 0, 0);
        game.WaitUntil(() => game.GetEntryOnServer().Score == 23);
    }

    /// <summary>The first two reports of the points are lost.</summary>
    [Fact]
    public void Points_from_the_end_of_a_season_count_for_its_result_even_if_they_are_reported_late()
    {
        using var game = new ArenaTestSession();
        game.WaitForSync();
        game.Arena.FinishBattle(true, 10, 0, 0);
        game.WaitUntil(() => game.Arena.OwnEntry is { Rank: > 0 });

        var lost = 0;
        game.GetFault = request =>
        {
            if (lost == 2 || !request.StartsWith("POST") || !request.Contains("ranked"))
                return RequestFault.None;
            lost++;
            return RequestFault.Unreachable;
        };
        game.Arena.FinishBattle(true, 5000, 0, 0);
        // The first report fails while the season is still running, and the clock moves on before
        // the next attempt, so the second one fails after the season's end.
        game.WaitUntil(() => lost == 1);
        game.Clock.Advance(ArenaTestSession.Season);
        game.Settle();
        // 5010 is 10 + 5000. A score of 10 would mean that the season was settled without the late
        // points.
        Assert.Equal((2, 1, 5010), (lost, game.Arena.LeagueFinishInfo!.Rank, game.Arena.LeagueFinishInfo.Score));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_fight_that_ends_after_the_season_change_counts_for_the_new_season(bool isKilled)
    {
        using var game = new ArenaTestSession();
        game.WaitForSync();
        game.Arena.FinishBattle(true, 5000, 0, 0);
        game.WaitUntil(() => game.Arena.OwnEntry is { Rank: 1 });

        // With the server down the old season can't be settled, so the next fight ends while its
        // result is still open.
        game.GetFault = _ => RequestFault.Unreachable;
        game.Clock.Advance(ArenaTestSession.Season);
        game.Arena.FinishBattle(true, 10, 0, 0);
        // Lets a save requested by the fight be written, since a restart drops one that is still
        // due.
        game.Step();
        if (isKilled)
            game.KillAndRestart();
        // Longer than the ten seconds between attempts, so the season change is tried while the
        // server is still down.
        game.Step(20);
        game.GetFault = _ => RequestFault.None;
        game.Settle();
        game.WaitForSync();
        // The 10 points must not appear in the old result, which would then be 5010, but in the
        // new season's entry.
        Assert.Equal((5000, true), (game.Arena.LeagueFinishInfo!.Score, game.Arena.LeagueFinishInfo.IsPromoted));
        var entry = game.GetEntryOnServer();
        Assert.Equal((1, 10), (entry.League, entry.Score));
    }

    [Fact]
    public void A_banned_player_gets_one_last_season_result_and_is_not_entered_into_new_seasons()
    {
        using var game = new ArenaTestSession();
        game.WaitForSync();
        game.Arena.FinishBattle(true, 5000, 0, 0);
        game.WaitUntil(() => game.Arena.OwnEntry is { Rank: 1 });
        for (var season = 0; season < 3; season++)
        {
            game.Clock.Advance(ArenaTestSession.Season);
            // Settles with a second Arena on the same save data, one that already knows of the
            // ban.
            game.SettleBanned();
        }
        Assert.Equal(0, game.Prizes);
        // The session starts at 200.5 seasons, so season 200 is the one that was played. The two
        // later seasons leave its result in place.
        Assert.Equal(200, game.Save.Arena.LeagueFinishInfo!.SeasonId);
        // League -1 means that the server has no entry for the player in the current season.
        Assert.Equal(-1, game.GetEntryOnServer().League);
    }

    [Fact]
    public void A_season_that_ends_twice_because_the_clock_was_put_back_pays_once()
    {
        using var game = new ArenaTestSession();
        game.WaitForSync();
        game.Arena.FinishBattle(true, 5000, 0, 0);
        game.WaitUntil(() => game.Arena.OwnEntry is { Rank: 1 });
        game.Step();
        // The clock goes from 200.5 to 201.5, back to 200.5 and again to 201.5, so season 200 ends
        // twice. The claim after each change must find only one reward.
        foreach (var seasons in new[] { 1, -1, 1 })
        {
            game.Clock.Advance(seasons * ArenaTestSession.Season);
            game.Settle();
            game.Arena.ClaimLeagueReward();
        }
        Assert.Single(game.Save.Rewards.CurrencyRewards);
    }

    /// <summary>For example on a computer whose clock battery is empty.</summary>
    [Fact]
    public void Fights_count_even_if_the_clock_is_set_before_the_release_date()
    {
        using var game = new ArenaTestSession();
        game.Clock.Advance(-300 * ArenaTestSession.Season);
        game.WaitForSync();
        // 200.5 - 300 is -99.5. A whole number of seasons was subtracted, so it is still the
        // middle of a season, even with a negative position.
        Assert.Equal(ArenaTestSession.Season / 2, game.Arena.RemainingSeasonDuration);
        game.Arena.FinishBattle(true, 10, 0, 0);
        game.WaitUntil(() => game.Arena.OwnEntry is { Rank: > 0 });
        Assert.Equal(10, game.GetEntryOnServer().Score);
    }

    [Fact]
    public void The_league_stays_the_same_if_the_ranking_has_no_entry_at_the_promotion_limit()
    {
        using var game = new ArenaTestSession();
        game.WaitForSync();
        game.Arena.FinishBattle(true, 5000, 0, 0);
        game.WaitUntil(() => game.Arena.OwnEntry is { Rank: 1 });
        // The first page is still answered, but pages further down, where the entry at the
        // promotion limit is looked up, come back empty.
        game.GetFault = request => request.Contains("offset=") && !request.Contains("offset=0") ? RequestFault.Empty : RequestFault.None;
        game.Clock.Advance(ArenaTestSession.Season);
        game.WaitForSync();
        // Rank 1 would normally lead from league 0 to 1. Without a limit to compare with, the
        // player stays in 0.
        Assert.Equal((0, 0), (game.Arena.LeagueFinishInfo!.NextLeague, game.GetEntryOnServer().League));
    }

    /// <summary>With the server down or the player banned, the game must not retry in every frame.</summary>
    [Fact]
    public void A_failed_season_change_is_retried_after_ten_seconds()
    {
        using var game = new ArenaTestSession();
        game.WaitForSync();
        game.Arena.FinishBattle(true, 10, 0, 0);
        game.WaitUntil(() => game.Arena.OwnEntry is { Rank: > 0 });
        game.Clock.Advance(ArenaTestSession.Season);
        // Read after the clock has moved, so it is the new season, and only requests for the
        // player's own entry in it count as attempts.
        var season = game.Arena.CurrentEventTime;
        var attempts = 0;
        game.GetFault = request =>
        {
            attempts += request.EndsWith($"{season.ToISO8601String()}/players/self", StringComparison.Ordinal) ? 1 : 0;
            return RequestFault.Unreachable;
        };
        game.WaitUntil(() => attempts > 0);
        // Each of these requests gives the game enough time for another attempt.
        for (var i = 0; i < 20; i++)
            game.Run(game.Arena.GetTotalNumberOfEntriesForLeague(season, 0));
        // The frames run for the 20 requests must add up to less than ten seconds of game time, or
        // a second attempt would be legitimate.
        Assert.Equal(1, attempts);

        // Passes the whole waiting time in a single frame.
        game.Step(10);
        game.WaitUntil(() => attempts > 1);
        game.GetFault = _ => RequestFault.None;
        game.Settle();
        Assert.Equal(10, game.Arena.LeagueFinishInfo!.Score);
    }

    /// <param name="lastRefill">In intervals from now.</param>
    [Theory]
    [InlineData(-1, 2, 8)]
    [InlineData(-70, 0, 8)]
    [InlineData(-1, 9, 9)]
    [InlineData(0, 2, 2)]
    [InlineData(1, 2, 2)]
    public void Each_new_ticket_interval_refills_all_tickets_at_once(int lastRefill, int tickets, int expected)
    {
        var clock = new ManualClock();
        var save = new SaveData();
        using var features = new Features(ShippedConfiguration.Shared, save, FeatureDependencies.Offline(new Views()) with { Now = () => clock.Now });
        // Set after the features are created but before their first update, which is where the
        // refill happens. An index of 70 intervals ago still gives 8 tickets and not 70 refills, 9
        // tickets aren't cut down to 8, and the current or a future interval gives nothing.
        save.Arena.LastTicket = features.Arena.CurrentTicketIndex + lastRefill;
        save.Currency.Tickets = tickets;
        // Zero seconds pass, so the refill depends on the clock and not on frame time.
        features.Update(0);
        Assert.Equal(expected, features.Currencies.Tickets);
    }

    /// <summary>The time of the last ticket was saved while the clock was years ahead.</summary>
    [Fact]
    public void Tickets_are_refilled_within_one_interval_after_a_clock_that_was_ahead_is_corrected()
    {
        var clock = new ManualClock();
        var save = new SaveData();
        using var features = new Features(ShippedConfiguration.Shared, save, FeatureDependencies.Offline(new Views()) with { Now = () => clock.Now });
        save.Arena.LastTicket = 100_000;
        // The first update meets an index far beyond the current interval. If the game just waited
        // for the clock to reach it, the player would get no tickets until then.
        features.Update(0);
        clock.Advance(TimeSpan.FromSeconds(features.Arena.TicketInterval));
        features.Update(0);
        Assert.Equal(features.Arena.MaxTickets, features.Currencies.Tickets);
    }
}
