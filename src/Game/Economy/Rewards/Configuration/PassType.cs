namespace Brindlefog;

/// <summary>Permanent advantages that a player can own.</summary>
public enum PassType
{
    NONE = 0,
    SOUL = 1,
    PORTAL = 2,
}
