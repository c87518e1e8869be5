using System.Net.WebSockets;
using System.Threading.Channels;

namespace Brindlefog.Server;

/// <summary>The chat connection of one game. It has its own send queue, so that a slow game doesn't delay others.</summary>
sealed class ChatConnection(WebSocket socket, int player, Uptime uptime) : IDisposable
{
    const int MaxQueuedPackets = 1_000;
    public const int MaxPacketSize = 16_000;

    readonly Channel<byte[]> sendQueue = Channel.CreateBounded<byte[]>(new BoundedChannelOptions(MaxQueuedPackets) { SingleReader = true });
    long lastReceived = uptime.Now.Ticks;

    public int Player => player;

    /// <summary>The id of the guild whose messages it receives, or null.</summary>
    public string? Room { get; set; }

    public TimeSpan IdleTime => uptime.Now - new TimeSpan(Interlocked.Read(ref lastReceived));

    public void Send(byte[] packet)
    {
        if (!sendQueue.Writer.TryWrite(packet))
            Abort();
    }

    /// <summary>Aborts without a closing handshake, because the other end may be gone.</summary>
    public void Abort()
    {
        sendQueue.Writer.TryComplete();
        socket.Abort();
    }

    /// <summary>Reads packets until either end closes the connection.</summary>
    /// <param name="handle">Handles a packet. The next one is read when it has completed.</param>
    public async Task Listen(Func<Packet, Task> handle)
    {
        var sending = SendQueued();
        try
        {
            var buffer = new byte[MaxPacketSize];
            while (await Receive(buffer) is { } length)
            {
                Interlocked.Exchange(ref lastReceived, uptime.Now.Ticks);
                var packet = Packet.Read(buffer.AsSpan(0, length));
                if (packet.Kind == PacketKind.Disconnect)
                    break;
                await handle(packet);
            }
        }
        finally
        {
            sendQueue.Writer.TryComplete();
            await sending;
        }
    }

    public void Dispose() => socket.Dispose();

    /// <returns>The length, or null if the connection has closed or the packet is too large.</returns>
    async Task<int?> Receive(byte[] buffer)
    {
        try
        {
            for (var length = 0; length < buffer.Length;)
            {
                var received = await socket.ReceiveAsync(buffer.AsMemory(length), CancellationToken.None);
                if (received.MessageType == WebSocketMessageType.Close)
                    return null;
                length += received.Count;
                if (received.EndOfMessage)
                    return length;
            }
        }
        catch (Exception exception) when (IsClosed(exception))
        {
            // A game may disappear without closing the connection.
        }
        return null;
    }

    async Task SendQueued()
    {
        try
        {
            await foreach (var packet in sendQueue.Reader.ReadAllAsync())
                await socket.SendAsync(packet, WebSocketMessageType.Text, endOfMessage: true, CancellationToken.None);
            using var timeout = new CancellationTokenSource(TimeSpan.FromSeconds(1));
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, timeout.Token);
        }
        catch (Exception exception) when (IsClosed(exception))
        {
            socket.Abort();
        }
    }

    static bool IsClosed(Exception exception) =>
        exception is WebSocketException or OperationCanceledException or ObjectDisposedException or IOException or InvalidOperationException;
}
