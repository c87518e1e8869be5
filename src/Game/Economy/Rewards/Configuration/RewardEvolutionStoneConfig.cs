using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class RewardEvolutionStoneConfig(EvolutionStoneType type, int amount, int weight = 0) : IWeightable
{
    /// <summary>Ignored: the colour is drawn from all three.</summary>
    [JsonPropertyName("type")] public EvolutionStoneType Type { get; } = type;

    /// <summary>
    /// The colour is drawn once for the whole amount, so 5 gives five stones of the same colour,
    /// never a mix.
    /// </summary>
    [JsonPropertyName("amount")] public int Amount { get; } = amount;

    [JsonPropertyName("weight")] public int Weight { get; } = weight;
}
