using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Brindlefog.Framework;

/// <summary>
/// Reads and writes all JSON of the game: saves, configuration, texts, requests. Only members with a
/// <see cref="JsonPropertyNameAttribute"/> take part, even private ones. If one is missing or null in the JSON, it keeps the value from
/// the constructor.
/// </summary>
public sealed class JsonSerializer(JsonSerializerOptions options) : ISerializer
{
    public static JsonSerializerOptions DefaultSettings { get; } = CreateSettings();

    public static JsonSerializer Default { get; } = new(DefaultSettings);

    public string Serialize(object value) =>
        System.Text.Json.JsonSerializer.Serialize(value, value.GetType(), options);

    public byte[] SerializeToBytes(object value) =>
        System.Text.Json.JsonSerializer.SerializeToUtf8Bytes(value, value.GetType(), options);

    public T? Deserialize<T>(string text) =>
        string.IsNullOrWhiteSpace(text) ? default : System.Text.Json.JsonSerializer.Deserialize<T>(text, options);

    /// <exception cref="JsonException">The text is empty or isn't a <typeparamref name="T"/>.</exception>
    public T DeserializeBytes<T>(ReadOnlySpan<byte> text) =>
        System.Text.Json.JsonSerializer.Deserialize<T>(text, options) ?? throw new JsonException("The text contains no value.");

    /// <summary>Reads as much as possible: values that don't fit are skipped, as if they were missing.</summary>
    /// <exception cref="JsonException">The text isn't JSON, or none of it fits a <typeparamref name="T"/>.</exception>
    public T Salvage<T>(string text) where T : class
    {
        var root = JsonNode.Parse(text) ?? throw new JsonException("The text contains no value.");
        while (true)
        {
            try
            {
                return root.Deserialize<T>(options)!;
            }
            catch (JsonException exception) when (JsonPath.Remove(root, exception.Path))
            {
                Log.Warning($"Left out {exception.Path}, because its value has the wrong type.");
            }
        }
    }

    static JsonSerializerOptions CreateSettings()
    {
        var settings = new JsonSerializerOptions
        {
            TypeInfoResolver = new KeyedMembersResolver(),
            DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
            Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
            // An infinite balance must not keep the rest of the save from being written.
            NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        };
        settings.MakeReadOnly();
        return settings;
    }
}
