using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A skill as configured, without the effects of levels and artefacts. Times are in seconds, distances in metres.</summary>
public sealed class ActionConfig : IAction
{
    [JsonPropertyName("effect")] public ActionType EffectType { get; init; }

    [JsonPropertyName("value")] public float Value { get; init; }

    [JsonPropertyName("range")] public float Range { get; init; }

    [JsonPropertyName("interval")] public float Cooldown { get; init; }

    [JsonPropertyName("duration")] public float Duration { get; init; }

    [JsonPropertyName("targets")] public int Targets { get; init; }

    [JsonPropertyName("area")] public float Area { get; init; }

    /// <summary>Shard id of the minion that is summoned; -1 for none. 0 is a valid id.</summary>
    [JsonPropertyName("summonId")] public int SummonId { get; init; }

    [JsonPropertyName("summonEvo")] public int SummonEvo { get; init; }

    /// <summary>From the start of the skill until it takes effect.</summary>
    [JsonPropertyName("delay")] public float Delay { get; init; }
}
