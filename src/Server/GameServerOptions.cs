using Brindlefog.Guilds;

namespace Brindlefog.Server;

public sealed record GameServerOptions
{
    /// <summary>The same for a server that runs alone and one inside the game, so that a player keeps the account.</summary>
    public static string UsualDataFolder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Brindlefog", "Server");

    /// <summary>Where the server keeps everything it has to remember. It is created when it doesn't exist.</summary>
    public required string DataFolder { get; init; }

    /// <summary>Holds "config", "texts" and "neighbours"; what is missing there is missing in the game, but doesn't stop the server.</summary>
    public string? ContentFolder { get; init; }

    /// <summary>By default a free port that only this computer reaches.</summary>
    public string Url { get; init; } = "http://127.0.0.1:0";

    /// <summary>So many accounts one address may create at once, and from then on one every ten seconds.</summary>
    public int SignUpsAtOnce { get; init; } = 20;

    /// <summary>So many neighbours fight in the arena. The first hundred of them are also met in events and guilds.</summary>
    public int ArenaNeighbours { get; init; } = NeighbourNames.Usual;

    /// <summary>
    /// The program around this server has copies of account and game, and brings them back with <see cref="GameServer.Restore"/>. Data
    /// that can't be used are put aside then; otherwise the server doesn't start with them.
    /// </summary>
    public bool IsForOnePlayer { get; init; }

    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>Takes the server's log; without one there is none.</summary>
    public ILoggerProvider? Log { get; init; }

    internal string? ConfigurationFolder => ContentFolder is null ? null : Path.Combine(ContentFolder, "config");

    internal string? NeighboursFolder => ContentFolder is null ? null : Path.Combine(ContentFolder, "neighbours");

    internal string? TextsFolder => ContentFolder is null ? null : Path.Combine(ContentFolder, "texts");
}
