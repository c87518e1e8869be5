using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brindlefog.Server;

/// <summary>
/// Checks that numbers, texts and lists are where the game expects them. The server doesn't know the game's types, so it compares a
/// configuration with the one that was embedded when the program was built.
/// </summary>
static class ConfigurationValidator
{
    /// <summary>Keyed by the path to a value. All entries of a list have the same path.</summary>
    static readonly Lazy<Dictionary<string, JsonValueKind>> expected = new(ReadEmbeddedConfiguration);

    /// <exception cref="JsonException">A value has the wrong type. The message names its path.</exception>
    public static void Check(JsonObject document) => Walk(document, "", (path, value, kind) =>
    {
        if (expected.Value.TryGetValue(path, out var expectedKind) && expectedKind != kind)
            throw new JsonException($"{value.GetPath()}: {value.ToJsonString()} is a {kind}, and the game expects a {expectedKind}.");
    });

    static Dictionary<string, JsonValueKind> ReadEmbeddedConfiguration()
    {
        var kinds = new Dictionary<string, JsonValueKind>(StringComparer.Ordinal);
        var assembly = typeof(ConfigurationValidator).Assembly;
        foreach (var file in assembly.GetManifestResourceNames().Where(name => name.EndsWith(".json", StringComparison.Ordinal)))
        {
            using var text = assembly.GetManifestResourceStream(file)!;
            Walk(JsonNode.Parse(text), "." + Path.GetFileNameWithoutExtension(file), (path, _, kind) => kinds[path] = kind);
        }
        return kinds;
    }

    /// <summary>Skips null, which is valid everywhere, because the game then uses its own value. False counts as true: both are booleans.</summary>
    static void Walk(JsonNode? value, string path, Action<string, JsonNode, JsonValueKind> visit)
    {
        if (value is null)
            return;
        visit(path, value, value.GetValueKind() is JsonValueKind.False ? JsonValueKind.True : value.GetValueKind());
        if (value is JsonObject members)
            foreach (var (name, member) in members)
                Walk(member, $"{path}.{name}", visit);
        else if (value is JsonArray entries)
            foreach (var entry in entries)
                Walk(entry, path + "[]", visit);
    }
}
