/*
 * Holds the nested pieces of a guild response: members, donations, purchases and the boss fight.
 * Most have a convert method that builds the matching game object, and the guild response calls
 * these while it converts itself. Members come in two shapes, and both end up as a GuildMember.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class DetailedGuildMemberResponseData
{
    [JsonPropertyName("lastLoginAt")] public DateTime LastLoginAt { get; private set; }

    [JsonPropertyName("user")] public UserResponseData User { get; private set; } = new();

    [JsonPropertyName("userGuildData")] public GuildMemberResponseData UserGuildData { get; private set; } = new();

    [JsonPropertyName("diamondDonations")] public List<DonationResponseData> DiamondDonations { get; private set; } = [];

    [JsonPropertyName("wonCurrentBossFights")] public int WonCurrentBossFights { get; private set; }

    [JsonPropertyName("wonTotalBossFights")] public int WonTotalBossFights { get; private set; }

    /// <summary>
    /// Joins two nested objects: id and profile come from User, role and join time from
    /// UserGuildData. The id inside UserGuildData isn't consulted.
    /// </summary>
    public GuildMember ConvertToGuildMemberObject() => new(
        User.ID, User.PublicProfile, UserGuildData.Role, LastLoginAt, UserGuildData.JoinedGuildTimestamp,
        [.. DiamondDonations.Select(donation => new Donation(donation.Amount, donation.DonatedAt))], WonCurrentBossFights, WonTotalBossFights);
}

public sealed class UserResponseData
{
    [JsonPropertyName("userID")] public string ID { get; private set; } = "";

    [JsonPropertyName("publicProfile")] public PublicProfileData PublicProfile { get; private set; } = new();
}

public sealed class GuildMemberResponseData
{
    [JsonPropertyName("userID")] public string ID { get; private set; } = "";

    [JsonPropertyName("role")] public GuildMemberRole Role { get; private set; }

    [JsonPropertyName("joinedAt")] public DateTime JoinedGuildTimestamp { get; private set; }

    /// <summary>
    /// This shape knows only id, role and join time. The rest is filled with an empty profile, the
    /// earliest possible login time, no donations and zero wins, so those values say nothing about
    /// the actual player.
    /// </summary>
    public GuildMember ConvertToGuildMemberObject() => new(
        ID, Profile: new(), Role, LastLoginInTimestamp: DateTime.MinValue, JoinedGuildTimestamp, Donations: [], WonCurrentBossFights: 0, WonTotalBossFights: 0);
}

/// <summary>
/// Has no convert method of its own; the detailed member builds each Donation from these two
/// values.
/// </summary>
public sealed class DonationResponseData
{
    [JsonPropertyName("amount")] public int Amount { get; private set; }

    [JsonPropertyName("donatedAt")] public DateTime DonatedAt { get; private set; }
}

public sealed class DiamondFeaturePurchaseResponseData
{
    [JsonPropertyName("featureId")] public string FeatureId { get; private set; } = "";

    [JsonPropertyName("purchasedAt")] public DateTime PurchasedAt { get; private set; }

    [JsonPropertyName("purchaseCounter")] public int PurchaseCounter { get; private set; }

    /// <summary>
    /// The text id is translated by GuildImprovementId.FromFeatureId, while time and counter pass
    /// through unchanged.
    /// </summary>
    public GuildImprovementPurchase ConvertToFeaturePurchase() => new(GuildImprovementId.FromFeatureId(FeatureId), PurchasedAt, PurchaseCounter);
}

public sealed class BossFightResponseData
{
    [JsonPropertyName("startTime")] public DateTime StartTime { get; private set; }

    [JsonPropertyName("bossId")] public int BossId { get; private set; }

    [JsonPropertyName("fightCount")] public int FightCount { get; private set; }

    [JsonPropertyName("wonFights")] public int WonFights { get; private set; }

    /// <summary>
    /// Passes the four values by position. Three of them are neighbouring ints, so a swapped order
    /// would still compile.
    /// </summary>
    public BossFight ConvertToBossFight() => new(StartTime, BossId, FightCount, WonFights);
}
