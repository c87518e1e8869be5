/*
 * Reads a JSON array entry by entry, so that one bad entry costs only itself: of three entries
 * with a broken second, two are returned.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Reads a list with data of other players. Unreadable entries are left out, so that the others still appear.</summary>
sealed class LenientListConverter<T> : JsonConverter<IReadOnlyList<T>> where T : class
{
    public override IReadOnlyList<T> Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        if (reader.TokenType != JsonTokenType.StartArray)
            throw new JsonException("A list was expected.");

        var entries = new List<T>();
        // ParseValue consumes the whole array first, which leaves the reader at its end even if an
        // entry fails later.
        foreach (var element in JsonElement.ParseValue(ref reader).EnumerateArray())
        {
            try
            {
                // Null entries are skipped too, so the list never contains null.
                if (element.Deserialize<T>(options) is { } entry)
                    entries.Add(entry);
            }
            catch (JsonException exception)
            {
                Log.Warning($"Left out an unreadable {typeof(T).Name}: {exception.Message}");
            }
        }
        return entries;
    }

    /// <summary>
    /// This converter doesn't handle List&lt;T&gt;, so the copy prevents it from calling itself.
    /// </summary>
    public override void Write(Utf8JsonWriter writer, IReadOnlyList<T> value, JsonSerializerOptions options) =>
        System.Text.Json.JsonSerializer.Serialize(writer, value.ToList(), options);
}
