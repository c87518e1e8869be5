using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The choices that the settings offer.</summary>
public sealed class SettingsConfig
{
    [JsonPropertyName("screenModes")]
    public IReadOnlyList<ScreenMode> ScreenModes { get; private set; } = [ScreenMode.Windowed];

    [JsonPropertyName("resolutions")]
    public IReadOnlyList<ResolutionConfig> Resolutions { get; private set; } = [];

    /// <summary>Language codes. Only those that have texts are offered.</summary>
    [JsonPropertyName("languages")]
    public IReadOnlyList<string> Languages { get; private set; } = [];
}
