/*
 * Converts statistics between a dictionary with enum keys and a JSON object with the enum's names,
 * so renaming a StatisticType member drops the counts stored under its old name.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Leaves out what another version of the game has counted and this one doesn't know.</summary>
sealed class ReadableStatistics : JsonConverter<Dictionary<StatisticType, long>>
{
    public override Dictionary<StatisticType, long> Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        var statistics = new Dictionary<StatisticType, long>();
        // TryParse also accepts digits such as "3", so the name must match as well. TryGetInt64
        // throws on anything but a number, hence the check of the kind before it; 1.5 is skipped.
        foreach (var entry in JsonElement.ParseValue(ref reader).EnumerateObject())
            if (Enum.TryParse<StatisticType>(entry.Name, out var stat) && Enum.GetName(stat) == entry.Name
                && entry.Value.ValueKind == JsonValueKind.Number && entry.Value.TryGetInt64(out var amount))
                statistics[stat] = amount;
        return statistics;
    }

    /// <summary>
    /// With string keys the inner call serializes another type and doesn't come back to this
    /// converter.
    /// </summary>
    public override void Write(Utf8JsonWriter writer, Dictionary<StatisticType, long> value, JsonSerializerOptions options) =>
        System.Text.Json.JsonSerializer.Serialize(writer, value.ToDictionary(entry => entry.Key.ToString(), entry => entry.Value), options);
}
