using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Describes a cached file.</summary>
public sealed class CacheEntity
{
    /// <summary>Empty if the file never expires.</summary>
    [JsonPropertyName("ExpireDate")] public string ExpireDate { get; init; } = "";

    /// <summary>SHA-256 of the content, in hexadecimal.</summary>
    [JsonPropertyName("Hash")] public string Hash { get; init; } = "";

    [JsonPropertyName("PathToFile")] public string PathToFile { get; init; } = "";

    [JsonPropertyName("Url")] public string Url { get; init; } = "";
}

public sealed class UrlEntityPair : StringObjectPair<CacheEntity>;

/// <summary>The index of a cache.</summary>
public sealed class CacheWrapper
{
    [JsonPropertyName("CachedFiles")] public List<UrlEntityPair> CachedFiles { get; private set; } = [];
}
