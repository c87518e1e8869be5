using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class RewardArtefactConfig(Rarity rarity, int amount, int weight = 0) : IWeightable
{
    [JsonPropertyName("rarity")] public Rarity Rarity { get; } = rarity;

    /// <summary>
    /// A shop reward queues this many separate artefacts, so 3 gives three and 0 none; a quest
    /// reward queues one regardless.
    /// </summary>
    [JsonPropertyName("amount")] public int Amount { get; } = amount;

    [JsonPropertyName("weight")] public int Weight { get; } = weight;
}
