using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class SettingsData
{
    /// <summary>From 0 to 10, as the other one.</summary>
    [JsonPropertyName("musicVolume")]
    public float MusicVolume { get; set; } = 10;

    [JsonPropertyName("sfxVolume")]
    public float SfxVolume { get; set; } = 10;

    [JsonPropertyName("language")]
    public string Language { get; set; } = "en";

    [JsonPropertyName("fullScreenMode")]
    public ScreenMode ScreenMode { get; set; } = ScreenMode.Windowed;

    /// <summary>None until the first start has looked at the screen.</summary>
    [JsonPropertyName("resolution")]
    public ResolutionConfig? Resolution { get; set; }
}
