namespace Brindlefog.Balance;

/// <summary>Which upgrades a player prefers.</summary>
public enum SpendingStrategy
{
    /// <summary>Attack and health first, the rest a few levels behind.</summary>
    Sensible,

    /// <summary>The cheapest first, which keeps all stats at about the same level.</summary>
    Cheapest,

    /// <summary>Twice as many levels of speed as of other stats.</summary>
    Speed,
}
