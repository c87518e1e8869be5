using System.Text.Json.Serialization;

namespace Brindlefog.Framework;

public sealed partial class Localizer
{
    /// <summary>One set of texts that the translation service offers.</summary>
    public sealed record TranslationVersion(
        [property: JsonPropertyName("id")] string? Id,
        [property: JsonPropertyName("version")] string? Version,
        [property: JsonPropertyName("active")] bool Active,
        [property: JsonPropertyName("last_translation_modification")] TimeStamp? TimeStamp);

    /// <summary>When texts changed last, as the translation service writes it.</summary>
    public sealed record TimeStamp(
        [property: JsonPropertyName("date")] string? Date,
        [property: JsonPropertyName("timezone")] string? Timezone,
        [property: JsonPropertyName("timezone_type")] string? Type);
}
