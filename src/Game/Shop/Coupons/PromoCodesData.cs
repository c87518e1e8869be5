/*
 * Remembers the redeemed codes, which PromoCodes checks before it searches the configuration.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class PromoCodesData
{
    /// <summary>In lower case.</summary>
    [JsonPropertyName("redeemedCodes")] public List<string> RedeemedCodes { get; init; } = [];
}
