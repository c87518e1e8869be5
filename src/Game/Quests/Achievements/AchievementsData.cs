using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class AchievementsData : IPassUnlocks
{
    /// <summary>Contains steps that are no longer configured, too.</summary>
    [JsonPropertyName("achievements")] public List<AchievementData> Achievements { get; private set; } = [];

    [JsonPropertyName("achievementPasses")] public List<PassType> OwnedPasses { get; private set; } = [];

    public void UnlockPass(PassType pass)
    {
        if (!IsPassUnlocked(pass))
            OwnedPasses.Add(pass);
    }

    /// <summary>True for <see cref="PassType.NONE"/>.</summary>
    public bool IsPassUnlocked(PassType pass) => pass == PassType.NONE || OwnedPasses.Contains(pass);
}

/// <summary>Progress of one step of a chain.</summary>
public sealed class AchievementData
{
    [JsonPropertyName("id")] public string Id { get; init; } = "";

    [JsonPropertyName("step")] public int Step { get; init; }

    /// <summary>Not more than is required.</summary>
    [JsonPropertyName("value")] public int Value { get; set; }

    [JsonPropertyName("isClaimed")] public bool IsClaimed { get; set; }

    /// <summary>Whether the player knows that the reward can be claimed.</summary>
    [JsonPropertyName("isSeen")] public bool IsSeen { get; set; }

    [JsonIgnore] public string UniqueId => $"{Id}_{Step}";
}
