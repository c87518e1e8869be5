using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Brindlefog.Server;

/// <summary>
/// A packet of the chat's web socket: text that starts with a code, such as 42 for an event. An event is a JSON array of
/// its name and its data.
/// </summary>
/// <param name="AckId">The id of an event that expects an acknowledgement.</param>
readonly record struct Packet(PacketKind Kind, JsonElement Data = default, int? AckId = null)
{
    public static readonly byte[] Ping = "2"u8.ToArray();

    public static readonly byte[] LeftRoom = Event("out", new { });

    /// <summary>Only the default namespace exists.</summary>
    public static readonly byte[] UnknownNamespace = """44{"message":"Invalid namespace"}"""u8.ToArray();

    public static byte[] Open(string id, TimeSpan pingInterval, TimeSpan pingTimeout, int maxLength) => Serialize("0", new
    {
        sid = id,
        upgrades = Array.Empty<string>(),
        pingInterval = (int)pingInterval.TotalMilliseconds,
        pingTimeout = (int)pingTimeout.TotalMilliseconds,
        maxPayload = maxLength,
    });

    public static byte[] Connected(string id) => Serialize("40", new { sid = id });

    public static byte[] Event(string name, object data) => Serialize("42", new[] { name, data });

    public static byte[] Ack(int ackId, bool isDone) => Serialize(string.Create(CultureInfo.InvariantCulture, $"43{ackId}"), new[] { isDone });

    /// <summary>Invalid packets are <see cref="PacketKind.Unknown"/>, and are ignored.</summary>
    public static Packet Read(ReadOnlySpan<byte> text)
    {
        if (text.SequenceEqual("3"u8))
            return new(PacketKind.Pong);
        if (text.SequenceEqual("1"u8) || text.StartsWith("41"u8))
            return new(PacketKind.Disconnect);
        if (text.StartsWith("40"u8))
        {
            // The default namespace is "/", or isn't named at all.
            var isOther = text.StartsWith("40/"u8) && !text.StartsWith("40/,"u8);
            return new(isOther ? PacketKind.ConnectToOtherNamespace : PacketKind.Connect);
        }
        if (!text.StartsWith("42"u8))
            return default;

        var start = text.IndexOf((byte)'[');
        if (start < 0)
            return default;
        var hasAckId = int.TryParse(text[2..start], NumberStyles.None, CultureInfo.InvariantCulture, out var ackId);
        try
        {
            return new(PacketKind.Event, RequestBody.Parse(text[start..].ToArray()), hasAckId ? ackId : null);
        }
        catch (Exception exception) when (exception is JsonException or ApiException)
        {
            return default;
        }
    }

    static byte[] Serialize(string kind, object data) => [.. Encoding.ASCII.GetBytes(kind), .. JsonResponse.Serialize(data)];
}
