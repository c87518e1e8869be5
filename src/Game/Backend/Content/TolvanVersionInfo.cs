using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A configuration that the content service offers.</summary>
sealed record TolvanVersionInfo(
    [property: JsonPropertyName("id")] string? Id,
    [property: JsonPropertyName("version")] string? Version,
    [property: JsonPropertyName("active")] bool IsActive,
    [property: JsonPropertyName("last_config_modification")] Localizer.TimeStamp? LastModification,
    [property: JsonPropertyName("last_config_modified_hash")] string? LastModificationHash,
    [property: JsonPropertyName("major_version")] int MajorVersion,
    [property: JsonPropertyName("minor_version")] int MinorVersion,
    [property: JsonPropertyName("patch_version")] int PatchVersion);
