namespace Brindlefog.Server;

public enum Ban
{
    None = 0,

    /// <summary>The player can go on playing, but is hidden from all others.</summary>
    Social = 1,

    /// <summary>The player can't log in any more.</summary>
    Account = 2,
}
