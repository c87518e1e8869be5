using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The enemies of a stage: first the explicit ones, then the generated ones. All have the same levels.</summary>
public sealed class RaidStageAvatarConfig
{
    [JsonPropertyName("explicit")] public IReadOnlyList<ExplicitConfig> ExplicitConfigs { get; init; } = [];

    [JsonPropertyName("generator")] public IReadOnlyList<GeneratorConfig> GeneratorConfigs { get; init; } = [];

    [JsonPropertyName("hpLevel")] public int HpLevel { get; init; }

    [JsonPropertyName("speedLevel")] public int SpeedLevel { get; init; }

    [JsonPropertyName("attackLevel")] public int AttackLevel { get; init; }

    [JsonPropertyName("specialLevel")] public int SpecialLevel { get; init; }

    public sealed class ExplicitConfig
    {
        [JsonPropertyName("name")] public string Name { get; init; } = "";

        [JsonPropertyName("evolutionLevel")] public int EvolutionLevel { get; init; }
    }

    /// <summary>Chooses enemies that match the filters, without repetition as long as there are enough.</summary>
    public sealed class GeneratorConfig
    {
        [JsonPropertyName("rarity")] public Rarity Rarity { get; init; }

        [JsonPropertyName("type")] public AvatarType Type { get; init; }

        [JsonPropertyName("faction")] public AvatarFaction Faction { get; init; }

        [JsonPropertyName("evolutionLevel")] public int EvolutionLevel { get; init; }

        [JsonPropertyName("count")] public int Count { get; init; }
    }
}
