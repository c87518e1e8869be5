/*
 * Pins down the JSON format of saves and configuration: which members are written, how gaps and
 * nulls in the input are filled, and that a save survives a round trip. Small private types cover
 * the special cases (private members, constructor parameters, nested objects), and SaveData and
 * ConfigData show that the real models follow the same rules. The last test covers the ordering of
 * GameVersion, which the configuration contains.
 */
using System.Text.Json.Serialization;

namespace Brindlefog.Tests;

public class JsonSerializerTests
{
    enum Colour { Red, Blue }

    sealed class Sample
    {
        /// <summary>
        /// A private field with a JSON name is written and read like a public property.
        /// </summary>
        [JsonPropertyName("count")] int count = 7;
        [JsonPropertyName("names")] public List<string> Names { get; } = ["default"];
        [JsonPropertyName("colour")] public Colour Colour { get; private set; } = Colour.Blue;
        [JsonPropertyName("note")] public string? Note { get; set; }
        [JsonPropertyName("ratio")] public double Ratio { get; set; } = 0.1;
        [JsonPropertyName("queue")] public Queue Queue { get; private set; } = new([1]);
        /// <summary>
        /// Has no JSON name, so it is neither written nor read, even if the input contains a member
        /// called "Unkeyed".
        /// </summary>
        public string Unkeyed { get; set; } = "never written";

        /// <summary>
        /// Being private, it shows that the serializer doesn't need a public constructor.
        /// </summary>
        Sample() { }

        public static Sample Create() => new();

        public int Count => count;
    }

    sealed class Queue(IEnumerable<int> entries)
    {
        [JsonPropertyName("entries")] public List<int> Entries { get; } = [.. entries];
    }

    sealed record Price([property: JsonPropertyName("cur")] Colour Currency, [property: JsonPropertyName("amo")] long Amount = 5);

    [Fact]
    public void Only_members_with_a_JSON_name_are_written_in_order_and_null_ones_are_omitted() =>
        Assert.Equal(
            """{"count":7,"names":["default"],"colour":1,"ratio":0.1,"queue":{"entries":[1]}}""",
            JsonSerializer.Default.Serialize(Sample.Create()));

    [Fact]
    public void Missing_and_null_members_keep_their_default_values_and_lists_are_replaced()
    {
        // The names from the input replace "default" instead of being appended, and the null among
        // them is dropped. An empty object for the queue yields a new Queue without entries, not
        // the default one that holds 1.
        var result = JsonSerializer.Default.Deserialize<Sample>(
            """{"count":null,"colour":null,"names":["a",null,"b"],"queue":{},"unknown":{"x":1},"Unkeyed":"x"}""")!;

        Assert.Equal((7, Colour.Blue, "never written"), (result.Count, result.Colour, result.Unkeyed));
        Assert.Equal(["a", "b"], result.Names);
        Assert.Empty(result.Queue.Entries);
    }

    [Fact]
    public void A_record_without_a_parameterless_constructor_can_be_deserialized()
    {
        // The amount exceeds the range of int, and the members come in another order than the
        // constructor parameters.
        Assert.Equal(new Price(Colour.Blue, 5_000_000_000), JsonSerializer.Default.Deserialize<Price>("""{"amo":5000000000,"cur":1}"""));
        // A missing parameter takes its declared default, here 5 for the amount, or else the
        // default of its type, which for Colour is Red.
        Assert.Equal(new Price(Colour.Red), JsonSerializer.Default.Deserialize<Price>("{}"));
    }

    [Fact]
    public void A_save_round_trips_unchanged_and_null_values_of_the_configuration_become_defaults()
    {
        var save = new SaveData { Starts = 3, SaveTimestamp = new DateTime(2026, 5, 4, 3, 2, 1, 120, DateTimeKind.Utc) };
        save.PublicProfile.Name = "Grüße \"'; --";
        var text = JsonSerializer.Default.Serialize(save);

        // The 120 milliseconds are written as .12, without the trailing zero, and the Z marks the
        // time as UTC.
        Assert.Contains("\"timestamp\":\"2026-05-04T03:02:01.12Z\"", text);
        Assert.Equal(text, JsonSerializer.Default.Serialize(save.Clone()));
        Assert.Equal(DateTimeKind.Utc, save.Clone().SaveTimestamp.Kind);

        // The null leaves the squad size at its default of 9.
        Assert.Equal(9, JsonSerializer.Default.Deserialize<ConfigData>("""{"squadSize":null}""")!.SquadSize);
        Assert.Equal(new GameVersion(1, 2, 3), JsonSerializer.Default.Deserialize<ConfigData>("""{"version":{"major":1,"minor":2,"patch":3}}""")!.Version);
    }

    /// <summary>
    /// Parts are compared as numbers: 10 is more than 9 although "10" sorts before "9" as text. A
    /// missing part counts as 0, and a fourth part is ignored.
    /// </summary>
    [Theory]
    [InlineData("1.10.0", "1.9.5", GameVersion.IsBigger)]
    [InlineData("1.99.99", "2", GameVersion.IsSmaller)]
    [InlineData("1.2.3.4", "1.2.3", GameVersion.IsEqual)]
    [InlineData("1.4", "1.4.0", GameVersion.IsEqual)]
    public void Versions_compare_by_their_numbers(string left, string right, int expected) =>
        Assert.Equal(expected, GameVersion.FromString(left).CompareTo(GameVersion.FromString(right)));
}
