/*
 * Kinds of packets that Packet.Read tells apart.
 */
namespace Brindlefog.Server;

enum PacketKind
{
    /// <summary>
    /// Must stay 0, as Packet.Read returns default for invalid packets.
    /// </summary>
    Unknown = 0,
    Connect,
    ConnectToOtherNamespace,
    Event,
    Pong,
    Disconnect,
}
