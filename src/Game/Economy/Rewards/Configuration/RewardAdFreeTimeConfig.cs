using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class RewardAdFreeTimeConfig(int amount, int weight = 0) : IWeightable
{
    /// <summary>Seconds; less than 0 is for ever.</summary>
    [JsonPropertyName("amount")] public int Amount { get; } = amount;

    [JsonPropertyName("weight")] public int Weight { get; } = weight;
}
