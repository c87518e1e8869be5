using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The progress in all raids, and the dates of the running event in UTC.</summary>
public sealed class RaidsData
{
    /// <summary>The main raid and at most one event raid.</summary>
    [JsonPropertyName("raids")] public List<RaidData> Raids { get; private set; } = [];

    [JsonPropertyName("activeEventStart")] public DateTime ActiveEventStart { get; set; }

    /// <summary>When the event raid next restarts from its first stage.</summary>
    [JsonPropertyName("activeEventReset")] public DateTime ActiveEventReset { get; set; }

    [JsonPropertyName("activeEventEnd")] public DateTime ActiveEventEnd { get; set; }
}

public sealed class RaidData(int configId, int seed, int stage, int maxStage)
{
    /// <summary>Unique for each run of a raid.</summary>
    [JsonPropertyName("id")] public string Id { get; private set; } = Guid.NewGuid().ToString();

    [JsonPropertyName("cId")] public int ConfigId { get; } = configId;

    /// <summary>The next stage to fight, from 0; equal to the number of stages once all are won.</summary>
    [JsonPropertyName("stg")] public int Stage { get; set; } = stage;

    /// <summary>The furthest stage ever reached.</summary>
    [JsonPropertyName("mSt")] public int MaxStage { get; set; } = maxStage;

    /// <summary>Determines the enemies.</summary>
    [JsonPropertyName("seed")] public int Seed { get; set; } = seed;

    /// <summary>Not used, but part of saved games, like <see cref="OverTime"/>.</summary>
    [JsonPropertyName("rTm")] public DateTime ResetTime { get; set; }

    [JsonPropertyName("oTm")] public DateTime OverTime { get; set; }
}
