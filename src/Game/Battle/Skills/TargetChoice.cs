namespace Brindlefog;

/// <summary>Whom a skill prefers of those within its range.</summary>
public enum TargetChoice
{
    Nearest,
    Farthest,
    /// <summary>With the least health left.</summary>
    Weakest,
    /// <summary>Only who is hurt, the smallest share of health first. The one picking may pick itself.</summary>
    MostWounded,
}
