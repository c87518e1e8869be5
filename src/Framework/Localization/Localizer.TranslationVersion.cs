using System.Text.Json.Serialization;

namespace Brindlefog.Framework;

public sealed partial class Localizer
{
    /// <summary>A set of texts that the translation service offers.</summary>
    public sealed record TranslationVersion(
        [property: JsonPropertyName("id")] string? Id,
        [property: JsonPropertyName("version")] string? Version,
        [property: JsonPropertyName("active")] bool Active,
        [property: JsonPropertyName("last_translation_modification")] TimeStamp? TimeStamp);

    /// <summary>The time of the last change, in the format of the translation service.</summary>
    public sealed record TimeStamp(
        [property: JsonPropertyName("date")] string? Date,
        [property: JsonPropertyName("timezone")] string? Timezone,
        [property: JsonPropertyName("timezone_type")] string? Type);
}
