using System.Text.Json.Serialization;

namespace Brindlefog.Framework;

/// <summary>Shards from a raid stage, for one minion that matches all three filters.</summary>
public sealed class ShardPackConfig(Rarity rarity, AvatarFaction faction, AvatarType type, int amount)
{
    [JsonPropertyName("rarity")] public Rarity Rarity { get; } = rarity;

    [JsonPropertyName("faction")] public AvatarFaction Faction { get; } = faction;

    [JsonPropertyName("type")] public AvatarType Type { get; } = type;

    [JsonPropertyName("amount")] public int Amount { get; } = rarity == 0 || faction == 0 || type == 0 ? 0 : amount;

    // Reading JSON sets even get-only properties after the constructor has run, so there can be an amount although a filter is missing.
    public bool IsEmpty => Amount == 0 || Rarity == 0 || Faction == 0 || Type == 0;
}
