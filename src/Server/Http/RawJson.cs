/*
 * Keeps one JSON value as its UTF-8 bytes: the converter parses just far enough to find where the
 * value ends, and later writes the same bytes back.
 */
using System.Runtime.InteropServices;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brindlefog.Server;

/// <summary>JSON that is stored and sent exactly as a game wrote it.</summary>
[JsonConverter(typeof(Converter))]
sealed record RawJson(byte[] Bytes)
{
    public static readonly RawJson EmptyObject = new("{}"u8.ToArray());

    /// <summary>
    /// The copy is needed because the span points into memory owned by the element's document.
    /// </summary>
    public static RawJson Of(JsonElement element) => new(JsonMarshal.GetRawUtf8Value(element).ToArray());

    sealed class Converter : JsonConverter<RawJson>
    {
        public override RawJson Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            Of(JsonElement.ParseValue(ref reader));

        /// <summary>
        /// The bytes aren't checked here, so they must already be one complete JSON value.
        /// </summary>
        public override void Write(Utf8JsonWriter writer, RawJson value, JsonSerializerOptions options) =>
            writer.WriteRawValue(value.Bytes, skipInputValidation: true);
    }
}
