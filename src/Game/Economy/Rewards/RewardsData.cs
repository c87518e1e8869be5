/*
 * Holds what was won but not yet credited. Rewards appends to these lists, offers the first entry
 * of one and removes it when it is credited.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Rewards that the player hasn't taken yet, with a queue for each kind.</summary>
public sealed class RewardsData
{
    /// <summary>
    /// Offered before all other kinds, which wait until this queue is empty.
    /// </summary>
    [JsonPropertyName("currencyRewards")] public List<CurrencyData> CurrencyRewards { get; init; } = [];

    /// <summary>
    /// Entries hold what is needed to generate the shard, not the result, so a changed
    /// configuration can invalidate them.
    /// </summary>
    [JsonPropertyName("shardRewards")] public List<ShardRewardGenerationData> ShardRewards { get; init; } = [];

    [JsonPropertyName("adFreeRewards")] public List<RewardAdFreeTimeConfig> AdFreeRewards { get; init; } = [];

    [JsonPropertyName("artefactRewards")] public List<ArtefactRewardGenerationData> ArtefactRewards { get; init; } = [];

    [JsonPropertyName("trapRewards")] public List<RewardTrapConfig> TrapRewards { get; init; } = [];

    [JsonPropertyName("profileRewards")] public List<RewardProfileConfig> ProfileRewards { get; init; } = [];

    /// <summary>
    /// Offered last, once every other queue is empty.
    /// </summary>
    [JsonPropertyName("passRewards")] public List<RewardPassConfig> PassRewards { get; init; } = [];

    /// <summary>
    /// Credited as currency, but kept apart from it so that the colour can be rerolled first.
    /// </summary>
    [JsonPropertyName("evolutionStoneRewards")]
    public List<EvolutionStoneRewardGenerationData> EvolutionStoneRewards { get; init; } = [];
}
