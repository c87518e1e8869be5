namespace Brindlefog.Server;

enum PacketKind
{
    Unknown = 0,
    Connect,
    ConnectElsewhere,
    Event,
    Pong,
    Leave,
}
