using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Features that are enabled only on some platforms.</summary>
public sealed class FeatureToggleConfig
{
    [JsonPropertyName("deleteAccount")]
    public TogglePlatforms DeleteAccount { get; private set; } = new();
}
