using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The parts of an artefact: rarity, prefix, item and suffix. The stat ranges of the last three are added.</summary>
public sealed class ArtefactsConfig
{
    [JsonPropertyName("rarities")] public IReadOnlyList<RarityConfig> Rarities { get; init; } = [];

    [JsonPropertyName("bases")] public IReadOnlyList<BaseConfig> Bases { get; init; } = [];

    [JsonPropertyName("prefixes")] public IReadOnlyList<AffixConfig> Prefixes { get; init; } = [];

    [JsonPropertyName("suffixes")] public IReadOnlyList<AffixConfig> Suffixes { get; init; } = [];

    [JsonPropertyName("progression")] public ArtefactProgressionConfig Progression { get; init; } = new();

    public IEnumerable<BaseConfig> FilteredBases(bool isPremium) => Bases.Where(item => item.IsPremium == isPremium);

    public sealed class RarityConfig
    {
        [JsonPropertyName("rarity")] public Rarity Rarity { get; init; }

        [JsonPropertyName("name")] public string Name { get; init; } = "";

        /// <summary>Multiplies every stat.</summary>
        [JsonPropertyName("factor")] public float Factor { get; init; }

        /// <summary>A weight, relative to those of the other rarities.</summary>
        [JsonPropertyName("probability")] public int Probability { get; init; }
    }

    /// <summary>Ranges of the four stats in percent, both ends included.</summary>
    public class AffixConfig
    {
        [JsonPropertyName("name")] public string Name { get; init; } = "";

        [JsonPropertyName("healthMin")] public int HealthMin { get; init; }

        [JsonPropertyName("healthMax")] public int HealthMax { get; init; }

        [JsonPropertyName("speedMin")] public int SpeedMin { get; init; }

        [JsonPropertyName("speedMax")] public int SpeedMax { get; init; }

        [JsonPropertyName("attackMin")] public int AttackMin { get; init; }

        [JsonPropertyName("attackMax")] public int AttackMax { get; init; }

        [JsonPropertyName("specialMin")] public int SpecialMin { get; init; }

        [JsonPropertyName("specialMax")] public int SpecialMax { get; init; }
    }

    public sealed class BaseConfig : AffixConfig
    {
        /// <summary>Selects the picture.</summary>
        [JsonPropertyName("type")] public int Type { get; init; }

        /// <summary>Epic artefacts use only premium items, all others only normal ones.</summary>
        [JsonPropertyName("isPremium")] public bool IsPremium { get; init; }
    }
}
