using System.Collections.Concurrent;

namespace Brindlefog.Server;

/// <summary>Who hears whom: each guild has a room, and a connection is in one at most.</summary>
sealed class ChatRooms : IDisposable
{
    public static readonly TimeSpan PingInterval = TimeSpan.FromSeconds(15);
    public static readonly TimeSpan PingTimeout = TimeSpan.FromSeconds(10);

    const int MostOfOnePlayer = 5;

    readonly ConcurrentDictionary<ChatConnection, bool> connections = [];
    bool isClosed;

    /// <summary>Whether anybody listens.</summary>
    public bool IsEmpty => connections.IsEmpty;

    public void Add(ChatConnection connection)
    {
        foreach (var surplus in Of(connection.Player).OrderByDescending(other => other.Silence).Skip(MostOfOnePlayer - 1).ToList())
            surplus.Cut();
        connections.TryAdd(connection, true);
        if (isClosed)
            connection.Cut();
    }

    public void Remove(ChatConnection connection) => connections.TryRemove(connection, out _);

    /// <summary>Whoever isn't a member any more hears that, and nothing more.</summary>
    public void PutOut(int player)
    {
        foreach (var connection in Of(player))
        {
            connection.Room = null;
            connection.Tell(Packet.PutOut);
        }
    }

    /// <summary>The player can't even listen any more.</summary>
    public void Cut(int player)
    {
        foreach (var connection in Of(player))
            connection.Cut();
    }

    public void Tell(string room, byte[] packet)
    {
        foreach (var (connection, _) in connections)
        {
            if (connection.Room == room)
                connection.Tell(packet);
        }
    }

    /// <summary>Asks all whether they are still there, and gives up who hasn't answered in time.</summary>
    public void Ping()
    {
        foreach (var (connection, _) in connections)
        {
            if (connection.Silence > PingInterval + PingTimeout)
                connection.Cut();
            else
                connection.Tell(Packet.Ping);
        }
    }

    public void Dispose()
    {
        isClosed = true;
        foreach (var (connection, _) in connections)
            connection.Cut();
    }

    IEnumerable<ChatConnection> Of(int player) => connections.Keys.Where(connection => connection.Player == player);
}
