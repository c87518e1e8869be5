namespace Brindlefog;

/// <summary>What came of something that the player did in a guild.</summary>
public enum GuildResult
{
    /// <summary>It isn't allowed, here or by the server. Whoever had paid has it back.</summary>
    Refused = 0,

    Done,

    /// <summary>The player may not meet the others, and has been told so.</summary>
    Banned,

    /// <summary>The player couldn't pay, or didn't want to.</summary>
    NotPaid,

    /// <summary>The server doesn't answer. What was paid for or fought for is sent again until it does.</summary>
    Unanswered,
}
