using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>What is known of a kept file.</summary>
public sealed class CacheEntity
{
    /// <summary>Empty for one that is always good.</summary>
    [JsonPropertyName("ExpireDate")] public string ExpireDate { get; init; } = "";

    /// <summary>The digest of its content.</summary>
    [JsonPropertyName("Hash")] public string Hash { get; init; } = "";

    [JsonPropertyName("PathToFile")] public string PathToFile { get; init; } = "";

    [JsonPropertyName("Url")] public string Url { get; init; } = "";
}

public sealed class UrlEntityPair : StringObjectPair<CacheEntity>;

/// <summary>The index: what is there, and nothing else.</summary>
public sealed class CacheWrapper
{
    [JsonPropertyName("CachedFiles")] public List<UrlEntityPair> CachedFiles { get; private set; } = [];
}
