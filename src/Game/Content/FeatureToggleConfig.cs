using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Features that are switched on for some platforms only.</summary>
public sealed class FeatureToggleConfig
{
    [JsonPropertyName("deleteAccount")]
    public TogglePlatforms DeleteAccount { get; private set; } = new();
}
