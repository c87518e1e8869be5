/*
 * Holds the promo codes that PromoCodes can redeem, as read from JSON, with the expiry kept as
 * text and parsed whenever ExpirationDate is read.
 */
using System.Globalization;
using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class PromoCodesConfig
{
    /// <summary>
    /// The order matters if two codes differ only in case: PromoCodes compares them in lower case
    /// and takes the first match.
    /// </summary>
    [JsonPropertyName("promoCodes")] public IReadOnlyList<PromoCodeConfig> PromoCodes { get; init; } = [];
}

public sealed class PromoCodeConfig
{
    [JsonPropertyName("code")] public string Code { get; init; } = "";

    /// <summary>When it expires, for example "2030-12-31T23:59:59Z".</summary>
    [JsonPropertyName("expirationDate")] public string ExpirationText { get; init; } = "";

    [JsonPropertyName("reward")] public RewardConfig Reward { get; init; } = new();

    /// <summary>In UTC. An unreadable date counts as expired.</summary>
    public DateTime ExpirationDate =>
        DateTime.TryParse(ExpirationText, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date)
            ? date
            : DateTime.MinValue;
}
