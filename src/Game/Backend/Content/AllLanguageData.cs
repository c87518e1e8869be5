using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>All texts by language and key, and when they last changed.</summary>
public sealed class AllLanguageData
{
    [JsonPropertyName("content")] public Dictionary<string, Dictionary<string, string>> Content { get; private set; } = [];

    [JsonPropertyName("last_modified")] public Localizer.TimeStamp? LastModified { get; private set; }
}
