namespace Brindlefog;

/// <summary>A pass is bought once and unlocks the rewards of some achievements.</summary>
public enum PassType
{
    NONE = 0,
    SOUL = 1,
    PORTAL = 2,
}
