using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The families of the archive and their rewards.</summary>
public sealed class ArchiveConfig
{
    [JsonPropertyName("collections")] public IReadOnlyList<ArchiveCollectionConfig> Collections { get; init; } = [];
}

public sealed class ArchiveCollectionConfig
{
    /// <summary>Saves refer to it.</summary>
    [JsonPropertyName("id")] public int ID { get; init; }

    /// <summary>Localization key.</summary>
    [JsonPropertyName("name")] public string Name { get; init; } = "";

    /// <summary>Paid once, for the complete family.</summary>
    [JsonPropertyName("reward")] public RewardCurrencyConfig Reward { get; init; } = new(Currency.Gold, 0);

    /// <summary>The members, by <see cref="AvatarConfig.ID"/>: a minion has one for each evolution level.</summary>
    [JsonPropertyName("ids")] public IReadOnlyList<int> Ids { get; init; } = [];
}
