using System.Collections.Concurrent;
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;
using System.Text.RegularExpressions;

namespace Brindlefog;

/// <summary>
/// Checks that the game reads everything that was written. Otherwise a misspelt key, a missing section or an undefined number would
/// silently leave the default value.
/// </summary>
static partial class KeysCheck
{
    /// <summary>Notes for people, which the game doesn't read.</summary>
    static readonly string[] notes = ["kind", "story"];

    /// <summary>
    /// The ends of paths to numbers that may be negative, without the indices of lists. An adFree amount of -1 never runs out. Anywhere else
    /// a negative number is a mistake, such as an attack that heals.
    /// </summary>
    static readonly string[] mayBeNegative =
    [
        "summonId", "shardId", "rank", "validTime", "turn", "toTurn", "step", "subStep", "adFree, amount",
        "artefact, health", "artefact, attack", "artefact, special",
    ];

    static readonly ConcurrentDictionary<Type, Dictionary<string, Type>> members = [];

    public static void Check(JsonObject document, Findings findings)
    {
        // Only the server adds the version.
        foreach (var (section, _) in MembersOf(typeof(ConfigData)).Where(member => member.Value != typeof(GameVersion)))
            findings.Require(document.ContainsKey(section), section, "must not be missing");
        foreach (var (section, content) in document)
            Check(content, MembersOf(typeof(ConfigData)).GetValueOrDefault(section), section, findings);
    }

    /// <param name="type">Null for a key that the game doesn't read.</param>
    static void Check(JsonNode? node, Type? type, string path, Findings findings)
    {
        if (type is null)
        {
            findings.Add(path, "must be a key that the game reads, so check its spelling");
            return;
        }
        type = Nullable.GetUnderlyingType(type) ?? type;
        switch (node)
        {
            case JsonArray list when InfoOf(type).ElementType is { } element:
                foreach (var (index, entry) in list.Index())
                    Check(entry, element, $"{path} {index}", findings);
                break;
            case JsonObject entries when InfoOf(type) is { Kind: JsonTypeInfoKind.Dictionary, ElementType: { } element }:
                foreach (var (key, entry) in entries)
                    Check(entry, element, $"{path}, {key}", findings);
                break;
            case JsonObject entry when InfoOf(type).Kind == JsonTypeInfoKind.Object:
                foreach (var (key, value) in entry.Where(member => !notes.Contains(member.Key)))
                    Check(value, MembersOf(type).GetValueOrDefault(key), $"{path}, {key}", findings);
                break;
            case JsonValue value when value.GetValueKind() == JsonValueKind.Number:
                var number = double.Parse(value.ToJsonString(), CultureInfo.InvariantCulture);
                findings.Require(number >= 0 || MayBeNegative(path), path, $"must not be below 0, but is {number}");
                if (type.IsEnum && !type.IsDefined(typeof(FlagsAttribute), false))
                    findings.Require(Enum.IsDefined(type, Enum.ToObject(type, (long)number)), path, $"must be a value of {type.Name}, but is {number}");
                break;
        }
    }

    static bool MayBeNegative(string path)
    {
        var keys = ListIndex().Replace(path, "");
        return mayBeNegative.Any(key => keys.EndsWith(", " + key, StringComparison.Ordinal));
    }

    static JsonTypeInfo InfoOf(Type type) => Framework.JsonSerializer.DefaultSettings.GetTypeInfo(type);

    /// <summary>The JSON keys of a class, with the types of their values.</summary>
    static Dictionary<string, Type> MembersOf(Type type) => members.GetOrAdd(type, static type =>
        InfoOf(type).Properties.Where(member => !member.IsExtensionData).ToDictionary(member => member.Name, member => member.PropertyType));

    [GeneratedRegex(" [0-9]+")]
    private static partial Regex ListIndex();
}
