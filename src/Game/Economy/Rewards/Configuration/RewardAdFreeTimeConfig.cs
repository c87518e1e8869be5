/*
 * Carries ad-free time from configuration to credit; RewardsData queues the entry itself, so these
 * JSON names also occur in saves.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class RewardAdFreeTimeConfig(int amount, int weight = 0) : IWeightable
{
    /// <summary>In seconds. Negative means forever.</summary>
    [JsonPropertyName("amount")] public int Amount { get; } = amount;

    [JsonPropertyName("weight")] public int Weight { get; } = weight;
}
