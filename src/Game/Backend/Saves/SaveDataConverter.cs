using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Reads the save in a response. Values that can't be read are left out, so that the player keeps the others.</summary>
sealed class SaveDataConverter : JsonConverter<SaveData>
{
    public override SaveData Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        JsonSerializer.Default.Salvage<SaveData>(JsonElement.ParseValue(ref reader).GetRawText());

    public override void Write(Utf8JsonWriter writer, SaveData value, JsonSerializerOptions options) =>
        System.Text.Json.JsonSerializer.Serialize(writer, value, options);
}
