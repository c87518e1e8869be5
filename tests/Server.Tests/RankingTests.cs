/*
 * Tests the leaderboards of events and of arena seasons, mostly over HTTP against a RunningServer
 * whose clock moves only where a test advances it. A test starts its own server, creates players,
 * posts scores and reads back ranks, pages or opponents. Neighbours fill the boards beside the
 * people, which is why many expected totals are 100 higher than the number of players. Changed
 * config files are followed by a restart, and where players exist already, they need the new
 * address.
 */
using System.Text.Json;

namespace Brindlefog.Server.Tests;

public class RankingTests
{
    /// <summary>
    /// A board is addressed by its start time. The server's clock begins at the start of these two,
    /// so the hours a test advances are also the age of the board.
    /// </summary>
    const string Event = "/challenge-leaderboards/2026-03-02T00:00:00.000Z";
    const string Season = "/ranked-leaderboards/2026-03-02T00:00:00.000Z";

    [Fact]
    public async Task Players_without_a_score_have_rank_0_and_a_higher_score_improves_the_rank()
    {
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();

        var unranked = (await player.Get($"{Event}/players/self")).Body;
        Assert.Equal((0, 0, 0), (unranked.GetProperty("score").GetDouble(), Number(unranked, "rank"), Number(unranked, "index")));
        Assert.Equal("2026-03-02T00:00:00.000Z", unranked.GetProperty("eventTimestamp").GetString());
        // Without a score the league is -1, because 0 is a real league.
        Assert.Equal(-1, Number((await player.Get($"{Season}/players/self")).Body, "league"));
        // A start time without an event gives an empty board and not an error.
        Assert.Equal(0, Number((await player.Get("/challenge-leaderboards/2022-01-01T00:00:00.000Z?limit=1")).Body, "totalNumberOfEntries"));

        // At the start all neighbours have 0 points and 60 would already win. After six hours some
        // are ahead of it.
        server.Time.Advance(TimeSpan.FromHours(6));
        await Score(player, Event, 60);
        var early = Number((await player.Get($"{Event}/players/self")).Body, "rank");
        await Score(player, Event, 30_000);
        // A lower score must not replace the best one of an event, so 30,000 stays.
        await Score(player, Event, 20);
        var late = (await player.Get($"{Event}/players/self")).Body;

        // Among 100 neighbours and the player, 60 points must be neither first nor last of the
        // 101.
        Assert.InRange(early, 2, 100);
        Assert.Equal((30_000, 1), (late.GetProperty("score").GetDouble(), Number(late, "rank")));
    }

    [Fact]
    public async Task Scores_of_neighbours_grow_steadily_until_the_event_ends()
    {
        await using var server = await RunningServer.Start();
        // 777,600 seconds are nine days.
        server.WriteContent("config/raids.json", """{"battleSettings":{"eventRaidDuration":777600}}""");
        await server.Restart();
        var player = await server.NewPlayer();
        // Gets one sum over all neighbours for each sample. The steps add up to 0, 6000, 12,959,
        // 12,960 and 13,560 minutes: the start, the middle, a minute before the end, the end and
        // ten hours later.
        var sums = new List<double>();
        // The event lasts 12,960 minutes.
        foreach (var minutes in (int[])[0, 6000, 6959, 1, 600])
        {
            server.Time.Advance(TimeSpan.FromMinutes(minutes));
            var page = (await player.Get($"{Event}?limit=100")).Body;
            // The player has no score and is not counted, so one page of 100 holds the whole
            // board.
            Assert.Equal(100, Number(page, "totalNumberOfEntries"));
            sums.Add(page.GetProperty("entries").EnumerateArray().Sum(entry => entry.GetProperty("score").GetDouble()));
        }

        Assert.Equal(0, sums[0]);
        Assert.True(sums[0] < sums[1] && sums[1] < sums[2] && sums[2] < sums[3], string.Join(' ', sums));
        Assert.Equal(sums[3], sums[4]);
        // Steady growth brings about 1/12,960 of the points in the last minute. The limit of
        // 1/1000 leaves room for chance but not for a jump at the end.
        Assert.True(sums[3] - sums[2] < sums[3] / 1000, $"In the last minute the neighbours got {sums[3] - sums[2]} of their {sums[3]} points.");
    }

    [Fact]
    public void Few_neighbours_still_fight_in_the_last_minute_of_an_arena_season()
    {
        var season = new ArenaSeason(DateTimeOffset.UnixEpoch, neighbours: 100);
        // Compares the fights after 99.99 % of the season with those at its end, which in a season
        // of a week would be about one minute. At most 5 of the 100 neighbours may still have a
        // fight in that time.
        Assert.InRange(Enumerable.Range(0, 100).Count(neighbour => season.Fights(neighbour, .9999) != season.Fights(neighbour, 1)), 0, 5);
    }

    [Fact]
    public async Task All_routes_return_the_same_rank_and_past_events_have_scores_even_if_never_requested()
    {
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();
        await player.Post($"{Season}/leagues/0/players/self/score", """{"score":5}""");
        server.Time.Advance(TimeSpan.FromDays(2));

        var latest = (await player.Get($"/v2/ranked-leaderboards/latest/players/{player.Id}")).Body;
        var own = (await player.Get($"{Season}/players/self")).Body;
        var rows = (await player.Get($"{Season}/leagues/0?limit=200")).Body.GetProperty("entries").EnumerateArray().ToList();
        // The rank in the list is the reference for the other two routes. Single also fails if the
        // player is missing or listed twice.
        var listed = Number(rows.Single(row => row.GetProperty("userID").GetString() == player.Id), "rank");
        Assert.Equal((listed, listed), (Number(latest, "rank"), Number(own, "rank")));
        // With 5 points after two days at least one neighbour must be ahead, and 101 is the last
        // place behind 100 of them.
        Assert.InRange(listed, 2, 101);

        // Nobody has opened this board before, so the scores of its neighbours can't depend on
        // requests made while it ran.
        var pastEvent = (await player.Get("/challenge-leaderboards/2026-03-03T00:00:00.000Z?limit=1")).Body;
        Assert.NotEqual(0, pastEvent.GetProperty("entries")[0].GetProperty("score").GetDouble());
    }

    [Fact]
    public async Task Only_real_events_have_a_leaderboard_and_running_ones_survive_a_changed_duration()
    {
        await using var server = await RunningServer.Start();
        // Events of 7200 seconds start every two hours, so after three hours the one from hour 2
        // is running.
        server.WriteContent("config/raids.json", """{"battleSettings":{"eventRaidDuration":7200}}""");
        await server.Restart();
        var player = await server.NewPlayer();
        server.Time.Advance(TimeSpan.FromHours(3));
        const string Running = "/challenge-leaderboards/2026-03-02T02:00:00.000Z";

        // With 10,800 seconds the starts move to hours 0, 3 and 6. The event from hour 2 no longer
        // fits this pattern but must still take scores, and so must the new one that starts right
        // now.
        server.WriteContent("config/raids.json", """{"battleSettings":{"eventRaidDuration":10800}}""");
        await server.Restart();
        // The restarted server may listen elsewhere, and the player was created before.
        player.Address = server.Address;
        await Score(player, Running, 7);
        await Score(player, "/challenge-leaderboards/2026-03-02T03:00:00.000Z", 7);
        // The 100 neighbours and the one player who scored.
        Assert.Equal(101, Number((await player.Get(Running)).Body, "totalNumberOfEntries"));

        // One millisecond beside a real start, the middle of an event, and a time long before the
        // server began. Scores for them are refused, while reading gives an empty board.
        foreach (var start in (string[])["2026-03-02T02:00:00.001Z", "2026-03-02T02:30:00.000Z", "2022-01-01T00:00:00.000Z"])
        {
            Assert.Equal(400, (await player.Post($"/challenge-leaderboards/{start}/players/self/score", """{"score":1}""")).Status);
            Assert.Equal(0, Number((await player.Get($"/challenge-leaderboards/{start}")).Body, "totalNumberOfEntries"));
        }
    }

    [Fact]
    public async Task Pages_have_no_gaps_and_equal_scores_are_ordered_by_when_they_were_reached()
    {
        await using var server = await RunningServer.Start();
        var players = new List<Player>();
        foreach (var name in (string[])["first", "second", "third"])
        {
            var player = await server.NewPlayer();
            await player.Post("/players/self/public-profile-data", $$$"""{"publicProfileData":{"name":"{{{name}}}","new":[1]}}""");
            // Sets the three equal scores apart in time, which alone decides their order.
            server.Time.Advance(TimeSpan.FromSeconds(1));
            await Score(player, Event, 9000);
            players.Add(player);
        }

        var rows = new List<JsonElement>();
        // Reads offsets 0, 50 and 100, which gives pages of 50, 50 and 3 rows.
        for (var offset = 0; offset < 110; offset += 50)
            rows.AddRange((await players[0].Get($"{Event}?offset={offset}&limit=50")).Body.GetProperty("entries").EnumerateArray());

        // A row that is repeated on the next page would lower the distinct count, and a lost one
        // would leave a gap in the indexes below.
        Assert.Equal(103, rows.Select(row => row.GetProperty("userID").GetString()).Distinct().Count());
        Assert.Equal(Enumerable.Range(0, 103), rows.Select(row => Number(row, "index")));
        Assert.Equal(players.Select(player => player.Id), rows.Take(3).Select(row => row.GetProperty("userID").GetString()));
        // Compares the raw text, so the profile must come back as it was sent, including a field
        // that the server has no need to know.
        Assert.Equal("""{"name":"second","new":[1]}""", rows[1].GetProperty("publicProfile").GetRawText());
        // Equal scores don't share a rank: the third to reach 9000 is third, not first.
        Assert.Equal(3, Number((await players[2].Get($"{Event}/players/self")).Body, "rank"));
    }

    [Fact]
    public async Task Players_have_one_entry_per_arena_season_in_the_league_of_their_last_score()
    {
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();
        var rival = await server.NewPlayer();
        await rival.Post("/players/self/public-game-data", """{"publicGameData":{"minions":[{"id":7}]}}""");
        await rival.Post($"{Season}/leagues/2/players/self/score", """{"score":3}""");
        await player.Post($"{Season}/leagues/1/players/self/score", """{"score":70}""");
        // In a season the last score counts, not the best: the 0 in league 2 replaces the 70 in
        // league 1 and moves the player there.
        await player.Post($"{Season}/leagues/2/players/self/score", """{"score":0}""");

        var latest = (await rival.Get($"/v2/ranked-leaderboards/latest/players/{player.Id}")).Body;
        Assert.Equal((2, 0), (Number(latest, "league"), latest.GetProperty("score").GetDouble()));
        Assert.Equal("2026-03-02T00:00:00.000Z", latest.GetProperty("eventTimestamp").GetString());

        // Only two people are in this league, so four of the five opponents must be neighbours.
        // The rival comes first and brings the game data posted above.
        var opponents = (await player.Get($"{Season}/leagues/2/players/self/opponents?size=5")).Body.GetProperty("opponents").EnumerateArray().ToList();
        Assert.Equal(5, opponents.Count);
        Assert.Equal(rival.Id, opponents[0].GetProperty("userID").GetString());
        Assert.Equal(7, opponents[0].GetProperty("publicGameData").GetProperty("minions")[0].GetProperty("id").GetInt32());
        Assert.DoesNotContain(opponents, opponent => opponent.GetProperty("userID").GetString() == player.Id);
    }

    [Fact]
    public async Task Late_scores_of_a_season_are_accepted_only_for_a_limited_time()
    {
        await using var server = await RunningServer.Start();
        // A season lasts 86,400 seconds, one day.
        server.WriteContent("config/pvp.json", """{"eventInterval":86400}""");
        await server.Restart();
        var player = await server.NewPlayer();
        // The hours add up to 0, 36 and 60. The second score comes 12 hours after the end and
        // still counts, the third comes 36 hours after it and is refused.
        foreach (var (hours, score, status) in new[] { (0, 3, 200), (36, 5, 200), (24, 9, 400) })
        {
            server.Time.Advance(TimeSpan.FromHours(hours));
            Assert.Equal(status, (await player.Post($"{Season}/leagues/0/players/self/score", $$"""{"score":{{score}}}""")).Status);
        }
        // The refused 9 must leave the accepted 5 in place.
        Assert.Equal(5, (await player.Get($"{Season}/players/self")).Body.GetProperty("score").GetDouble());
    }

    /// <summary>At the end of a league the missing opponents come from the other side.</summary>
    [Fact]
    public async Task Opponents_are_the_20_players_with_the_nearest_scores_even_at_the_ends_of_a_league()
    {
        await using var server = await RunningServer.Start();
        // Up to 29 the index of a player is also the score, so the expected opponents can be
        // written as ranges of indexes. Index 30 is the player without a score.
        var players = new List<Player>();
        for (var score = 0; score < 30; score++)
        {
            // The server limits new players per address.
            server.Time.Advance(TimeSpan.FromSeconds(10));
            players.Add(await server.NewPlayer());
            await players[^1].Post($"{Season}/leagues/9/players/self/score", $$"""{"score":{{score}}}""");
        }
        // A player without points starts among the weakest.
        players.Add(await server.NewPlayer());
        // Each case has the index of the asking player and the range of expected opponents. Player
        // 15 gets ten from each side, 5 to 14 and 16 to 25. Player 29 has nobody above and gets
        // the 20 below, 9 to 28.
        foreach (var (index, first, last) in new[] { (0, 1, 20), (15, 5, 25), (29, 9, 28), (30, 0, 19) })
        {
            // FindIndex gives -1 for anyone who isn't in the list, so a neighbour among the
            // opponents would fail the comparison. Sorting makes the order of the answer
            // irrelevant.
            var opponents = (await players[index].Get($"{Season}/leagues/9/players/self/opponents?size=20")).Body.GetProperty("opponents").EnumerateArray()
                .Select(opponent => players.FindIndex(player => player.Id == opponent.GetProperty("userID").GetString())).Order().ToList();
            Assert.Equal(Enumerable.Range(first, last - first + 1).Except([index]), opponents);
        }
    }

    /// <summary>Players who have won every stage need equal opponents, though upgrades and stages end before that.</summary>
    [Fact]
    public async Task Only_top_opponents_of_the_highest_league_have_artefacts_and_all_stages_exist()
    {
        await using var server = await RunningServer.Start();
        // Small made-up content with known limits: its 400 stages are the upper limit that the
        // last check uses.
        server.WriteContent("config/squadSize.json", "5");
        server.WriteContent("config/raids.json", JsonSerializer.Serialize(new { mainRaid = new { stages = Enumerable.Repeat(new { }, 400) } }));
        server.WriteContent("config/avatars.json", JsonSerializer.Serialize(new
        {
            avatars = Enumerable.Range(0, 9).Select(id => new { shardId = id, type = 1, ingameReceivable = true }),
            costs = new { upgradeCosts = Enumerable.Repeat(new { }, 190) },
        }));
        await server.Restart();
        var player = await server.NewPlayer();
        server.Time.Advance(TimeSpan.FromHours(20));

        // A high score in a low league and no points in league 4 must both give opponents without
        // artefacts. Only the two together bring them.
        foreach (var (league, score, areVeterans) in new[] { (0, 9000, false), (4, 0, false), (4, 9000, true) })
        {
            Assert.Equal(200, (await player.Post($"{Season}/leagues/{league}/players/self/score", $$"""{"score":{{score}}}""")).Status);
            var games = (await player.Get($"{Season}/leagues/{league}/players/self/opponents?size=20")).Body.GetProperty("opponents").EnumerateArray()
                .Select(opponent => opponent.GetProperty("publicGameData")).ToList();
            // One opponent with artefacts is enough in the last case, while in the other two none
            // may have any.
            Assert.Equal(areVeterans, games.Exists(game => game.GetProperty("minions")[0].GetProperty("artefacts").GetArrayLength() > 0));
            Assert.All(games, game => Assert.InRange(game.GetProperty("stats").GetProperty("ReachedNewMaxMainRaidLevel").GetInt32(), 1, 400));
        }
    }

    [Fact]
    public async Task Banned_players_are_not_ranked_until_they_are_unbanned()
    {
        await using var server = await RunningServer.Start();
        // League 9 has no neighbours, so the lists below hold just these three players.
        var (cheat, second, third) = (await server.NewPlayer(), await server.NewPlayer(), await server.NewPlayer());
        foreach (var (player, score) in new[] { (cheat, 90), (second, 80), (third, 70) })
            await player.Post($"{Season}/leagues/9/players/self/score", $$"""{"score":{{score}}}""");

        await server.Ban(cheat, Ban.Social);
        Assert.Equal([second.Id, third.Id], await GetRankedIds());
        Assert.Equal(2, Number((await third.Get($"{Season}/players/self")).Body, "rank"));
        var opponents = (await second.Get($"{Season}/leagues/9/players/self/opponents")).Body.GetProperty("opponents");
        Assert.Equal(third.Id, Assert.Single(opponents.EnumerateArray()).GetProperty("userID").GetString());
        // The ban hides the entry but doesn't delete it: the banned player still finds the own
        // league, and after the unban the 90 points are first again.
        Assert.Equal(9, Number((await cheat.Get($"/v2/ranked-leaderboards/latest/players/{cheat.Id}")).Body, "league"));

        await server.Ban(cheat, Ban.None);
        Assert.Equal([cheat.Id, second.Id, third.Id], await GetRankedIds());

        // Asks as the third player, who is never banned, and checks that the total leaves out
        // hidden players just as the rows do.
        async Task<IEnumerable<string?>> GetRankedIds()
        {
            var page = (await third.Get($"{Season}/leagues/9")).Body;
            var rows = page.GetProperty("entries").EnumerateArray().Select(row => row.GetProperty("userID").GetString()).ToList();
            Assert.Equal(rows.Count, Number(page, "totalNumberOfEntries"));
            return rows;
        }
    }

    /// <summary>The limits assume at least ten seconds per fight, and clocks that differ by up to five minutes.</summary>
    [Theory]
    [InlineData(Season + "/leagues/0", 0, 300)]
    [InlineData(Season + "/leagues/0", 1, 3900)]
    [InlineData(Event, 1, 80)]
    [InlineData(Event, 9, 120)]
    public async Task Impossibly_high_scores_are_reduced_to_the_possible_maximum(string board, int hours, double ceiling)
    {
        await using var server = await RunningServer.Start();
        // Ten points per win: the five minutes of clock difference allow 30 fights of ten seconds,
        // which makes 300 at hour 0. An hour later it is 3900 seconds, 390 fights and 3900 points.
        server.WriteContent("config/pvp.json", """{"scoreGainVicotry":10}""");
        // All stages together bring 40 points and are reset every 28,800 seconds, which is eight
        // hours. The maximum is twice that, 80, at hour 1 and three times, 120, at hour 9, when
        // one more reset has passed.
        server.WriteContent("config/raids.json", """
            {"eventRaids":[{"stages":[{"rewards":{"score":10}},{"rewards":{"score":30}}]},{}],"battleSettings":{"eventRaidResetDuration":28800}}
            """);
        await server.Restart();
        var player = await server.NewPlayer();
        server.Time.Advance(TimeSpan.FromHours(hours));
        // A score just below the maximum must stay untouched. The huge one is not refused but cut
        // down to the maximum.
        foreach (var (reported, counted) in new[] { (ceiling - 1, ceiling - 1), (3.4e38, ceiling) })
        {
            Assert.Equal(200, (await player.Post($"{board}/players/self/score", $$"""{"score":{{reported}}}""")).Status);
            // The own entry of a season is read without a league, so that part is cut off. The
            // event board has no such part and stays whole.
            Assert.Equal(counted, (await player.Get($"{board.Split("/leagues")[0]}/players/self")).Body.GetProperty("score").GetDouble());
        }
    }

    [Fact]
    public async Task Invalid_scores_events_leagues_and_pages_are_refused()
    {
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();
        // 1e400 is too large for a double and 1e39 for a float, while the 3.4e38 of the test above
        // still fits and is accepted.
        foreach (var score in (string[])["-1", "1e400", "1e39", "\"7\"", "null"])
            Assert.Equal(400, (await player.Post($"{Event}/players/self/score", $$"""{"score":{{score}}}""")).Status);
        // A start in the future, a date without a time, a time with an offset instead of Z, and
        // text that is no time at all.
        foreach (var board in (string[])["2026-03-09T12:00:00.000Z", "2026-03-02", "2026-03-02T12:00:00.000+02:00", "%27%20OR%201=1"])
            Assert.Equal(400, (await player.Post($"/challenge-leaderboards/{board}/players/self/score", """{"score":1}""")).Status);
        foreach (var page in (string[])["offset=-1", "limit=-1", "limit=100000", "limit=x"])
            Assert.Equal(400, (await player.Get($"{Event}?{page}")).Status);
        Assert.Equal(400, (await player.Post($"{Season}/leagues/100/players/self/score", """{"score":1}""")).Status);
        // Rank 0 means no entry, so none of the refused scores was stored.
        Assert.Equal(0, Number((await player.Get($"{Event}/players/self")).Body, "rank"));
    }

    /// <summary>
    /// Requires that the server accepts the score, so that a refused one fails here and not later
    /// as a wrong rank.
    /// </summary>
    static async Task Score(Player player, string board, double score) =>
        Assert.Equal(200, (await player.Post($"{board}/players/self/score", $$"""{"score":{{score}}}""")).Status);

    static int Number(JsonElement element, string name) => element.GetProperty(name).GetInt32();
}
