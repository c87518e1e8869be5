namespace Brindlefog;

/// <summary>Where milestones are counted. Without an address nothing is, and nobody is asked whether it may be.</summary>
public sealed record AnalyticsSettings
{
    /// <summary>Without a "/" at the end; empty for nowhere.</summary>
    public string Address { get; init; } = "";

    /// <summary>By the name of the milestone: <see cref="ITrackable.Event"/>.</summary>
    public IReadOnlyDictionary<string, string> Tokens { get; init; } = new Dictionary<string, string>();

    public bool HasAddress => Address.Length > 0;
}
