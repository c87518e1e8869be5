using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Every text of every language, and when one of them changed last.</summary>
public sealed class AllLanguageData
{
    [JsonPropertyName("content")] public Dictionary<string, Dictionary<string, string>> Content { get; private set; } = [];

    [JsonPropertyName("last_modified")] public Localizer.TimeStamp? LastModified { get; private set; }
}
