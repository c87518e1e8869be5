using System.Globalization;
using Microsoft.AspNetCore.HttpOverrides;

namespace Brindlefog.Server;

/// <summary>
/// The game server, on its own or inside another program:
/// <code>await using var server = await GameServer.Start(new() { DataFolder = folder });</code>
/// </summary>
public sealed class GameServer : IAsyncDisposable
{
    internal const int MaxBodySize = 5_000_000;

    readonly WebApplication application;
    readonly Database database;

    GameServer(WebApplication application, Database database) => (this.application, this.database) = (application, database);

    /// <summary>Without a trailing slash.</summary>
    public string Address => application.Urls.First();

    /// <summary>All routes, such as "GET /guilds/{id}".</summary>
    internal IEnumerable<string> Routes =>
        from endpoint in application.Services.GetRequiredService<EndpointDataSource>().Endpoints.OfType<RouteEndpoint>()
        from method in endpoint.Metadata.GetRequiredMetadata<HttpMethodMetadata>().HttpMethods
        select $"{method} {endpoint.RoutePattern.RawText}";

    /// <summary>Runs on the thread pool, so that the main loop of a game can wait for it.</summary>
    public static Task<GameServer> Start(GameServerOptions options) => Task.Run(() => StartOnThisThread(options));

    /// <summary><see cref="Ban.None"/> lifts a ban.</summary>
    public Task Ban(string player, Ban ban) =>
        application.Services.GetRequiredService<Bans>().Apply(int.Parse(player, CultureInfo.InvariantCulture), ban);

    /// <summary>
    /// Recreates an account that was lost with this server's data. An existing account stays as it is, and only gets a new PIN if
    /// the old one is lost. The program around the server decides who may call this.
    /// </summary>
    /// <param name="player">An id that this server can't have given is ignored.</param>
    /// <param name="pin">Null for a new one.</param>
    /// <returns>The PIN.</returns>
    public Task<string> Restore(string player, string? pin) =>
        int.TryParse(player, NumberStyles.None, CultureInfo.InvariantCulture, out var id) && id > 0
            ? application.Services.GetRequiredService<Accounts>().Restore(id, pin)
            : Task.FromResult(pin ?? "");

    /// <summary>Runs the work of <see cref="PeriodicWork"/> at once, for tests.</summary>
    internal Task RunPeriodicWork() => application.Services.GetRequiredService<PeriodicWork>().Run();

    public ValueTask DisposeAsync() => new(Task.Run(async () =>
    {
        // Open chat connections would keep the server from stopping.
        application.Services.GetRequiredService<ChatRooms>().Dispose();
        await application.DisposeAsync();
        database.Dispose();
    }));

    static async Task<GameServer> StartOnThisThread(GameServerOptions options)
    {
        var database = new Database(options);
        var application = Build(options, database);
        var server = new GameServer(application, database);
        try
        {
            await application.Services.GetRequiredService<Neighbours>().AddToDatabase();
            await application.StartAsync();
            application.Services.GetRequiredService<PeriodicWork>().Start();
            return server;
        }
        catch
        {
            await server.DisposeAsync();
            throw;
        }
    }

    static WebApplication Build(GameServerOptions options, Database database)
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().UseUrls(options.Url).ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = MaxBodySize;
        });
        if (options.Log is not null)
        {
            // A failed start throws an exception, which the caller reports.
            builder.Logging.AddProvider(options.Log).AddFilter("Microsoft", LogLevel.Warning).AddFilter("Microsoft.Extensions.Hosting", LogLevel.None);
        }

        builder.Services.AddRoutingCore()
            .AddRequestDecompression()
            .AddSingleton<IHostLifetime, ExternalHostLifetime>()
            .AddSingleton(options)
            .AddSingleton(options.Time)
            .AddSingleton(database)
            .AddSingleton<Uptime>()
            .AddSingleton<ServerKeys>()
            .AddSingleton<PinGuard>()
            .AddSingleton<Sessions>()
            .AddSingleton<IdempotentWrites>()
            .AddSingleton<SecretResponseCache>()
            .AddSingleton<Accounts>()
            .AddSingleton<Configuration>()
            .AddSingleton<Translations>()
            .AddSingleton<Periods>()
            .AddSingleton<ScoreCeiling>()
            .AddSingleton<Neighbours>()
            .AddSingleton<ChatRooms>()
            .AddSingleton<Chat>()
            .AddSingleton<GuildRulesCache>()
            .AddSingleton<Guilds>()
            .AddSingleton<NeighbourLines>()
            .AddSingleton<NeighbourTalk>()
            .AddSingleton<NeighbourGuilds>()
            .AddSingleton<NeighbourSimulation>()
            .AddSingleton<PlayerNameLog>()
            .AddSingleton<Bans>()
            .AddSingleton<PeriodicWork>()
            .AddSingleton<Coupons>()
            .AddSingleton<ErrorReports>();

        var application = builder.Build();
        // Otherwise all players behind a proxy would share one address, and its limit for wrong PINs. Only a proxy on
        // this machine is trusted.
        application.UseForwardedHeaders(new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor });
        application.UseRouting();
        application.UseMiddleware<ErrorHandlingMiddleware>();
        // Only saves are large enough to be compressed, and only players who are logged in can have the server unpack something.
        application.UseWhen(http => http.Request.Path == Saves.Route, saves => saves.UseRequestDecompression());
        // The chat sends its own pings.
        application.UseWebSockets(new WebSocketOptions { KeepAliveInterval = TimeSpan.Zero });
        ServiceSettings.Map(application);
        Accounts.Map(application);
        Saves.Map(application);
        PublicRecords.Map(application);
        Leaderboards.Map(application);
        Guilds.Map(application);
        Chat.Map(application);
        Configuration.Map(application);
        Translations.Map(application);
        Coupons.Map(application);
        ErrorReports.Map(application);
        return application;
    }

    /// <summary>Leaves the system's signals, such as Ctrl+C, to the program around the server.</summary>
    sealed class ExternalHostLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
