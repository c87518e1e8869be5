/*
 * Stores the values behind Settings under fixed JSON names, with defaults for a player who has no
 * saved ones.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class SettingsData
{
    /// <summary>From 0 to 10, like <see cref="SfxVolume"/>.</summary>
    [JsonPropertyName("musicVolume")]
    public float MusicVolume { get; set; } = 10;

    /// <summary>
    /// Settings divides this by 10 for the sound, so 5 becomes 0.5.
    /// </summary>
    [JsonPropertyName("sfxVolume")]
    public float SfxVolume { get; set; } = 10;

    [JsonPropertyName("language")]
    public string Language { get; set; } = "en";

    [JsonPropertyName("fullScreenMode")]
    public ScreenMode ScreenMode { get; set; } = ScreenMode.Windowed;

    /// <summary>Null until the first start.</summary>
    [JsonPropertyName("resolution")]
    public ResolutionConfig? Resolution { get; set; }
}
