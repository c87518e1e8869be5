using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Inserts an already serialized record into another one as JSON, not as a string.</summary>
sealed class RawJsonConverter : JsonConverter<string>
{
    public override string Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        JsonElement.ParseValue(ref reader).GetRawText();

    public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteRawValue(value, skipInputValidation: true);
}
