using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Stores an amount for each <see cref="StatisticType"/> by name. Names that this version doesn't know are ignored.</summary>
sealed class LenientStatisticsConverter : JsonConverter<long[]>
{
    public override long[] Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        var statistics = new long[Enum<StatisticType>.Values.Count];
        foreach (var entry in JsonElement.ParseValue(ref reader).EnumerateObject())
            // TryParse also accepts numbers, but only names are valid.
            if (Enum.TryParse<StatisticType>(entry.Name, out var stat) && Enum.GetName(stat) == entry.Name
                && entry.Value.ValueKind == JsonValueKind.Number && entry.Value.TryGetInt64(out var amount))
                statistics[(int)stat] = amount;
        return statistics;
    }

    public override void Write(Utf8JsonWriter writer, long[] value, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        foreach (var stat in Enum<StatisticType>.Values)
            if (value[(int)stat] != 0)
                writer.WriteNumber($"{stat}", value[(int)stat]);
        writer.WriteEndObject();
    }
}
