using Brindlefog.Guilds;

namespace Brindlefog.Server;

public sealed record GameServerOptions
{
    /// <summary>The same folder for a server on its own and one inside the game, so that players keep their account.</summary>
    public static string DefaultDataFolder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Brindlefog", "Server");

    /// <summary>Holds the database, bans.json and coupons.json. Created if it doesn't exist.</summary>
    public required string DataFolder { get; init; }

    /// <summary>Has the folders "config", "texts" and "neighbours". The server also starts without them.</summary>
    public string? ContentFolder { get; init; }

    /// <summary>The default is a free port that only this computer can reach.</summary>
    public string Url { get; init; } = "http://127.0.0.1:0";

    /// <summary>How many accounts one address can create at once. After that, one every ten seconds.</summary>
    public int SignUpsAtOnce { get; init; } = 20;

    /// <summary>The number of neighbours in the arena. Only the first 100 also take part in events and guilds.</summary>
    public int ArenaNeighbours { get; init; } = NeighbourNames.DefaultCount;

    /// <summary>
    /// True for the server inside a game, which has copies of the account and the save, and can bring them back with
    /// <see cref="GameServer.Restore"/>. So data that can't be used is renamed and replaced. Otherwise the server refuses to start.
    /// </summary>
    public bool IsForOnePlayer { get; init; }

    public TimeProvider Time { get; init; } = TimeProvider.System;

    public ILoggerProvider? Log { get; init; }

    internal string? ConfigurationFolder => ContentFolder is null ? null : Path.Combine(ContentFolder, "config");

    internal string? NeighboursFolder => ContentFolder is null ? null : Path.Combine(ContentFolder, "neighbours");

    internal string? TextsFolder => ContentFolder is null ? null : Path.Combine(ContentFolder, "texts");
}
