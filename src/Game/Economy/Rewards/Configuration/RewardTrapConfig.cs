using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class RewardTrapConfig(int id, int amount, int weight = 0) : IWeightable
{
    [JsonPropertyName("id")] public int ID { get; } = id;

    [JsonPropertyName("amount")] public int Amount { get; } = amount;

    [JsonPropertyName("weight")] public int Weight { get; } = weight;
}
