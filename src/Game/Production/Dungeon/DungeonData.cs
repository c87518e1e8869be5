using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class DungeonData
{
    [JsonPropertyName("buildings")] readonly List<BuildingData> buildings = [];

    public IReadOnlyList<BuildingData> Buildings => buildings;

    /// <summary>The rooms that this record doesn't know yet come behind the others.</summary>
    public void AddMissing(IEnumerable<BuildingConfig> configs)
    {
        foreach (var config in configs)
            if (!buildings.Exists(building => building.ConfigId == config.Id))
                buildings.Add(new() { ConfigId = config.Id });
    }
}

public sealed class BuildingData
{
    [JsonPropertyName("id")] public string Id { get; private set; } = Guid.NewGuid().ToString();

    [JsonPropertyName("configId")] public int ConfigId { get; init; }

    [JsonPropertyName("productionLevel")] public int ProductionUpgradeLevel { get; set; }

    [JsonPropertyName("storageLevel")] public int StorageUpgradeLevel { get; set; }

    /// <summary>Double precision: a store of hundreds has to notice what a sixtieth of a second adds.</summary>
    [JsonPropertyName("amount")] public double Amount { get; set; }

    /// <summary>How many won fights it has counted.</summary>
    [JsonPropertyName("unlocks")] public int Unlocks { get; set; }

    [JsonPropertyName("viewed")] public bool Viewed { get; set; }

    [JsonPropertyName("avatarsInSlots")] public List<BuildingSlotData> AvatarsInSlots { get; private set; } = [];

    [JsonPropertyName("filter")] public FilterData FilterData { get; private set; } = new(SortType.Rarity, AvatarType.All, AvatarFaction.All);
}

public sealed class BuildingSlotData
{
    /// <summary>Empty while nobody works there.</summary>
    [JsonPropertyName("avatarId")] public string AvatarId { get; set; } = "";

    /// <summary>Whether it was bought.</summary>
    [JsonPropertyName("isUnlocked")] public bool IsUnlocked { get; set; }

    [JsonPropertyName("level")] public int Level { get; set; }
}
