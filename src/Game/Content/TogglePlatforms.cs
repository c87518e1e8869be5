using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class TogglePlatforms
{
    /// <summary>The key stands for every desktop.</summary>
    [JsonPropertyName("steam")]
    public bool IsActiveOnCurrentPlatform { get; private set; }
}
