using System.Net.WebSockets;
using System.Threading.Channels;

namespace Brindlefog.Server;

/// <summary>One game that listens. What it is told waits in a line of its own, so that a slow one holds up nobody.</summary>
sealed class ChatConnection(WebSocket socket, int player, Uptime uptime) : IDisposable
{
    const int LongestLine = 1_000;
    public const int LargestPacket = 16_000;

    readonly Channel<byte[]> waiting = Channel.CreateBounded<byte[]>(new BoundedChannelOptions(LongestLine) { SingleReader = true });
    long lastHeard = uptime.Now.Ticks;

    public int Player => player;

    /// <summary>The guild whose chat it hears.</summary>
    public string? Room { get; set; }

    public TimeSpan Silence => uptime.Now - new TimeSpan(Interlocked.Read(ref lastHeard));

    public void Tell(byte[] packet)
    {
        if (!waiting.Writer.TryWrite(packet))
            Cut();
    }

    /// <summary>Without a word: the other end may not be there any more.</summary>
    public void Cut()
    {
        waiting.Writer.TryComplete();
        socket.Abort();
    }

    /// <summary>Until one of both ends it.</summary>
    /// <param name="take">The next packet is read when this one is dealt with.</param>
    public async Task Listen(Func<Packet, Task> take)
    {
        var telling = TellWaiting();
        try
        {
            var buffer = new byte[LargestPacket];
            while (await Receive(buffer) is { } length)
            {
                Interlocked.Exchange(ref lastHeard, uptime.Now.Ticks);
                var packet = Packet.Read(buffer.AsSpan(0, length));
                if (packet.Kind == PacketKind.Leave)
                    break;
                await take(packet);
            }
        }
        finally
        {
            waiting.Writer.TryComplete();
            await telling;
        }
    }

    public void Dispose() => socket.Dispose();

    /// <returns>Nothing when the connection is over, or what comes is longer than anybody writes.</returns>
    async Task<int?> Receive(byte[] buffer)
    {
        try
        {
            for (var length = 0; length < buffer.Length;)
            {
                var part = await socket.ReceiveAsync(buffer.AsMemory(length), CancellationToken.None);
                if (part.MessageType == WebSocketMessageType.Close)
                    return null;
                length += part.Count;
                if (part.EndOfMessage)
                    return length;
            }
        }
        catch (Exception exception) when (IsOver(exception))
        {
            // A game may end without a goodbye.
        }
        return null;
    }

    async Task TellWaiting()
    {
        try
        {
            await foreach (var packet in waiting.Reader.ReadAllAsync())
                await socket.SendAsync(packet, WebSocketMessageType.Text, endOfMessage: true, CancellationToken.None);
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(1));
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, patience.Token);
        }
        catch (Exception exception) when (IsOver(exception))
        {
            socket.Abort();
        }
    }

    static bool IsOver(Exception exception) =>
        exception is WebSocketException or OperationCanceledException or ObjectDisposedException or IOException or InvalidOperationException;
}
