using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>What the archive has recorded. Minions stay in it when the player loses them.</summary>
public sealed class ArchiveData
{
    /// <summary>Every minion of which the player has ever had a shard, by <see cref="AvatarConfig.ID"/>, in the order in which they came.</summary>
    [JsonPropertyName("owned")] public List<int> Owned { get; private set; } = [];

    /// <summary>Includes families that are no longer configured.</summary>
    [JsonPropertyName("collections")] public List<ArchiveCollectionData> Collections { get; private set; } = [];

    [JsonPropertyName("filter")] public FilterData FilterData { get; private set; } = new(SortType.Index, AvatarType.All, AvatarFaction.All);

    /// <summary>Adds the IDs that aren't recorded yet.</summary>
    public void TryUpdateIDs(IEnumerable<int> ids)
    {
        Owned.AddRange([.. ids.Except(Owned)]);
    }

    public ArchiveCollectionData GetOrCreateArchiveCollectionData(ArchiveCollectionConfig config)
    {
        if (Collections.Find(record => record.ConfigId == config.ID) is { } existing)
            return existing;
        var created = new ArchiveCollectionData { ConfigId = config.ID };
        Collections.Add(created);
        return created;
    }
}

public sealed class ArchiveCollectionData
{
    /// <summary>Random. Nothing reads it.</summary>
    [JsonPropertyName("id")] public string ID { get; init; } = $"{Guid.NewGuid()}";

    [JsonPropertyName("configId")] public int ConfigId { get; init; }

    [JsonPropertyName("claimed")] public bool Claimed { get; set; }
}
