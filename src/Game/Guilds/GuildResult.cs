namespace Brindlefog;

/// <summary>The outcome of an operation on a guild.</summary>
public enum GuildResult
{
    /// <summary>Not allowed by the game or by the server. A payment has been refunded.</summary>
    Refused = 0,

    Done,

    /// <summary>The player is banned from guilds and has been told so.</summary>
    Banned,

    /// <summary>The player couldn't pay, or didn't want to.</summary>
    NotPaid,

    /// <summary>The server didn't answer. Paid operations and boss kills are sent again until it does.</summary>
    Unanswered,
}
