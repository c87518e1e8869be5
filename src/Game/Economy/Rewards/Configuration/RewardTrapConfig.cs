using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class RewardTrapConfig(int id, int amount, int weight = 0) : IWeightable
{
    [JsonPropertyName("id")] public int ID { get; } = id;

    [JsonPropertyName("amount")] public int Amount { get; } = amount;

    /// <summary>Ignored: traps in a reward are never drawn, always given.</summary>
    [JsonPropertyName("weight")] public int Weight { get; } = weight;
}
