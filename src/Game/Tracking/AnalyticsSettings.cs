namespace Brindlefog;

/// <summary>Where milestones are sent. Without an address nothing is sent, and the player isn't asked for consent.</summary>
public sealed record AnalyticsSettings
{
    /// <summary>Without a trailing "/". Empty to send nothing.</summary>
    public string Address { get; init; } = "";

    /// <summary>By <see cref="ITrackable.Event"/>.</summary>
    public IReadOnlyDictionary<string, string> Tokens { get; init; } = new Dictionary<string, string>();

    public bool HasAddress => Address.Length > 0;
}
