using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Brindlefog.Framework;

/// <summary>
/// The one way this game writes and reads JSON: saves, configuration, texts, requests.
/// A member takes part when it carries a <see cref="JsonPropertyNameAttribute"/>, private or not.
/// What a text leaves out or gives as null keeps the value the record was constructed with.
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

    /// <exception cref="JsonException">The text is empty or can't be read as a <typeparamref name="T"/>.</exception>
    public T DeserializeBytes<T>(ReadOnlySpan<byte> text) =>
        System.Text.Json.JsonSerializer.Deserialize<T>(text, options) ?? throw new JsonException("There is nothing in this text.");

    /// <summary>Reads what can be read: a value that doesn't fit its place is left out as if it weren't there, and all others stay.</summary>
    /// <exception cref="JsonException">This is no JSON, or nothing of it is a <typeparamref name="T"/>.</exception>
    public T Salvage<T>(string text) where T : class
    {
        var whole = JsonNode.Parse(text) ?? throw new JsonException("There is nothing in this text.");
        while (true)
        {
            try
            {
                return whole.Deserialize<T>(options)!;
            }
            catch (JsonException exception) when (JsonPath.Remove(whole, exception.Path))
            {
                Log.Warning($"{exception.Path} doesn't fit its place and is left out.");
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
            // A balance that went to infinity must not keep the rest of the save from being written.
            NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        };
        settings.MakeReadOnly();
        return settings;
    }
}
