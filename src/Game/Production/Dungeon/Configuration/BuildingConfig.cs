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

    /// <summary>Also says what the room produces: see <see cref="Building.ProductType"/>.</summary>
    [JsonPropertyName("id")] public int Id { get; init; }

    [JsonPropertyName("costId")] public int CostId { get; init; }

    /// <summary>A localization key.</summary>
    [JsonPropertyName("name")] public string Name { get; init; } = "";

    /// <summary>A localization key.</summary>
    [JsonPropertyName("description")] public string Description { get; init; } = "";

    /// <summary>The number of fights to win until the room is unlocked.</summary>
    [JsonPropertyName("unlocks")] public int Unlocks { get; init; }

    [JsonPropertyName("upgradeType")] public UpgradeType Upgrades { get; init; }

    [JsonPropertyName("progression")] public IReadOnlyList<BuildingProgressionLevelConfig> Progression { get; init; } = [];

    /// <summary>The highest level of production and of storage.</summary>
    public int MaxLevel => Progression.Count - 1;

    /// <summary>Above the last level the last entry applies.</summary>
    public BuildingProgressionLevelConfig this[int level] => Progression[Math.Clamp(level, 0, MaxLevel)];

    public sealed class BuildingProgressionLevelConfig(double production, double storage)
    {
        /// <summary>Seconds for one load.</summary>
        [JsonPropertyName("p")] public double Production { get; } = production;

        /// <summary>The most that the room can store.</summary>
        [JsonPropertyName("s")] public double Storage { get; } = storage;
    }
}
