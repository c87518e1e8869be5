using System.Collections.Concurrent;

namespace Brindlefog.Server;

/// <summary>Logs the id that belongs to each name, because a host who wants to ban a player only knows the name.</summary>
sealed partial class PlayerNameLog(ILogger<PlayerNameLog> log)
{
    readonly ConcurrentDictionary<int, string> names = [];

    public void Record(int player, string name)
    {
        if (names.TryGetValue(player, out var previous) && previous == name)
            return;
        names[player] = name;
        LogName(player, name);
    }

    [LoggerMessage(Level = LogLevel.Information, Message = "Player {Player} is {Name}")]
    partial void LogName(int player, string name);
}
