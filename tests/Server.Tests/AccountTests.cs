/*
 * Checks accounts, logins and saves by sending real HTTP requests to a server that each test
 * starts for itself. A test acts as registered players or as strangers, and moves the server's
 * clock by hand, so that rate limits and expiry don't depend on how fast it runs. After a restart
 * a player must be given the server's address again before the next request. Refusals are told
 * apart by status: 401 for a missing or invalid login, 403 for a forbidden action, 409 for an
 * outdated save, 413 for too much data and 429 for too many attempts.
 */
using System.Net;
using System.Net.Sockets;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Brindlefog.Server.Tests;

public class AccountTests
{
    [Fact]
    public async Task A_new_player_has_an_empty_save_and_later_loads_exactly_what_was_saved()
    {
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();
        Assert.Equal("{}", (await player.Get("/client-data")).Body.GetProperty("data").GetRawText());

        // The save must come back character by character. Parsing and rewriting it could change
        // the number that exceeds a long, the trailing zero of 1.50, the escaped null character or
        // the name with an umlaut. The SQL and the path must remain plain text.
        const string Save = """{"name":"Robert'); DROP TABLE players;--","path":"../../etc/passwd\u0000","big":12345678901234567890,"ü":[1.50]}""";
        // Separates the time of the save from that of the registration, so the timestamp below can
        // only match the former.
        server.Time.Advance(TimeSpan.FromSeconds(1));
        var saved = await player.Post("/client-data", $$"""{"data":{{Save}}}""");
        // After the restart the save has to come from disk and not from memory.
        await server.Restart();

        player.Address = server.Address;
        var loaded = (await player.Get("/client-data")).Body;
        Assert.Equal(Save, loaded.GetProperty("data").GetRawText());
        // The clock moves only when told to, so its current time is still exactly the time of the
        // save.
        Assert.Equal(server.Time.Now.ToUnixTimeMilliseconds(), loaded.GetProperty("timestamp").GetDouble());
        Assert.Equal(saved.Body.GetProperty("timestamp").GetDouble(), loaded.GetProperty("timestamp").GetDouble());
    }

    /// <summary>
    /// A history counts the saves of each computer, here a and b. Old clients send none, and their saves are always accepted.
    /// </summary>
    [Fact]
    public async Task An_outdated_game_cannot_overwrite_progress_from_another_computer()
    {
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();
        // A save is accepted if its history includes all saves the server knows. After a:1, b:1 is
        // stored, a:2 is refused because it lacks the save of b, although its own count is higher.
        // Then a:2, b:1 passes, and passes again, since an equal history isn't outdated.
        foreach (var (history, status) in new[]
        {
            ("null", 200), ("""{"a":1}""", 200), ("""{"a":1,"b":1}""", 200), ("""{"a":2}""", 409), ("""{"a":1}""", 409),
            ("""{"a":2,"b":1}""", 200), ("""{"a":2,"b":1}""", 200),
        })
            Assert.Equal(status, (await player.Post("/client-data", $$"""{"data":{{Game(history)}}}""")).Status);

        // A game that already knows the save gets only its history.
        Assert.Equal("""{"a":2,"b":1}""", (await Load("""{"a":3,"b":1}""")).GetProperty("history").GetProperty("saves").GetRawText());
        // Knowing more saves of a doesn't help: the one of b is missing, so the whole save is
        // sent.
        Assert.Equal(Game("""{"a":2,"b":1}"""), (await Load("""{"a":3}""")).GetProperty("data").GetRawText());
        Assert.Equal(200, (await player.Post("/client-data", """{"data":{"old":true}}""")).Status);
        // The save of the old client has no history to compare, so the data is sent whatever the
        // game claims to know.
        Assert.Equal("""{"old":true}""", (await Load("""{"a":3,"b":1}""")).GetProperty("data").GetRawText());

        // With three dollar signs only triple braces are placeholders, and the braces of the JSON
        // stay as they are.
        static string Game(string history) => $$$"""{"timestamp":"2026-03-02T01:00:00Z","history":{"timestamp":"2026-03-02T01:00:00Z","saves":{{{history}}}}}""";

        async Task<JsonElement> Load(string known) => (await player.Get($"/client-data?known={Uri.EscapeDataString($$"""{"saves":{{known}}}""")}")).Body;
    }

    [Fact]
    public async Task Requests_without_a_valid_token_and_signature_are_refused_and_change_nothing()
    {
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();
        var other = await server.NewPlayer();
        await player.Post("/client-data", """{"data":{"gold":1}}""");
        // If one of the refused requests were executed after all, the gold would be 0 at the end
        // of the test.
        const string Theft = """{"data":{"gold":0}}""";

        // The secret is right in this loop, so the token alone must cause the refusal. Besides a
        // missing and an empty token it tries the player's id and PIN, and the real token with one
        // more character.
        foreach (var token in (string?[])[null, "", player.Id, player.Pin, new string('0', 64), player.Token + "0"])
        {
            var guess = new Player(new HttpClient(), server.Address) { Token = token, Secret = player.Secret };
            Assert.Equal((401, 401), ((await guess.Get("/client-data")).Status, (await guess.Post("/client-data", Theft)).Status));
        }

        // Now the token is right and only the secret is wrong. A valid secret of another player
        // must not do either.
        foreach (var secret in (string?[])[null, "", other.Secret])
        {
            var unsigned = new Player(new HttpClient(), server.Address) { Token = player.Token, Secret = secret };
            Assert.Equal(401, (await unsigned.Post("/client-data", Theft)).Status);
        }

        // The other player is properly logged in, hence 403 and not 401.
        var deletion = await other.Delete($"/users/{player.Id}");
        Assert.Equal((403, 0), (deletion.Status, deletion.Body.GetProperty("errorCode").GetInt32()));
        Assert.Equal("""{"gold":1}""", (await player.Get("/client-data")).Body.GetProperty("data").GetRawText());
    }

    /// <summary>Finds routes that forget to require a login.</summary>
    [Fact]
    public async Task Only_public_routes_respond_without_a_login()
    {
        await using var server = await RunningServer.Start();
        using var stranger = new HttpClient();
        var publicRoutes = new List<string>();
        foreach (var route in server.Routes.ToList())
        {
            // A route is listed as method and path. Its placeholders become 1, so that the request
            // reaches the route.
            var (method, path) = (route.Split(' ')[0], Regex.Replace(route.Split(' ')[1], @"\{.*?\}", "1"));
            using var request = new HttpRequestMessage(new(method), server.Address + path) { Content = method == "POST" ? new StringContent("{}") : null };
            using var response = await stranger.SendAsync(request, TestContext.Current.CancellationToken);
            // Any answer but 401 counts as public, even an error, so a route that fails before it
            // checks the login is found as well.
            if (response.StatusCode != HttpStatusCode.Unauthorized)
                publicRoutes.Add(route);
        }

        // The comparison includes the order of the routes. A route that is meant to work without a
        // login has to be added here.
        Assert.Equal(["GET /time", "GET /config/tolvan", "POST /users", "POST /dev/game-exceptions"], publicRoutes);
    }

    [Fact]
    public async Task PIN_guesses_are_rate_limited_and_do_not_lock_the_account()
    {
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();

        var statuses = new List<int>();
        // The clock stands still, so all guesses fall into the same moment: ten are checked and
        // the other 990 are turned away.
        for (var guess = 0; guess < 1000; guess++)
            statuses.Add((await player.LogIn(pin: $"GUESS{guess}")).Status);

        Assert.Equal((10, 990), (statuses.Count(status => status == 401), statuses.Count(status => status == 429)));
        // Even the right PIN is refused now, and the header tells the client when to try again.
        Assert.NotNull((await player.LogIn()).Message.Headers.RetryAfter);

        // The right PIN works from the same address, also many times at once.
        var other = await server.NewPlayer();
        // Thirty logins are more than the ten guesses allowed, so right PINs don't use up the
        // allowance. The guesses at the first account don't affect this one either, although they
        // came from the same address.
        Assert.All(await Task.WhenAll(Enumerable.Range(0, 30).Select(_ => other.LogIn())), login => Assert.Equal(200, login.Status));
        // Ten seconds later at least one attempt is free again, so the account itself was never
        // locked.
        server.Time.Advance(TimeSpan.FromSeconds(10));
        Assert.Equal(200, (await player.LogIn()).Status);
        // Spaces around the PIN and lower case are accepted.
        Assert.Equal(200, (await player.LogIn(pin: $" {player.Pin.ToLowerInvariant()} ")).Status);
    }

    [Fact]
    public async Task Parallel_PIN_guesses_do_not_bypass_the_rate_limit()
    {
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();
        // The guesses overlap. If the server counted one only after checking its PIN, more than
        // ten could slip through.
        var guesses = await Task.WhenAll(Enumerable.Range(0, 100).Select(guess => player.LogIn(pin: $"GUESS{guess}")));
        Assert.Equal((10, 90), (guesses.Count(guess => guess.Status == 401), guesses.Count(guess => guess.Status == 429)));
    }

    [Fact]
    public async Task Behind_a_proxy_PIN_guesses_are_limited_for_each_client_address()
    {
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();
        // The first caller uses up its ten guesses, after which even the right PIN gets 429. The
        // second skips the guesses and must get in to the same account. Both send the same forged
        // first entry, so a server that went by that entry would refuse the second caller too.
        foreach (var (address, status) in new[] { ("203.0.113.7", 429), ("203.0.113.8", 200) })
        {
            // The proxy adds the last address. The sender can forge the others.
            using var http = new HttpClient { DefaultRequestHeaders = { { "X-Forwarded-For", $"203.0.113.8, {address}" } } };
            var caller = new Player(http, server.Address) { Id = player.Id, Pin = player.Pin };
            for (var guess = 0; guess < 10 && status == 429; guess++)
                Assert.Equal(401, (await caller.LogIn(pin: "GUESS")).Status);
            Assert.Equal(status, (await caller.LogIn()).Status);
        }
    }

    [Fact]
    public async Task Players_can_log_in_and_load_their_save_when_the_disk_is_full()
    {
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();
        await player.Post("/client-data", """{"data":{"gold":1}}""");
        // Opens the running server's database and adds triggers that let only new sessions and
        // updated saves fail, as if the disk were full. Reading still works.
        using (var db = new Connection(Path.Combine(server.DataFolder, "server.db")))
        {
            foreach (var write in (string[])["INSERT ON sessions", "UPDATE ON saves"])
            {
                // The first six letters, INSERT or UPDATE, give the two triggers different names.
                var trigger = $"CREATE TRIGGER full_{write[..6]} BEFORE {write} BEGIN SELECT RAISE(FAIL, 'database or disk is full'); END";
                // The finished text is wrapped without arguments, because names and events in a
                // trigger can't be passed as SQL parameters.
                db.Execute(FormattableStringFactory.Create(trigger));
            }
        }

        // The session can't be stored, yet the login must succeed. A save that can't be stored
        // must be reported as an error instead, and the previous one must survive.
        Assert.Equal(200, (await player.LogIn()).Status);
        Assert.Equal(500, (await player.Post("/client-data", """{"data":{"gold":2}}""")).Status);
        Assert.Equal("""{"gold":1}""", (await player.Get("/client-data")).Body.GetProperty("data").GetRawText());
        // A ban has to end the player's access even while sessions can't be written.
        await server.Ban(player, Ban.Account);
        Assert.Equal(401, (await player.Get("/client-data")).Status);
    }

    [Fact]
    public async Task The_number_of_new_accounts_from_one_address_is_limited()
    {
        await using var server = await RunningServer.Start();
        var statuses = new List<int>();
        for (var account = 0; account < 30; account++)
            statuses.Add((await server.Stranger().Post("/users", "{}")).Status);
        // Registrations have a limit of their own: twenty at one moment, the rest refused.
        Assert.Equal((20, 10), (statuses.Count(status => status == 200), statuses.Count(status => status == 429)));
        // After ten seconds the same address must be able to register again.
        server.Time.Advance(TimeSpan.FromSeconds(10));
        await server.NewPlayer();
    }

    [Fact]
    public async Task Large_requests_are_refused_before_a_login()
    {
        await using var server = await RunningServer.Start();
        // A plain TCP connection can announce a body without sending it, which HttpClient wouldn't
        // do.
        using var connection = new TcpClient();
        await connection.ConnectAsync("127.0.0.1", new Uri(server.Address).Port, TestContext.Current.CancellationToken);
        var stream = connection.GetStream();
        // The header promises five million bytes, but only one follows. An answer thus proves that
        // the server decides by the announced length and doesn't wait for the body.
        stream.Write("POST /users/login HTTP/1.1\r\nHost: x\r\nContent-Length: 5000000\r\n\r\n{"u8);
        using var reader = new StreamReader(stream);
        Assert.Equal("HTTP/1.1 413 Payload Too Large", await reader.ReadLineAsync(TestContext.Current.CancellationToken));
    }

    [Fact]
    public async Task Nobody_can_log_in_as_a_neighbour_or_with_an_unknown_or_social_account()
    {
        await using var server = await RunningServer.Start();
        var stranger = server.Stranger();
        // Besides existing or unknown numbers this tries a negative one, a piece of SQL and no id
        // at all. The empty PIN must not match an account that has none.
        foreach (var id in (string[])["1", "100000", "-1", "1 OR 1=1", ""])
        {
            stranger.Id = id;
            Assert.Equal(401, (await stranger.LogIn(pin: "")).Status);
        }

        foreach (var route in (string[])["login", "connect", "exists"])
            Assert.Equal(401, (await stranger.Post($"/users/socialContext/{route}", """{"socialContext":"facebook","token":"1000"}""")).Status);
    }

    [Fact]
    public async Task A_repeated_request_is_executed_once_even_after_a_server_restart()
    {
        await using var server = await RunningServer.Start();
        var player = server.Stranger();
        const string NewUser = """{"locale":"en","version":"1.0.0"}""";
        // The last argument is the id of the request. Five simultaneous requests with the same id
        // must get the same answer, so only one account is created.
        var accounts = await Task.WhenAll(Enumerable.Range(0, 5).Select(_ => player.Post("/users", NewUser, "a")));
        Assert.Single(accounts.Select(account => account.Text).Distinct());

        await player.Register();
        // The same holds for logins: equal texts mean that the second request got the answer of
        // the first.
        var logins = await Task.WhenAll(player.LogIn(requestId: "b"), player.LogIn(requestId: "b"));
        Assert.Equal(logins[0].Text, logins[1].Text);

        // Request c saves 1 and then d saves 2. When c is repeated after the restart, it must get
        // its old answer without putting the 1 back, so the answers have to be stored on disk.
        var first = await player.Post("/client-data", """{"data":{"n":1}}""", "c");
        await player.Post("/client-data", """{"data":{"n":2}}""", "d");
        server.Time.Advance(TimeSpan.FromMinutes(1));
        await server.Restart();
        player.Address = server.Address;

        Assert.Equal(first.Text, (await player.Post("/client-data", """{"data":{"n":1}}""", "c")).Text);
        Assert.Equal("""{"n":2}""", (await player.Get("/client-data")).Body.GetProperty("data").GetRawText());
        // An hour later the answer to c is forgotten. The same id counts as a new request, is
        // executed and saves 1 again.
        server.Time.Advance(TimeSpan.FromHours(1));
        await player.Post("/client-data", """{"data":{"n":1}}""", "c");
        Assert.Equal("""{"n":1}""", (await player.Get("/client-data")).Body.GetProperty("data").GetRawText());

        Assert.Equal(200, (await player.Delete($"/users/{player.Id}", "e")).Status);
        // The account is already gone, but the repeated request still gets its first answer. A
        // client that missed it can therefore try again. The same deletion under a new id is
        // refused with error code 2.
        Assert.Equal(200, (await player.Delete($"/users/{player.Id}", "e")).Status);
        var gone = await player.Delete($"/users/{player.Id}", "f");
        Assert.Equal((401, 2), (gone.Status, gone.Body.GetProperty("errorCode").GetInt32()));
        Assert.Equal(401, (await player.Post("/client-data", """{"data":{"n":3}}""")).Status);
        Assert.Equal(401, (await player.LogIn()).Status);
    }

    [Fact]
    public async Task Banned_players_cannot_log_in_and_socially_banned_players_cannot_send_scores()
    {
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();
        // A social ban only blocks the score, with error code 1, and leaves the login alone. The
        // account ban below blocks the login as well.
        await server.Ban(player, Ban.Social);
        var score = await player.Post("/challenge-leaderboards/2026-03-02T00:00:00.000Z/players/self/score", """{"score":1}""");
        Assert.Equal((403, 1), (score.Status, score.Body.GetProperty("errorCode").GetInt32()));
        Assert.Equal(200, (await player.LogIn()).Status);

        await server.Ban(player, Ban.Account);
        Assert.Equal(403, (await player.LogIn()).Status);
        // Only someone with the right PIN learns of the ban; a wrong PIN gets the usual 401.
        Assert.Equal(401, (await player.LogIn(pin: "WRONG")).Status);
    }

    [Fact]
    public async Task Large_or_invalid_requests_are_refused_and_secrets_are_neither_logged_nor_stored()
    {
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();
        (string Route, string Body, int Status)[] cases =
        [
            ("/client-data", """{"data":{"text":"TEXT"}}""".Replace("TEXT", new string('x', 4_000_000)), 413),
            ("/client-data", """{"data":""", 400),
            ("/client-data", """{"data":[]}""", 400),
            ("/client-data", """{"\ud800":1}""", 400),
            ("/client-data", """{"data":{"name":"\udc00"}}""", 400),
            ("/client-data", """{"data":{"deep":TEXT}}""".Replace("TEXT", new string('[', 60) + new string(']', 60)), 400),
            ("/players/self/public-profile-data", """{"publicProfileData":{"name":"TEXT"}}""".Replace("TEXT", new string('x', 5000)), 413),
            ("/players/self/public-profile-data", """{"publicProfileData":{"profilePicture":1.5}}""", 400),
            ("/players/self/public-profile-data", """{"publicProfileData":{"name":"\u200b \u3164"}}""", 400),
            ("/players/self/public-profile-data", """{"publicProfileData":{"name":"a\n\n\nb"}}""", 400),
        ];
        // Saves and profiles have different limits, as 5000 characters are already too many for a
        // name. The other bodies are incomplete or have the wrong type, nest too deeply, contain
        // half a surrogate pair, or give a name that is invisible or full of line breaks.
        foreach (var (route, body, status) in cases)
            Assert.Equal(status, (await player.Post(route, body)).Status);

        await player.Post("/players/self/public-profile-data", """{"publicProfileData":{"name":"Somebody"}}""");
        // This and the next requests put secrets into a body, a path and a query, the places from
        // which they could get into the log.
        await player.LogIn(pin: "WRONGPIN");
        var key = (await server.ServiceSettings()).GetProperty("apiKey").GetString()!;
        await player.Get($"/configuration/api/project/{key}/versions");
        await player.Get("/coupon-system/src/compare.php?code=SECRETCODE&hash=x");
        // These two checks prove that the log was written and can be searched. With an empty log,
        // the checks for secrets would pass without meaning anything.
        Assert.Contains("POST /users/login: 401", server.Log.Text);
        Assert.Contains($"Player {player.Id} is Somebody", server.Log.Text);
        foreach (var secret in (string[])[player.Pin, player.Token!, player.Secret!, "WRONGPIN", key, "SECRETCODE"])
            Assert.DoesNotContain(secret, server.Log.Text);

        // The files are read only after the server has stopped and no longer writes to them.
        await server.Stop();
        // Latin-1 turns each byte into one character, so binary database files can be searched
        // like text.
        var stored = string.Concat(Directory.EnumerateFiles(server.DataFolder).Select(file => File.ReadAllText(file, Encoding.Latin1)));
        // Finding the name shows that the search sees stored text, so the missing secrets are
        // really absent in readable form.
        Assert.Contains("Somebody", stored);
        foreach (var secret in (string[])[player.Pin, player.Token!, player.Secret!])
            Assert.DoesNotContain(secret, stored);
    }
}
