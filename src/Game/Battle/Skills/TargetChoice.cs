namespace Brindlefog;

/// <summary>Which targets within its range a skill prefers.</summary>
public enum TargetChoice
{
    Nearest,
    Farthest,
    /// <summary>The lowest health.</summary>
    Weakest,
    /// <summary>Only wounded units, lowest fraction of health first. Can be the user itself.</summary>
    MostWounded,
}
