namespace Brindlefog;

/// <summary>What the server tells of a guild.</summary>
public sealed record GuildData(
    string Id, string Name, DateTime CreationTimestamp, PublicGuildData PublicGuildProfile, string CreatorId, long Xp, long CurrentQuestID,
    IReadOnlyList<GuildMember> Members, int DiamondBalance, IReadOnlyList<GuildImprovementPurchase> GuildImprovementPurchases, BossFight? BossFight);

/// <summary>Of the guilds of a list only ids, roles and times of joining are known.</summary>
public sealed record GuildMember(
    string UserID, PublicProfileData Profile, GuildMemberRole Role, DateTime LastLoginInTimestamp, DateTime JoinedGuildTimestamp,
    IReadOnlyList<Donation> Donations, int WonCurrentBossFights, int WonTotalBossFights)
{
    /// <summary>Nobody plays them; the server counts them from -1 downwards.</summary>
    public bool IsNeighbour => UserID.StartsWith('-');

    public int TotalDonationsInCurrentGuild =>
        (int)Math.Min(int.MaxValue, Donations.Where(donation => donation.DonatedAt >= JoinedGuildTimestamp).Sum(donation => (long)donation.Amount));
}

public enum GuildMemberRole
{
    Member = 0,
    Admin = 1,
}

/// <summary>Diamonds for the guild; the server sends sums, one for the time before the player joined and one since.</summary>
public sealed record Donation(int Amount, DateTime DonatedAt);

/// <param name="StartTime">Until then the guild waits for the boss.</param>
/// <param name="BossId">See <see cref="Guilds.BossesConfig{TAction}"/>.</param>
/// <param name="FightNr">Counts the bosses of this guild.</param>
/// <param name="WonFights">How often all members together have knocked it down.</param>
public sealed record BossFight(DateTime StartTime, int BossId, int FightNr, int WonFights);
