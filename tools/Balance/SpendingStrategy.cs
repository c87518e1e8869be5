namespace Brindlefog.Balance;

/// <summary>What a player likes to spend gold on.</summary>
public enum SpendingStrategy
{
    /// <summary>Attack and health first, the rest a few levels behind.</summary>
    Sensible,

    /// <summary>Whatever costs least, which keeps all stats level.</summary>
    Cheapest,

    /// <summary>Twice as many levels of speed as of anything else.</summary>
    Speed,
}
