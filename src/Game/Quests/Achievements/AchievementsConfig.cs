using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Long goals in chains of three steps each.</summary>
public sealed class AchievementsConfig
{
    [JsonPropertyName("achievements")] public IReadOnlyList<AchievementConfig> Achievements { get; init; } = [];
}

/// <summary>One step of a chain.</summary>
public sealed class AchievementConfig
{
    /// <summary>Of the chain. What is counted for it stands in <see cref="AchievementTracker"/>, and its medal is named after it.</summary>
    [JsonPropertyName("id")] public string Id { get; init; } = "";

    [JsonPropertyName("step")] public int Step { get; init; }

    /// <summary>A key of the texts.</summary>
    [JsonPropertyName("name")] public string Name { get; init; } = "";

    /// <summary>A key of the texts; {0} is what is required.</summary>
    [JsonPropertyName("description")] public string Description { get; init; } = "";

    [JsonPropertyName("required")] public int Required { get; init; }

    [JsonPropertyName("rewards")] public RewardConfig Rewards { get; init; } = new();

    /// <summary>Whoever lacks it gets no reward.</summary>
    [JsonPropertyName("passType")] public PassType PassType { get; init; }

    public string UniqueId => $"{Id}_{Step}";
}
