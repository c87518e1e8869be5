/*
 * Numbers the currencies. JSON stores these numbers, so existing ones must keep their meaning.
 */
namespace Brindlefog.Framework;

public enum Currency
{
    Gold = 0,
    Diamond = 1,
    Soul = 2,
    /// <summary>Skips raid stages.</summary>
    Portal = 3,
    Spin = 4,
    Ticket = 5,
    GuildBossTicket = 6,
    Trophy = 7,
    EvolutionBlue = 8,
    EvolutionYellow = 9,
    EvolutionRed = 10,
}
