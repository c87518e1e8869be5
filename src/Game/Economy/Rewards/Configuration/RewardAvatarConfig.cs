/*
 * Describes shards to be won; when queued, the entry becomes generation data, which yields the
 * actual shard when it is shown or credited.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Shards of one minion, or of a random one that matches rarity, faction and type.</summary>
public sealed class RewardAvatarConfig(
    Rarity rarity, AvatarFaction faction, AvatarType type, int amount, int shardId = ShardData.AnyMinion, int weight = 0)
    : IWeightable
{
    [JsonPropertyName("rarity")] public Rarity Rarity { get; } = rarity;

    [JsonPropertyName("faction")] public AvatarFaction Faction { get; } = faction;

    [JsonPropertyName("type")] public AvatarType Type { get; } = type;

    [JsonPropertyName("amount")] public int Amount { get; } = amount;

    [JsonPropertyName("shardId")] public int ShardId { get; } = shardId;

    [JsonPropertyName("weight")] public int Weight { get; } = weight;

    /// <summary>
    /// Zero counts as a minion's ID; only a negative one leaves the choice to rarity, faction and
    /// type.
    /// </summary>
    public bool NamesOneMinion => ShardId >= 0;
}
