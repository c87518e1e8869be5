/*
 * Holds a fixed number as a range with equal ends, so callers use `Pick` for both forms, and the
 * nested converter maps both to JSON.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>A number, or a range from which one is picked at random. In a file: <c>5</c> or <c>[3, 7]</c>.</summary>
[JsonConverter(typeof(Converter))]
public readonly record struct RandomRange(float From, float To)
{
    /// <summary>
    /// A fixed number takes nothing from the generator, so it doesn't shift the values that later
    /// picks get.
    /// </summary>
    public float Pick(RandomGenerator random) => From == To ? From : random.Range(From, To);

    sealed class Converter : JsonConverter<RandomRange>
    {
        public override RandomRange Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType == JsonTokenType.Number)
            {
                var number = reader.GetSingle();
                return new RandomRange(number, number);
            }
            var numbers = JsonSerializer.Deserialize<float[]>(ref reader, options);
            return numbers is [var from, var to] ? new RandomRange(from, to) : throw new JsonException("A range must be one number or a list of two");
        }

        /// <summary>
        /// Writes a list even for a fixed number: 5 becomes [5, 5], which `Read` turns back into
        /// the same range.
        /// </summary>
        public override void Write(Utf8JsonWriter writer, RandomRange value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, new[] { value.From, value.To }, options);
    }
}
