using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class DungeonData
{
    [JsonPropertyName("buildings")] readonly List<BuildingData> buildings = [];

    public IReadOnlyList<BuildingData> Buildings => buildings;

    /// <summary>Appends the rooms that the save doesn't contain yet.</summary>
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

    /// <summary>The id of the room in the configuration.</summary>
    [JsonPropertyName("configId")] public int ConfigId { get; init; }

    [JsonPropertyName("productionLevel")] public int ProductionUpgradeLevel { get; set; }

    [JsonPropertyName("storageLevel")] public int StorageUpgradeLevel { get; set; }

    /// <summary>A double, because a float would lose what one frame adds to a storage of hundreds.</summary>
    [JsonPropertyName("amount")] public double Amount { get; set; }

    /// <summary>The won fights that count towards unlocking the room.</summary>
    [JsonPropertyName("unlocks")] public int Unlocks { get; set; }

    [JsonPropertyName("viewed")] public bool Viewed { get; set; }

    [JsonPropertyName("avatarsInSlots")] public List<BuildingSlotData> AvatarsInSlots { get; private set; } = [];

    [JsonPropertyName("filter")] public FilterData FilterData { get; private set; } = new(SortType.Rarity, AvatarType.All, AvatarFaction.All);
}

public sealed class BuildingSlotData
{
    /// <summary>Empty while the slot is free.</summary>
    [JsonPropertyName("avatarId")] public string AvatarId { get; set; } = "";

    /// <summary>Whether it was bought.</summary>
    [JsonPropertyName("isUnlocked")] public bool IsUnlocked { get; set; }

    [JsonPropertyName("level")] public int Level { get; set; }
}
