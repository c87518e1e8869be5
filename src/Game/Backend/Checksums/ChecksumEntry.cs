/*
 * Holds the entries that ChecksumCheckerModule searches by identifier or file path and saves as
 * JSON.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The hash of a file or a text.</summary>
public sealed record ChecksumEntry(
    [property: JsonPropertyName("Identifier")] string Identifier,
    [property: JsonPropertyName("Checksum")] string Checksum,
    [property: JsonPropertyName("FileUrl")] string FileUrl,
    [property: JsonPropertyName("Algorithm")] string Algorithm);

public sealed class Checksums
{
    /// <summary>
    /// Adding refuses a duplicate identifier, but file paths may repeat: the first match counts.
    /// </summary>
    [JsonPropertyName("entries")] public List<ChecksumEntry> Entries { get; private set; } = [];
}
