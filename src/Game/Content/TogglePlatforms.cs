using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class TogglePlatforms
{
    /// <summary>Stands for the desktop.</summary>
    [JsonPropertyName("steam")]
    public bool IsActiveOnCurrentPlatform { get; private set; }
}
