/*
 * Carries the server's values to TolvanConfigManager, which passes them to features and builds
 * request addresses from them.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Settings of external services, sent by the game server. They are never stored.</summary>
public sealed class RemoteTolvanConfig
{
    /// <summary>
    /// Also hashed into stored documents, so after a change of key they no longer match and are
    /// downloaded again.
    /// </summary>
    [JsonPropertyName("apiKey")]
    public string APIKey { get; private set; } = "";

    /// <summary>
    /// TolvanConfigManager accepts digits only: "12" gives 12, but "" or "-1" gives 0.
    /// </summary>
    [JsonPropertyName("gameId")]
    public string GameId { get; private set; } = "";

    [JsonPropertyName("serverId")]
    public int ServerId { get; private set; }

    [JsonPropertyName("couponSalt")]
    public string CouponSalt { get; private set; } = "";

    [JsonPropertyName("admob")]
    public AdvertisementSettings? Advertisements { get; private set; }

    /// <summary>
    /// If null, TolvanConfigManager returns a null token and an empty secret.
    /// </summary>
    [JsonPropertyName("adjust")]
    public AttributionSettings? Attribution { get; private set; }
}

/// <summary>
/// TolvanConfigManager takes its identifiers from the Android part, on desktops too.
/// </summary>
public sealed record AdvertisementSettings(
    [property: JsonPropertyName("android")] AdvertisementIds? Android,
    [property: JsonPropertyName("ios")] AdvertisementIds? Ios);

public sealed record AdvertisementIds(
    [property: JsonPropertyName("id")] string? Id,
    [property: JsonPropertyName("rewardId")] string? RewardId,
    [property: JsonPropertyName("rewardTestId")] string? RewardTestId);

public sealed record AttributionSettings(
    [property: JsonPropertyName("token")] string? Token,
    [property: JsonPropertyName("secret")] IReadOnlyList<long> Secret);
