using System.Text.Json.Serialization;

namespace Brindlefog.Framework;

/// <summary>One text in one language, in the format of the translation service. The name of the language isn't sent: it has no key.</summary>
public sealed class LocalizationEntry(string key, int languageId, string languageName, string translation)
    : IEquatable<LocalizationEntry>
{
    [JsonPropertyName("keyName")] public string Key { get; } = key;

    [JsonPropertyName("languageId")] public int LanguageId { get; } = languageId;

    [JsonPropertyName("translation")] public string Translation { get; } = translation;

    public string LanguageName { get; } = languageName;

    public bool Equals(LocalizationEntry? other) =>
        other is not null && (Key, LanguageId, Translation) == (other.Key, other.LanguageId, other.Translation);

    public override bool Equals(object? other) => Equals(other as LocalizationEntry);

    public override int GetHashCode() => HashCode.Combine(Key, LanguageId, Translation);

    public override string ToString() => $"LocEnt L {LanguageId}/{LanguageName} K/T {Key}/{Translation}";
}
