using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The families of the archive and what each is worth.</summary>
public sealed class ArchiveConfig
{
    [JsonPropertyName("collections")] public IReadOnlyList<ArchiveCollectionConfig> Collections { get; init; } = [];
}

public sealed class ArchiveCollectionConfig
{
    /// <summary>The save refers to it.</summary>
    [JsonPropertyName("id")] public int ID { get; init; }

    /// <summary>The key of its name.</summary>
    [JsonPropertyName("name")] public string Name { get; init; } = "";

    /// <summary>Paid once, for the whole family.</summary>
    [JsonPropertyName("reward")] public RewardCurrencyConfig Reward { get; init; } = new(Currency.Gold, 0);

    /// <summary>The minions at their steps, by <see cref="AvatarConfig.ID"/>.</summary>
    [JsonPropertyName("ids")] public IReadOnlyList<int> Ids { get; init; } = [];
}
