/*
 * Records when a guild bought an improvement level, and works out from the configured duration
 * whether it still applies.
 */
using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

public sealed class GuildImprovementPurchase(GuildImprovementId improvementId, DateTime purchasedAt, int purchaseCounter)
{
    [JsonPropertyName("improvementId")] public GuildImprovementId ImprovementId { get; } = improvementId;

    [JsonPropertyName("purchasedAt")] public DateTime PurchasedAt { get; } = purchasedAt;

    /// <summary>How many times the guild has bought this level.</summary>
    [JsonPropertyName("purchaseCounter")] public int PurchaseCounter { get; } = purchaseCounter;

    /// <summary>
    /// The caller must pass the improvement that belongs to this purchase. With 60 seconds it is
    /// valid at 59.9 and expired at exactly 60.
    /// </summary>
    public bool IsValid(GuildProgressionConfig.GuildImprovementConfig improvement, DateTime now) => improvement.ValidTimeInSeconds switch
    {
        GuildProgressionConfig.GuildImprovementConfig.ForEver => true,
        0 => false,
        var validSeconds => (now - PurchasedAt).TotalSeconds < validSeconds,
    };

    /// <summary>
    /// Doesn't override Equals, so collections and == still compare references.
    /// </summary>
    public bool Equal(GuildImprovementPurchase? other) =>
        other is not null && ImprovementId.Equal(other.ImprovementId) && PurchasedAt == other.PurchasedAt && PurchaseCounter == other.PurchaseCounter;
}
