using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A room of the dungeon.</summary>
public sealed class BuildingConfig
{
    [Flags]
    public enum UpgradeType
    {
        None = 0,
        Production = 1,
        Storage = 2,
        All = 3,
    }

    /// <summary>What it makes: see <see cref="Building.Yield"/>.</summary>
    [JsonPropertyName("id")] public int Id { get; init; }

    [JsonPropertyName("costId")] public int CostId { get; init; }

    /// <summary>A key of the texts.</summary>
    [JsonPropertyName("name")] public string Name { get; init; } = "";

    /// <summary>A key of the texts.</summary>
    [JsonPropertyName("description")] public string Description { get; init; } = "";

    /// <summary>So many fights have to be won until it opens.</summary>
    [JsonPropertyName("unlocks")] public int Unlocks { get; init; }

    [JsonPropertyName("upgradeType")] public UpgradeType Upgrades { get; init; }

    [JsonPropertyName("progression")] public IReadOnlyList<BuildingProgressionLevelConfig> Progression { get; init; } = [];

    /// <summary>The highest of both kinds of levels.</summary>
    public int MaxLevel => Progression.Count - 1;

    /// <summary>A higher level counts as the last.</summary>
    public BuildingProgressionLevelConfig this[int level] => Progression[Math.Clamp(level, 0, MaxLevel)];

    public sealed class BuildingProgressionLevelConfig(double production, double storage)
    {
        /// <summary>Seconds for one.</summary>
        [JsonPropertyName("p")] public double Production { get; } = production;

        /// <summary>How much fits in.</summary>
        [JsonPropertyName("s")] public double Storage { get; } = storage;
    }
}
