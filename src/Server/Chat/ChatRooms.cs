using System.Collections.Concurrent;

namespace Brindlefog.Server;

/// <summary>All chat connections. Each guild has a room, and a connection is in one room at most.</summary>
sealed class ChatRooms : IDisposable
{
    public static readonly TimeSpan PingInterval = TimeSpan.FromSeconds(15);
    public static readonly TimeSpan PingTimeout = TimeSpan.FromSeconds(10);

    const int MaxConnectionsPerPlayer = 5;

    readonly ConcurrentDictionary<ChatConnection, bool> connections = [];
    bool isClosed;

    public bool IsEmpty => connections.IsEmpty;

    public void Add(ChatConnection connection)
    {
        foreach (var idle in GetConnections(connection.Player).OrderBy(other => other.IdleTime).Skip(MaxConnectionsPerPlayer - 1).ToList())
            idle.Abort();
        connections.TryAdd(connection, true);
        // Dispose may have missed it.
        if (isClosed)
            connection.Abort();
    }

    public void Remove(ChatConnection connection) => connections.TryRemove(connection, out _);

    /// <summary>Tells a player's games that they have left the guild, and sends them no more messages.</summary>
    public void LeaveRoom(int player)
    {
        foreach (var connection in GetConnections(player))
        {
            connection.Room = null;
            connection.Send(Packet.LeftRoom);
        }
    }

    public void Disconnect(int player)
    {
        foreach (var connection in GetConnections(player))
            connection.Abort();
    }

    public void Broadcast(string room, byte[] packet)
    {
        foreach (var (connection, _) in connections)
        {
            if (connection.Room == room)
                connection.Send(packet);
        }
    }

    /// <summary>Pings all connections, and cuts those that haven't answered in time.</summary>
    public void Ping()
    {
        foreach (var (connection, _) in connections)
        {
            if (connection.IdleTime > PingInterval + PingTimeout)
                connection.Abort();
            else
                connection.Send(Packet.Ping);
        }
    }

    public void Dispose()
    {
        isClosed = true;
        foreach (var (connection, _) in connections)
            connection.Abort();
    }

    IEnumerable<ChatConnection> GetConnections(int player) => connections.Keys.Where(connection => connection.Player == player);
}
