using System.Globalization;
using System.Text.Json;

namespace Brindlefog;

/// <summary>
/// Reads JSON of unknown structure into dictionaries, lists and simple values. JSON of known structure is read by the
/// <see cref="Framework.JsonSerializer"/>.
/// </summary>
public static class JsonWorkaround
{
    public interface IJsonResult
    {
        JsonObject? ToObject();

        JsonArray? ToArray();
    }

    public static class Json
    {
        public static string Encode(object? value) => System.Text.Json.JsonSerializer.Serialize(value, Framework.JsonSerializer.DefaultSettings);

        /// <returns>Null for an empty text.</returns>
        /// <exception cref="JsonException">The text isn't valid JSON.</exception>
        public static object? DecodeValue(string? text)
        {
            if (string.IsNullOrEmpty(text))
                return null;
            using var document = JsonDocument.Parse(text);
            return Read(document.RootElement);
        }

        /// <returns>Null if the value is neither an object nor an array.</returns>
        /// <inheritdoc cref="DecodeValue"/>
        public static IJsonResult? Decode(string? text) => DecodeValue(text) as IJsonResult;

        public static string? DecodeString(object? value) => value as string;

        public static double DecodeDouble(string text) => double.Parse(text, CultureInfo.InvariantCulture);

        public static bool DecodeBool(string text) => bool.Parse(text);

        static object? Read(JsonElement element) => element.ValueKind switch
        {
            JsonValueKind.Object => new JsonObject(element.EnumerateObject().Select(member => KeyValuePair.Create(member.Name, Read(member.Value)))),
            JsonValueKind.Array => new JsonArray(element.EnumerateArray().Select(Read)),
            JsonValueKind.String => element.GetString(),
            JsonValueKind.Number => element.GetDouble(),
            JsonValueKind.True => true,
            JsonValueKind.False => false,
            _ => null,
        };
    }

    /// <summary>Converts between numbers, texts and booleans. Returns null for values that are missing or can't be converted.</summary>
    public sealed class JsonArray(IEnumerable<object?>? values = null) : List<object?>(values ?? []), IJsonResult
    {
        public int? GetInt(int index) => int.TryParse(GetString(index), CultureInfo.InvariantCulture, out var number) ? number : null;

        public double? GetDouble(int index) => double.TryParse(GetString(index), CultureInfo.InvariantCulture, out var number) ? number : null;

        /// <summary>False, not null, for every number or text other than 1 and true.</summary>
        public bool? GetBool(int index) => GetString(index) is { } text ? text is "true" or "True" or "1" : null;

        public string? GetString(int index) => this.ElementAtOrDefault(index) switch
        {
            IJsonResult => null,
            var value => Convert.ToString(value, CultureInfo.InvariantCulture) is { Length: > 0 } text ? text : null,
        };

        public JsonObject? GetObject(int index) => this.ElementAtOrDefault(index) as JsonObject;

        public JsonArray? GetArray(int index) => this.ElementAtOrDefault(index) as JsonArray;

        JsonObject? IJsonResult.ToObject() => null;

        JsonArray IJsonResult.ToArray() => this;
    }

    public sealed class JsonObject(IEnumerable<KeyValuePair<string, object?>>? members = null) : Dictionary<string, object?>(members ?? []), IJsonResult
    {
        JsonObject IJsonResult.ToObject() => this;

        JsonArray? IJsonResult.ToArray() => null;
    }

    /// <summary>For JSON of known structure: a value that can't be converted throws.</summary>
    public sealed class JsonTable(IEnumerable<KeyValuePair<string, object?>>? members = null) : Dictionary<string, object?>(members ?? [])
    {
        public JsonTable? GetSubtable(string key) => this.GetValueOrDefault(key) is { } value ? new((JsonObject)value) : null;

        public JsonArray? ToArray(string key) => (JsonArray?)this.GetValueOrDefault(key);

        public bool IsArray(string key) => this.GetValueOrDefault(key) is JsonArray;

        public bool IsTable(string key) => this.GetValueOrDefault(key) is JsonObject;

        public int ToInt(string key) => Convert.ToInt32(this[key], CultureInfo.InvariantCulture);

        public double ToDouble(string key) => Convert.ToDouble(this[key], CultureInfo.InvariantCulture);

        public bool ToBoolean(string key) => Convert.ToBoolean(this[key], CultureInfo.InvariantCulture);

        public string ToString(string key) => Convert.ToString(this[key], CultureInfo.InvariantCulture) ?? "";

        /// <returns>An empty text if the key doesn't exist.</returns>
        public string ToJson(string key) => TryGetValue(key, out var value) ? Json.Encode(value) : "";

        public string ToJson() => Json.Encode(this);
    }
}
