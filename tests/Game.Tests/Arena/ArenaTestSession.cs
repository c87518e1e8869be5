using Microsoft.AspNetCore.Http;

namespace Brindlefog.Tests;

/// <summary>
/// A player of the arena on the real server, with one clock for both. A test can lose requests and responses between them. Only saved data
/// survives <see cref="KillAndRestart"/>.
/// </summary>
sealed class ArenaTestSession : IDisposable
{
    public static readonly TimeSpan Season = TimeSpan.FromSeconds(ShippedConfiguration.Shared.Arena.EventInterval);

    readonly TestStage stage = new(320, 180) { DrawsFrames = false };
    readonly RunningServer server;
    readonly ScriptedServer scriptedServer;
    readonly PalomirBackend backend;
    readonly string id;
    CancellationTokenSource lifetime = new();
    SaveData saved = new();
    bool isSaveDue;

    public ArenaTestSession(int? neighbours = null)
    {
        server = Task.Run(() => RunningServer.Start(Path.Combine(AppContext.BaseDirectory, "content"), Clock, neighbours)).Result;
        scriptedServer = Task.Run(() => ScriptedServer.Start((_, http) => HandleRequest(http))).Result;
        (backend, id) = Task.Run(() => RunningServer.NewPlayer(scriptedServer.Address)).Result;
        Features = Start();
    }

    /// <summary>Starts in the middle of a season.</summary>
    public ManualClock Clock { get; } = new(GameTime.ReleaseDate + 200.5 * Season);

    public Features Features { get; private set; }

    public Views Views { get; private set; } = new();

    public Arena Arena => Features.Arena;

    public SaveData Save => Features.Save;

    /// <summary>Decides what happens to a request.</summary>
    public Func<string, RequestFault> GetFault { get; set; } = _ => RequestFault.None;

    public RankedLeaderboardEntryResponse GetEntryOnServer() => Run(backend.GetOwnRankedLeaderboardEntry(Arena.CurrentEventTime));

    /// <summary>Diamonds of all season rewards, whether the player has seen them or not.</summary>
    public long Prizes => Save.Rewards.CurrencyRewards.Sum(bundle => bundle.Diamonds);

    /// <summary>Settles the season for a banned player.</summary>
    public void SettleBanned()
    {
        var dependencies = FeatureDependencies.Offline(new Views()) with { Backend = backend, Now = () => Clock.Now };
        var arena = new Arena(
            Features.Config.Arena, Save.Arena, Features.Config.Profile, Features.PlayerProfile, Features.Avatars, Features.Currencies, Features.Rewards,
            dependencies);
        GetFault = _ => RequestFault.Bans;
        WaitUntil(dependencies.Bans.CheckIfBannedFromSocialFeatures);
        GetFault = _ => RequestFault.None;
        stage.WaitInRealTime(() => arena.LastEventIndex == arena.CurrentEventId, _ => arena.Update(1));
    }

    /// <summary>Waits until the previous season is settled, however many attempts that takes.</summary>
    public void Settle() => stage.WaitInRealTime(() => Arena.LastEventIndex == Arena.CurrentEventId, _ => Update(1));

    public void WaitUntil(Func<bool> condition) => stage.WaitInRealTime(condition, Update);

    /// <summary>Runs the game until the task is completed.</summary>
    public T Run<T>(Task<T> task)
    {
        WaitUntil(() => task.IsCompleted);
        return task.Result;
    }

    /// <summary>Advances the game by this many seconds in a single frame.</summary>
    public void Step(double seconds = TestStage.FrameTime)
    {
        Update(seconds);
        stage.Step();
    }

    /// <summary>Waits for the player's current entry and opponents.</summary>
    public void WaitForSync()
    {
        if (Arena.LastEventIndex != 0)
            Settle();
        Arena.TrySync();
        WaitUntil(() =>
        {
            var isUpToDate = Arena.OwnEntry is { } own && own.TimeStamp == Arena.CurrentEventTime.ToISO8601String() && Arena.CurrentOpponents.Count == 5;
            // The game sends no request while an older one is pending.
            if (!isUpToDate)
                Arena.TrySync();
            return isUpToDate;
        });
    }

    /// <summary>Ends the game without saving anything more, and starts it again.</summary>
    public void KillAndRestart()
    {
        Stop();
        lifetime = new();
        isSaveDue = false;
        Features = Start();
    }

    public void Dispose()
    {
        Stop();
        Task.Run(async () =>
        {
            await scriptedServer.DisposeAsync();
            await server.DisposeAsync();
        }).Wait();
        stage.Dispose();
    }

    void Stop()
    {
        lifetime.Cancel();
        Features.Dispose();
    }

    Features Start()
    {
        stage.Show(Views = new());
        var dependencies = FeatureDependencies.Offline(Views) with
        {
            Backend = backend.WithCancellation(lifetime.Token), Now = () => Clock.Now, Save = () => isSaveDue = true,
        };
        dependencies.Account.Set(id, "pin");
        var features = new Features(ShippedConfiguration.Shared, saved.Clone(), dependencies);
        if (features.Avatars.AllAvatars.Count > 0)
            return features;
        features.GiveStartingItems();
        foreach (var minion in features.Avatars.AllAvatars)
            features.Avatars.PvPGroup.AddEntry(minion, features.Avatars.PvPGroup.Members.Count);
        saved = features.Save.Clone();
        return features;
    }

    async Task HandleRequest(HttpContext http)
    {
        var fault = GetFault($"{http.Request.Method} {http.Request.Path}{http.Request.QueryString}");
        if (fault == RequestFault.Unreachable)
            await ScriptedServer.Respond(http, "", 503);
        else if (fault == RequestFault.Bans)
            await ScriptedServer.Respond(http, """{"errorCode":1}""", 403);
        else if (fault == RequestFault.Empty)
            await ScriptedServer.Respond(http, """{"totalNumberOfEntries":0,"entries":[]}""");
        else
            await ScriptedServer.Forward(http, server.Address, loseResponse: fault == RequestFault.ResponseLost);
    }

    void Update(double seconds)
    {
        Features.Update(seconds);
        if (isSaveDue)
            (isSaveDue, saved) = (false, Save.Clone());
    }
}

enum RequestFault
{
    None,

    /// <summary>The server isn't reached.</summary>
    Unreachable,

    /// <summary>The server handles the request, but its response is lost.</summary>
    ResponseLost,

    /// <summary>The response is an empty ranking.</summary>
    Empty,

    /// <summary>The response says that the player is banned.</summary>
    Bans,
}
