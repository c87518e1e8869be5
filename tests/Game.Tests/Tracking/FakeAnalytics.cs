/*
 * Runs a local server that answers every request with 200 and an empty JSON object, and reads back
 * what the game sent to it. Settings leads the game to this server.
 */
using Microsoft.AspNetCore.WebUtilities;

namespace Brindlefog.Tests;

/// <summary>A fake analytics service. The token of each milestone is its name.</summary>
sealed class FakeAnalytics : IDisposable
{
    /// <summary>
    /// A field can't await, so it blocks. Task.Run starts the server on a pool thread, away from
    /// any synchronisation context that the blocked thread might hold.
    /// </summary>
    readonly ScriptedServer server = Task.Run(() => ScriptedServer.Always(200, "{}")).Result;

    public FakeAnalytics() => Settings = new() { Address = server.Address, Tokens = new EveryName() };

    public AnalyticsSettings Settings { get; }

    public IReadOnlyList<ScriptedServer.Received> Requests => server.Requests;

    /// <summary>In order of arrival.</summary>
    public IReadOnlyList<string> Milestones => [.. server.Requests.Where(request => request.Route == "/event").Select(request => Read(request, "event_token"))];

    /// <summary>
    /// Reads the body as a form. A field that wasn't sent throws a KeyNotFoundException.
    /// </summary>
    public static string Read(ScriptedServer.Received request, string name) => $"{new FormReader(request.Body).ReadForm()[name]}";

    public void Dispose() => Task.Run(async () => await server.DisposeAsync()).Wait();

    /// <summary>
    /// The dictionary itself is empty. Only TryGetValue through the read-only interface finds a
    /// token, namely the key; the indexer and ContainsKey find nothing.
    /// </summary>
    sealed class EveryName : Dictionary<string, string>, IReadOnlyDictionary<string, string>
    {
        bool IReadOnlyDictionary<string, string>.TryGetValue(string key, out string value)
        {
            value = key;
            return true;
        }
    }
}
