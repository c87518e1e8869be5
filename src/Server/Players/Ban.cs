namespace Brindlefog.Server;

public enum Ban
{
    None = 0,

    /// <summary>Plays on, but out of sight of the others.</summary>
    Social = 1,

    /// <summary>Can't log in any more.</summary>
    Account = 2,
}
