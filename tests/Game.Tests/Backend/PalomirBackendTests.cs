/*
 * Runs the game's client against a real server, from signing up through saves, sessions and
 * rankings to content, logging and bans. Each test starts its own server. RunningServer.Connect
 * gives a client that isn't logged in yet, and NewPlayer one that is ready to use, for tests in
 * which the login doesn't matter. A client keeps its session between calls, so creating the
 * account and logging in have to come before the rest. A second client at the same address plays
 * another computer.
 */
using System.Net;
using Brindlefog.Server;

namespace Brindlefog.Tests;

public class PalomirBackendTests
{
    [Fact]
    public async Task A_player_can_sign_up_save_load_on_another_computer_and_delete_the_account()
    {
        await using var server = await RunningServer.Start();
        var first = RunningServer.Connect(server.Address);
        var account = await first.CreateUser("English");
        // Creating an account doesn't log the player in.
        Assert.Equal(HttpStatusCode.Unauthorized, (await first.LoadGameData()).StatusCode);
        Assert.True((await first.Login(account.Id!, account.Pin!)).IsSuccess);
        // A new account already has a save, and the Unix epoch marks it as never written.
        Assert.Equal(DateTime.UnixEpoch, (await first.LoadGameData()).Data!.SaveTimestamp);

        var save = new SaveData { Starts = 4, SaveTimestamp = new DateTime(2026, 1, 2, 3, 4, 5, DateTimeKind.Utc) };
        // Quotation marks, SQL, a path and an umlaut have to come back unchanged.
        save.PublicProfile.Name = "Robert'); DROP TABLE players;-- ../ü";
        Assert.True((await first.SaveGameData(JsonSerializer.Default.Serialize(save))).IsSuccess);
        Assert.True((await first.SavePublicProfileData(save.PublicProfile)).IsSuccess);
        Assert.True((await first.SavePublicGameData(new PublicGameData { LastActiveArenaSeason = 3 })).IsSuccess);

        var second = RunningServer.Connect(server.Address);
        Assert.False((await second.Login(account.Id!, "WRONG")).IsSuccess);
        Assert.True((await second.Login(account.Id!, account.Pin!)).IsSuccess);
        // Comparing the JSON covers all serialized values, so the type needs no equality of its
        // own.
        Assert.Equal(JsonSerializer.Default.Serialize(save), JsonSerializer.Default.Serialize((await second.LoadGameData()).Data!));
        Assert.Equal(save.PublicProfile.Name, (await second.GetPublicProfile(account.Id!)).PublicProfileData!.Name);
        Assert.Equal(3, (await second.GetPublicGameData(account.Id!)).PublicGameData!.LastActiveArenaSeason);
        // Inserted into the address as it is, this id would lead to another route. It has to be
        // treated as the name of an unknown player.
        Assert.Equal(HttpStatusCode.NotFound, (await second.GetPublicProfile("../client-data")).StatusCode);

        Assert.True(await second.DeleteUser(account.Id!));
        // The first client still holds a session, but it ends with the account.
        Assert.False((await first.LoadGameData()).IsSuccess);
    }

    /// <summary>A server that doesn't decompress the body finds that it doesn't match its signature.</summary>
    [Fact]
    public async Task Saves_are_sent_compressed_unless_the_server_does_not_support_it()
    {
        await using var server = await RunningServer.Start();
        var isOld = false;
        await using var proxy = await ScriptedServer.Start((_, http) =>
        {
            // Only the header is removed and the body stays compressed, so the server sees what
            // one without support for compression would see.
            if (isOld)
                http.Request.Headers.Remove("Content-Encoding");
            return ScriptedServer.Forward(http, server.Address);
        });
        var (backend, _) = await RunningServer.NewPlayer(proxy.Address);
        Assert.True((await backend.SaveGameData("""{"starts":1}""")).IsSuccess);
        isOld = true;
        Assert.True((await backend.SaveGameData("""{"starts":2}""")).IsSuccess);
        Assert.True((await backend.SaveGameData("""{"starts":3}""")).IsSuccess);
        Assert.Equal(3, (await backend.LoadGameData()).Data!.Starts);
        var saves = proxy.Requests.Where(request => request is { Method: "POST", Route: "/client-data" });
        // The second save is compressed twice, because the game first renews its login.
        Assert.Equal([true, true, true, false, false], saves.Select(request => request.Headers.ContainsKey("Content-Encoding")));
    }

    /// <summary>The server keeps the last ten logins of a player.</summary>
    [Fact]
    public async Task An_expired_session_is_renewed_and_a_refused_login_raises_LoggedOut_once()
    {
        await using var server = await RunningServer.Start();
        var backend = RunningServer.Connect(server.Address);
        var account = await backend.CreateUser("English");
        await backend.Login(account.Id!, account.Pin!);
        var logouts = 0;
        backend.LoggedOut += () => logouts++;
        var otherComputer = RunningServer.Connect(server.Address);
        // Ten more logins fill the server's list, which pushes out the session of the first
        // client.
        for (var login = 0; login < 10; login++)
            await otherComputer.Login(account.Id!, account.Pin!);

        // All three calls meet the expired session at the same time. Each has to succeed, and the
        // later save has to win, so the renewal must not change the order of the saves.
        var responses = await Task.WhenAll(backend.SaveGameData("""{"starts":1}"""), backend.LoadGameData(), backend.SaveGameData("""{"starts":2}"""));
        Assert.All(responses, response => Assert.True(response.IsSuccess));
        Assert.Equal((2, 0), ((await otherComputer.LoadGameData()).Data!.Starts, logouts));

        Assert.True(await otherComputer.DeleteUser(account.Id!));
        // The account is gone, so the renewal is refused as well, and the backend can't say what
        // became of the save.
        Assert.True((await backend.SaveGameData("{}")).IsOutcomeUnknown);
        Assert.True((await backend.SaveGameData("{}")).IsOutcomeUnknown);
        // The second failed save must not raise the event again.
        Assert.Equal(1, logouts);
        // Deleting an account that no longer exists counts as success, since the desired state is
        // reached.
        Assert.True(await backend.DeleteUser(account.Id!));
    }

    [Fact]
    public async Task Reported_scores_appear_in_the_event_and_arena_rankings()
    {
        await using var server = await RunningServer.Start();
        var (player, id) = await RunningServer.NewPlayer(server.Address);
        // The day is taken from the server's clock, so that the event begins on the day the server
        // considers current.
        var now = DateTimeOffset.FromUnixTimeMilliseconds((long)(await player.GetServerTime()).Timestamp).UtcDateTime;
        var start = now.Date;

        // A player without a score gets a successful answer with rank 0, not an error.
        Assert.Equal((true, 0, 0f), await GetOwnEntry());
        await player.UpdateOwnLeaderboardScore(start, 99_999.5f);
        Assert.Equal((true, 1, 99_999.5f), await GetOwnEntry());
        var page = await player.GetLeaderboard(start, limit: 1);
        // The limit shortens only the page. The total still counts everyone, here the player and
        // 100 others.
        Assert.Equal((start.ToISO8601String(), 101, id), (page.EventTimestamp, page.TotalNumberOfEntries, Assert.Single(page.Entries).UserId));

        // League -1 means that the player has no entry in this season yet.
        Assert.Equal(-1, (await player.GetOwnRankedLeaderboardEntry(start)).League);
        await player.UpdateOwnRankedLeaderboardScore(start, 2, 0);
        var latest = await player.GetLatestRankedLeaderboardEntryForUser(id);
        Assert.Equal((2, start.ToISO8601String()), (latest.League, latest.EventTimestamp));
        Assert.Equal(5, (await player.GetRankedLeaderboardOpponents(start, 2)).Opponents.Count);
        Assert.Equal(101, (await player.GetRankedLeaderboard(start, 2)).TotalNumberOfEntries);

        async Task<(bool, int, float)> GetOwnEntry()
        {
            var entry = await player.GetOwnLeaderboardEntry(start);
            return (entry.IsSuccess, entry.Rank, entry.Score);
        }
    }

    [Fact]
    public async Task Generated_players_on_the_server_have_valid_squads_that_are_stronger_in_higher_leagues()
    {
        await using var server = await RunningServer.Start(Path.Combine(AppContext.BaseDirectory, "content"));
        var (player, _) = await RunningServer.NewPlayer(server.Address);
        var config = ShippedConfiguration.Shared;
        var generator = new AvatarGenerator(config.Avatars, new ArtefactGenerator(config.Artefacts));
        var length = TimeSpan.FromSeconds(config.Arena.EventInterval);
        // Start of the current season: the whole intervals since the release, added to the release
        // date. With intervals of 7 days, 17 days after the release, 17 / 7 is rounded down to 2
        // and the season began on day 14.
        var season = GameTime.ReleaseDate + Math.Floor((DateTime.UtcNow - GameTime.ReleaseDate) / length) * length;
        var power = new List<double>();
        for (var league = 0; league < 5; league++)
        {
            var opponents = (await player.GetRankedLeaderboardOpponents(season, league, 20)).Opponents;
            Assert.Equal(20, opponents.Count);
            Assert.All(opponents, opponent =>
            {
                var (squad, minions) = (opponent.PublicGameData.ArenaGroup.Members, opponent.PublicGameData.ArenaMinions);
                // The minions have to be listed in the order of the squad's members.
                Assert.Equal(squad.Select(member => member.AvatarID), minions.Select(minion => minion.Id));
                // Counts the different valid slots, which equals the size of the squad only if no
                // slot is used twice or out of range. Members on 0, 1, 1 and 2 give 3 instead of
                // 4.
                Assert.Equal(squad.Count, squad.Select(member => member.Placement).Distinct().Count(slot => slot is >= 0 and < Battleground.PositionSlotCount));
                Assert.InRange(squad.Count, 1, config.SquadSize);
                Assert.All(minions, minion => Assert.True(config.Avatars.Avatars.First(avatar => avatar.ShardId == minion.ShardId).InGameReceivable));
                Assert.Contains(opponent.PublicProfileData.Name.Split(' ')[0], config.Profile.FirstNames);
            });
            Assert.All(opponents, opponent => Assert.InRange(opponent.PublicProfileData.ProfilePicture, 0, PlayerPicture.Count - 1));
            // With more different pictures than there are starter pictures, some players must have
            // one from outside that selection.
            Assert.True(opponents.DistinctBy(opponent => opponent.PublicProfileData.ProfilePicture).Count() > config.Profile.StarterProfilePictures.Count);
            power.Add(opponents.Average(opponent => opponent.PublicGameData.ArenaMinions.Sum(minion => generator.Generate(minion).Power)));
        }
        // The list is in ascending order exactly if no league is weaker on average than the one
        // below it.
        Assert.Equal(power.Order(), power);
    }

    [Fact]
    public async Task A_changed_configuration_is_loaded_unless_it_needs_a_newer_program_version()
    {
        await using var server = await RunningServer.Start();
        server.WriteContent("texts/en.json", """{" yes ":"Yes"}""");
        server.WriteContent("config/squadSize.json", "7");
        // The services need the settings that the server hands out, which can be requested without
        // logging in.
        var remote = (await RunningServer.Connect(server.Address).GetTolvanConfig()).TolvanConfig!;
        var services = new TolvanBackend(new(TolvanConfig.At(server.Address), remote));
        var loader = new ConfigLoader(services, new GameVersion(1, 0, 5));

        var first = (await loader.Load()).Config!;
        server.WriteContent("config/squadSize.json", "8");
        var second = (await loader.Load()).Config!;
        // The same loader has to notice the changed file without a restart of the server, and the
        // version has to change along with the content.
        Assert.Equal((7, 8), (first.SquadSize, second.SquadSize));
        Assert.NotEqual(first.Version, second.Version);

        server.WriteContent("config/version.json", """{"major":1,"minor":1}""");
        // Without a needed version the result is (0, 0), so the comparison fails instead of
        // throwing.
        Assert.Equal((1, 1), (await loader.Load()).NeededVersion is { } needed ? (needed.Major, needed.Minor) : default);
        // The texts can still be loaded although the configuration now demands a newer program.
        // The spaces around the key are gone.
        Assert.Equal("Yes", (await new LocalizationLoader(services, new GameVersion(1, 0, 5)).Load()).Data!["en", "yes"]);
    }

    [Fact]
    public async Task The_server_delivers_the_shipped_texts_unchanged_and_a_readable_configuration()
    {
        await using var server = await RunningServer.Start(Path.Combine(AppContext.BaseDirectory, "content"));
        var remote = (await RunningServer.Connect(server.Address).GetTolvanConfig()).TolvanConfig!;
        var services = new TolvanBackend(new(TolvanConfig.At(server.Address), remote));

        var (loaded, shipped) = ((await new LocalizationLoader(services).Load()).Data!, LocalizationLoader.LoadOffline());
        // Both lists are sorted because the order of the languages doesn't matter.
        Assert.Equal(shipped.AvailableLanguages.Order(), loaded.AvailableLanguages.Order());
        Assert.All(shipped.Keys, key => Assert.Equal(shipped["en", key], loaded["en", key]));
        Assert.NotNull((await new ConfigLoader(services).Load()).Config);
    }

    [Fact]
    public async Task The_log_contains_no_PINs_tokens_API_keys_or_player_names()
    {
        await using var server = await RunningServer.Start();
        // Has to exist before the first request, or the lines about creating the account would be
        // missed.
        using var log = new LogRecorder();
        var backend = RunningServer.Connect(server.Address);
        var account = await backend.CreateUser("English");
        var login = await backend.Login(account.Id!, account.Pin!);
        await backend.Login(account.Id!, "WRONGPIN");
        await backend.SavePublicProfileData(new PublicProfileData { Name = "My own name" });
        var remote = (await backend.GetTolvanConfig()).TolvanConfig!;
        // Sends requests for the configuration, so that the API key is in use while the log is
        // recorded.
        await new ConfigLoader(new(new(TolvanConfig.At(server.Address), remote))).Load();

        // Proves that requests are recorded at all; with an empty log the checks below would pass
        // for nothing.
        Assert.Contains(log.Lines, line => line.Text.StartsWith("POST /users/login: 401", StringComparison.Ordinal));
        foreach (var secret in (string[])[account.Pin!, login.AuthToken!, "WRONGPIN", "My own name", remote.APIKey])
            Assert.DoesNotContain(log.Lines, line => line.Text.Contains(secret, StringComparison.Ordinal));
    }

    [Fact]
    public async Task Only_a_social_ban_raises_BannedFromSocialFeatures_and_a_banned_account_cannot_log_in()
    {
        await using var server = await RunningServer.Start();
        var player = RunningServer.Connect(server.Address);
        var account = await player.CreateUser("English");
        await player.Login(account.Id!, account.Pin!);
        var bans = 0;
        player.BannedFromSocialFeatures += () => bans++;

        // The player asks to delete an account that isn't their own. Whatever the server answers,
        // it must not be taken for a ban.
        await player.DeleteUser("1");
        Assert.Equal(0, bans);
        await server.Server.Ban(account.Id!, Ban.Social);
        Assert.Equal(1, (await player.UpdateOwnLeaderboardScore(DateTime.UtcNow, 1)).ErrorCode);
        Assert.Equal(1, bans);
        // A social ban blocks the rankings but not the login.
        Assert.True((await player.Login(account.Id!, account.Pin!)).IsSuccess);

        await server.Server.Ban(account.Id!, Ban.Account);
        // A ban of the account takes effect on the session that is already open.
        Assert.False((await player.LoadGameData()).IsSuccess);
        Assert.Equal(HttpStatusCode.Forbidden, (await player.Login(account.Id!, account.Pin!)).StatusCode);
        // Only someone with the right PIN learns of the ban; a wrong one gives the usual answer.
        Assert.Equal(HttpStatusCode.Unauthorized, (await player.Login(account.Id!, "WRONG")).StatusCode);
        Assert.Equal(1, bans);
    }
}
