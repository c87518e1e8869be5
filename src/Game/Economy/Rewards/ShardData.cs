using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A number of shards of one minion, or of any that matches rarity, faction and type.</summary>
public sealed class ShardData(AvatarFaction faction, Rarity rarity, AvatarType type, int shardId, int amount)
{
    /// <summary>In place of a shard id: any minion that matches.</summary>
    public const int AnyMinion = -1;

    /// <summary>With this many shards a player owns a minion. The check of the configuration requires the same number.</summary>
    public const int ShardsToRecruit = 5;

    [JsonPropertyName("faction")] public AvatarFaction Faction { get; set; } = faction;

    [JsonPropertyName("rarity")] public Rarity Rarity { get; set; } = rarity;

    [JsonPropertyName("type")] public AvatarType Type { get; set; } = type;

    [JsonPropertyName("shardId")] public int ShardId { get; set; } = shardId;

    [JsonPropertyName("amount")] public int Amount { get; set; } = amount;

    public override string ToString() => $"{Rarity} {Faction} {Type} ID {ShardId} x{Amount}";
}
