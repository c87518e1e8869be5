/*
 * Checks how the game's web client signs, orders, repeats and fails its requests. Most tests
 * connect a PalomirBackend to a ScriptedServer, then compare the response that the client returns
 * with the requests that the server recorded. The test of lost responses puts the scripted server
 * between the client and a real game server, to see what repeated writes do there. Timeouts follow
 * a ManualClock, so they happen only when a test advances it.
 */
using System.Net;
using Microsoft.AspNetCore.Http;

namespace Brindlefog.Tests;

public class WebserviceUtilTests
{
    /// <summary>
    /// The 7 milliseconds show up as .007Z in the route, which proves that they are sent and
    /// padded.
    /// </summary>
    static readonly DateTime start = new(2022, 1, 1, 0, 0, 0, 7, DateTimeKind.Utc);

    /// <summary>
    /// The requests are numbered 0 score, 1 login, 2 score, 3 read and 4 delete. The answer to the
    /// login brings the secret and the token, so request 0 has neither and request 2 has both.
    /// </summary>
    [Fact]
    public async Task Posts_are_signed_with_the_latest_secret_and_carry_the_login_token()
    {
        await using var server = await ScriptedServer.Start((number, http) =>
        {
            if (number == 1)
                http.Response.Headers["X-Secret"] = "a secret";
            return ScriptedServer.Respond(http, number == 1 ? """{"authToken":"token"}""" : "OK");
        });
        var backend = RunningServer.Connect(server.Address);
        await backend.UpdateOwnLeaderboardScore(start, 1.5f);
        await backend.Login("1", "PIN");
        await backend.UpdateOwnLeaderboardScore(start, 1.5f);
        await backend.GetOwnLeaderboardEntry(start);
        // Unescaped, the slash and the question mark would split the id into another path segment
        // and a query.
        await backend.DeleteUser("a/b?c");

        var (unsigned, post, get, delete) = (server.Requests[0], server.Requests[2], server.Requests[3], server.Requests[4]);
        Assert.Equal(("POST", "/challenge-leaderboards/2022-01-01T00:00:00.007Z/players/self/score", """{"score":1.5}"""), (post.Method, post.Route, post.Body));

        // printf %s '{"score":1.5}' | openssl dgst -sha256 -hmac 'a secret'
        Assert.Equal("5ad8c33dd3b8df86f9a85131a86fece886e03ffa09713e5aba08270a6049c66d", post.Headers["X-SecureHash"]);
        Assert.Equal("Bearer token", post.Headers["Authorization"]);
        Assert.Equal("application/json", get.Headers["Content-Type"]);
        Assert.Equal(("/users/a%2Fb%3Fc", "{}"), (delete.Route, delete.Body));
        Assert.DoesNotContain("Authorization", unsigned.Headers.Keys);
        Assert.All([unsigned, get, delete], request => Assert.DoesNotContain("X-SecureHash", request.Headers.Keys));
    }

    /// <summary>
    /// In all three cases the client gets no usable answer: the time limit passes, the body breaks
    /// off, or plain text fails to decompress. These are repeated, unlike complete answers with
    /// invalid content.
    /// </summary>
    [Theory]
    [InlineData("slow")]
    [InlineData("closing")]
    [InlineData("garbled")]
    public async Task A_request_without_a_readable_response_is_sent_three_times_with_the_same_id(string fault)
    {
        var clock = new ManualClock();
        await using var server = await ScriptedServer.Start((_, http) => fault switch
        {
            "slow" => RespondTooLate(http),
            "closing" => ScriptedServer.CloseInTheMiddle(http),
            _ => RespondGarbled(http),
        });
        var response = await RunningServer.Connect(server.Address, clock).SaveGameData("{}");

        Assert.Equal((false, null, 0), (response.IsSuccess, response.StatusCode, response.ErrorCode));
        Assert.Equal(3, server.Requests.Count);
        // Id and body are joined, so a single distinct value means that all three attempts carried
        // the same of both.
        Assert.Single(server.Requests.Select(request => request.Headers["X-Request-Id"] + request.Body).Distinct());

        Task RespondTooLate(HttpContext http)
        {
            var noResponse = ScriptedServer.NeverRespond(http);
            // Moving the clock by the whole limit ends the attempt without real waiting. The
            // returned task completes when the client drops the connection.
            clock.Advance(PalomirBackend.TimeLimit);
            return noResponse;
        }
    }

    [Fact]
    public async Task Writes_are_still_sent_after_the_main_loop_of_the_previous_caller_has_ended()
    {
        await using var server = await ScriptedServer.Always(200, "OK");
        var backend = RunningServer.Connect(server.Address);
        var previousContext = SynchronizationContext.Current;
        // A continuation posted to this context is lost. If the first write needed one, it would
        // never finish, and the second write would wait behind it forever.
        SynchronizationContext.SetSynchronizationContext(new EndedLoop());
        backend.UpdateOwnLeaderboardScore(start, 1).Forget();
        // The test's own awaits need the previous context back, or they would be lost as well.
        SynchronizationContext.SetSynchronizationContext(previousContext);
        // The limit turns a hang into a failed test.
        var next = await backend.UpdateOwnLeaderboardScore(start, 2).WaitAsync(TimeSpan.FromMinutes(1), TestContext.Current.CancellationToken);
        Assert.True(next.IsSuccess);
    }

    [Fact]
    public async Task An_unreachable_server_gives_a_failed_response_and_no_exception()
    {
        var server = await ScriptedServer.Always(200, "OK");
        var address = server.Address;
        // Stopping the server leaves an address at which it no longer listens.
        await server.DisposeAsync();

        var response = await RunningServer.Connect(address).GetServerTime();
        Assert.Equal((false, null), (response.IsSuccess, response.StatusCode));
        Assert.NotEmpty(response.ErrorMessage!);
    }

    /// <summary>
    /// A 200 with an unreadable body reports no status at all, and 499 gives null because
    /// HttpStatusCode has no such member. In the last row the error code is kept, while the blank
    /// message has to be replaced by one with text.
    /// </summary>
    [Theory]
    [InlineData(200, "{\"timestamp\":", null, 0)]
    [InlineData(200, "{\"timestamp\":\"soon\"}", null, 0)]
    [InlineData(200, "null", null, 0)]
    [InlineData(500, "<html>", HttpStatusCode.InternalServerError, 0)]
    [InlineData(499, "", null, 0)]
    [InlineData(403, "{\"message\":\" \",\"errorCode\":7}", HttpStatusCode.Forbidden, 7)]
    public async Task An_invalid_response_is_a_failure_and_is_not_retried(int status, string body, HttpStatusCode? expected, int code)
    {
        await using var server = await ScriptedServer.Always(status, body);
        var response = await RunningServer.Connect(server.Address).GetServerTime();

        Assert.Equal((false, expected, code), (response.IsSuccess, response.StatusCode, response.ErrorCode));
        Assert.False(string.IsNullOrWhiteSpace(response.ErrorMessage));
        Assert.Single(server.Requests);
    }

    [Fact]
    public async Task Writes_are_sent_one_at_a_time_in_order_and_reads_do_not_wait_for_them()
    {
        var (activeWrites, maxActiveWrites) = (0, 0);
        var hasRead = new TaskCompletionSource();
        await using var server = await ScriptedServer.Start(async (_, http) =>
        {
            if (http.Request.Method == "POST")
            {
                maxActiveWrites = Math.Max(maxActiveWrites, Interlocked.Increment(ref activeWrites));
                // Each write stays open until the read is done, so writes sent in parallel would
                // meet here and raise the maximum above 1.
                await hasRead.Task;
                Interlocked.Decrement(ref activeWrites);
            }
            await ScriptedServer.Respond(http, "OK");
        });
        var backend = RunningServer.Connect(server.Address);
        var writes = new List<Task>();
        for (var starts = 0; starts < 5; starts++)
            writes.Add(backend.SaveGameData($$"""{"starts":{{starts}}}"""));
        // The first write is still held at this point. If reads queued behind writes, this one
        // would never return, and the limit would end the test.
        await backend.GetServerTime().WaitAsync(TimeSpan.FromMinutes(1), TestContext.Current.CancellationToken);
        hasRead.SetResult();
        await Task.WhenAll(writes);

        Assert.Equal(1, maxActiveWrites);
        Assert.Equal([0, 1, 2, 3, 4], server.Requests
            .Where(request => request.Method == "POST")
            .Select(request => JsonSerializer.Default.Deserialize<Body>(request.Body)!.Data.Starts));
    }

    [Fact]
    public async Task A_write_is_applied_once_even_if_its_response_is_lost_and_it_is_sent_again()
    {
        await using var server = await RunningServer.Start();
        var writeCount = 0;
        await using var proxy = await ScriptedServer.Start((_, http) =>
        {
            // Of every three writes that arrive the first two lose their response, so each write
            // needs all three of the client's attempts to succeed.
            var isLost = http.Request.Method == "POST" && Interlocked.Increment(ref writeCount) % 3 != 0;
            return ScriptedServer.Forward(http, server.Address, isLost);
        });

        var (backend, id) = await RunningServer.NewPlayer(proxy.Address);
        Assert.Equal("101", id);
        Assert.True((await backend.SaveGameData("""{"starts":1}""")).IsSuccess);
        // Creating the user, logging in and saving are three writes of three attempts each.
        Assert.Equal(9, proxy.Requests.Count);
        Assert.Equal(1, (await backend.LoadGameData()).Data!.Starts);
        // The next id is 102 and not 104, so the three attempts to create the first player made
        // only one.
        Assert.Equal("102", (await RunningServer.NewPlayer(server.Address)).Id);
    }

    [Fact]
    public async Task Unreadable_entries_are_left_out_of_a_ranking_page_and_the_others_are_kept()
    {
        // The second entry has a number for a name and the third is null, so both are dropped. The
        // last has no profile, which is no error and gives an empty name.
        await using var server = await ScriptedServer.Always(200, """
            {"totalNumberOfEntries":3,"entries":[{"userID":"1"},{"userID":"2","publicProfile":{"name":7}},null,{"userID":"3","publicProfile":null}]}
            """);
        var page = await RunningServer.Connect(server.Address).GetLeaderboard(start);
        Assert.Equal(["1", "3"], page.Entries.Select(entry => entry.UserId));
        Assert.Equal("", page.Entries[1].PublicProfileData.Name);
    }

    /// <summary>Claims that the response is compressed, which it isn't.</summary>
    static Task RespondGarbled(HttpContext http)
    {
        http.Response.Headers.ContentEncoding = "gzip";
        return ScriptedServer.Respond(http, "no such thing");
    }

    /// <summary>
    /// Unwraps the save from the "data" property in which SaveGameData sends it.
    /// </summary>
    sealed record Body([property: System.Text.Json.Serialization.JsonPropertyName("data")] SaveData Data);

    /// <summary>Never runs what is posted to it.</summary>
    sealed class EndedLoop : SynchronizationContext
    {
        public override void Post(SendOrPostCallback callback, object? state) { }
    }
}
