using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brindlefog.Server;

/// <summary>
/// Whether numbers, texts and lists stand where the game expects them. This server doesn't know the game's records, but the
/// configuration that was there when it was built, and a copy of that is in the program.
/// </summary>
static class ValueKinds
{
    /// <summary>By the way to a value, which is the same for all entries of a list.</summary>
    static readonly Lazy<Dictionary<string, JsonValueKind>> expected = new(ReadOwnCopy);

    /// <exception cref="JsonException">Something else stands somewhere. It names the place.</exception>
    public static void Check(JsonObject document) => Walk(document, "", (way, value, kind) =>
    {
        if (expected.Value.TryGetValue(way, out var wanted) && wanted != kind)
            throw new JsonException($"{value.GetPath()}: {value.ToJsonString()} is a {kind}, and the game expects a {wanted}.");
    });

    static Dictionary<string, JsonValueKind> ReadOwnCopy()
    {
        var kinds = new Dictionary<string, JsonValueKind>(StringComparer.Ordinal);
        var program = typeof(ValueKinds).Assembly;
        foreach (var file in program.GetManifestResourceNames().Where(name => name.EndsWith(".json", StringComparison.Ordinal)))
        {
            using var text = program.GetManifestResourceStream(file)!;
            Walk(JsonNode.Parse(text), "." + Path.GetFileNameWithoutExtension(file), (way, _, kind) => kinds[way] = kind);
        }
        return kinds;
    }

    /// <summary>Nothing instead of a value is fine everywhere: the game takes its own.</summary>
    static void Walk(JsonNode? value, string way, Action<string, JsonNode, JsonValueKind> look)
    {
        if (value is null)
            return;
        look(way, value, value.GetValueKind() is JsonValueKind.False ? JsonValueKind.True : value.GetValueKind());
        if (value is JsonObject members)
            foreach (var (name, member) in members)
                Walk(member, $"{way}.{name}", look);
        else if (value is JsonArray entries)
            foreach (var entry in entries)
                Walk(entry, way + "[]", look);
    }
}
