using System.Net.WebSockets;
using System.Text;
using System.Text.Json;

namespace ServerLoad;

/// <summary>
/// A member in the chat of a guild, who sends and receives the packets itself. Pings are only answered while a message is awaited. Packets
/// start with a code: 40 connects, 42 is an event, 421 is one that expects the acknowledgement 431, 2 is a ping and 3 its answer.
/// </summary>
public sealed class ChatClient : IDisposable
{
    readonly ClientWebSocket socket = new();
    readonly byte[] buffer = new byte[32_000];

    public static async Task<ChatClient> Connect(Player player)
    {
        var client = new ChatClient();
        client.socket.Options.Proxy = null;
        client.socket.Options.SetRequestHeader("Authorization", $"Bearer {player.Token}");
        var address = player.Address.Replace("http", "ws", StringComparison.Ordinal);
        await client.socket.ConnectAsync(new Uri($"{address}/socket.io/?EIO=4&transport=websocket"), CancellationToken.None);
        await client.Send("40");
        while (!(await client.ReceivePacket())!.StartsWith("40", StringComparison.Ordinal))
        {
            // Skips the server's greeting.
        }
        return client;
    }

    /// <returns>Whether the server accepted the player.</returns>
    public async Task<bool> Join(string guild)
    {
        await Send($"421{JsonSerializer.Serialize(new[] { "join", JsonSerializer.Serialize(new { room = guild }) })}");
        while (await ReceivePacket() is { } packet)
        {
            if (packet.StartsWith("431", StringComparison.Ordinal))
                return packet == "431[true]";
        }
        return false;
    }

    /// <summary>Sends a message with the id and name of another player, which the server has to replace.</summary>
    public Task Say(string text)
    {
        var message = JsonSerializer.Serialize(new { userID = "1", userProfile = new { name = "Somebody else" }, message = text });
        return Send($"42{JsonSerializer.Serialize(new[] { "message", message })}");
    }

    public Task Send(string packet) =>
        socket.SendAsync(Encoding.UTF8.GetBytes(packet), WebSocketMessageType.Text, endOfMessage: true, CancellationToken.None);

    /// <returns>The next message, or null when the connection has ended.</returns>
    public async Task<JsonElement?> NextMessage()
    {
        while (await ReceivePacket() is { } packet)
        {
            if (packet.StartsWith("42", StringComparison.Ordinal))
                return JsonElement.Parse(packet[2..])[1];
        }
        return null;
    }

    public void Dispose() => socket.Dispose();

    async Task<string?> ReceivePacket()
    {
        try
        {
            for (var length = 0; ;)
            {
                var part = await socket.ReceiveAsync(buffer.AsMemory(length), CancellationToken.None);
                if (part.MessageType == WebSocketMessageType.Close)
                    return null;
                length += part.Count;
                if (!part.EndOfMessage)
                    continue;

                var packet = Encoding.UTF8.GetString(buffer, 0, length);
                if (packet != "2")
                    return packet;
                await Send("3");
                length = 0;
            }
        }
        catch (Exception exception) when (exception is WebSocketException or ObjectDisposedException or OperationCanceledException)
        {
            return null;
        }
    }
}
