using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>How far the player has come, and when the running event raid changes.</summary>
public sealed class RaidsData
{
    /// <summary>The main raid's record, and at most one of an event raid.</summary>
    [JsonPropertyName("raids")] public List<RaidData> Raids { get; private set; } = [];

    [JsonPropertyName("activeEventStart")] public DateTime ActiveEventStart { get; set; }

    [JsonPropertyName("activeEventReset")] public DateTime ActiveEventReset { get; set; }

    [JsonPropertyName("activeEventEnd")] public DateTime ActiveEventEnd { get; set; }
}

/// <summary>The progress in one raid.</summary>
public sealed class RaidData(int configId, int seed, int stage, int maxStage)
{
    /// <summary>Different for each run of a raid.</summary>
    [JsonPropertyName("id")] public string Id { get; private set; } = Guid.NewGuid().ToString();

    [JsonPropertyName("cId")] public int ConfigId { get; } = configId;

    /// <summary>The stage to fight next, from 0; the number of stages once the last one is won.</summary>
    [JsonPropertyName("stg")] public int Stage { get; set; } = stage;

    /// <summary>The furthest stage ever reached.</summary>
    [JsonPropertyName("mSt")] public int MaxStage { get; set; } = maxStage;

    /// <summary>Decides who the enemies are.</summary>
    [JsonPropertyName("seed")] public int Seed { get; set; } = seed;

    [JsonPropertyName("rTm")] public DateTime ResetTime { get; set; }

    [JsonPropertyName("oTm")] public DateTime OverTime { get; set; }
}
