using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A skill as configured, without the effects of levels and artefacts.</summary>
public sealed class ActionConfig : IAction
{
    [JsonPropertyName("effect")] public ActionType EffectType { get; init; }

    [JsonPropertyName("value")] public float Value { get; init; }

    [JsonPropertyName("range")] public float Range { get; init; }

    [JsonPropertyName("interval")] public float Cooldown { get; init; }

    [JsonPropertyName("duration")] public float Duration { get; init; }

    [JsonPropertyName("targets")] public int Targets { get; init; }

    [JsonPropertyName("area")] public float Area { get; init; }

    /// <summary>-1 for none. 0 is the id of a minion.</summary>
    [JsonPropertyName("summonId")] public int SummonId { get; init; }

    [JsonPropertyName("summonEvo")] public int SummonEvo { get; init; }

    [JsonPropertyName("delay")] public float Delay { get; init; }
}
