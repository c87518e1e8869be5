using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Long-term goals, in chains of three steps.</summary>
public sealed class AchievementsConfig
{
    [JsonPropertyName("achievements")] public IReadOnlyList<AchievementConfig> Achievements { get; init; } = [];
}

public sealed class AchievementConfig
{
    /// <summary>Id of the chain. <see cref="AchievementTracker"/> lists what counts for it, and its medal is named after it.</summary>
    [JsonPropertyName("id")] public string Id { get; init; } = "";

    /// <summary>From 0.</summary>
    [JsonPropertyName("step")] public int Step { get; init; }

    /// <summary>A localization key.</summary>
    [JsonPropertyName("name")] public string Name { get; init; } = "";

    /// <summary>A localization key with <see cref="Required"/> as {0}.</summary>
    [JsonPropertyName("description")] public string Description { get; init; } = "";

    [JsonPropertyName("required")] public int Required { get; init; }

    [JsonPropertyName("rewards")] public RewardConfig Rewards { get; init; } = new();

    /// <summary>The pass that is needed for the reward.</summary>
    [JsonPropertyName("passType")] public PassType PassType { get; init; }

    public string UniqueId => $"{Id}_{Step}";
}
