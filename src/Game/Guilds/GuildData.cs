namespace Brindlefog;

/// <summary>A guild as the server sends it.</summary>
public sealed record GuildData(
    string Id, string Name, DateTime CreationTimestamp, PublicGuildData PublicGuildProfile, string CreatorId, long Xp, long CurrentQuestID,
    IReadOnlyList<GuildMember> Members, int DiamondBalance, IReadOnlyList<GuildImprovementPurchase> GuildImprovementPurchases, BossFight? BossFight);

/// <summary>In lists of guilds, members only have an id, a role and a time of joining.</summary>
public sealed record GuildMember(
    string UserID, PublicProfileData Profile, GuildMemberRole Role, DateTime LastLoginInTimestamp, DateTime JoinedGuildTimestamp,
    IReadOnlyList<Donation> Donations, int WonCurrentBossFights, int WonTotalBossFights)
{
    /// <summary>Whether the server plays this member. It numbers such players from -1 downwards.</summary>
    public bool IsNeighbour => UserID.StartsWith('-');

    public int TotalDonationsInCurrentGuild =>
        (int)Math.Min(int.MaxValue, Donations.Where(donation => donation.DonatedAt >= JoinedGuildTimestamp).Sum(donation => (long)donation.Amount));
}

public enum GuildMemberRole
{
    Member = 0,
    Admin = 1,
}

/// <summary>
/// Diamonds that a member gave to guilds. The server sends two sums: one for former guilds, dated before the member joined this one, and
/// one for this guild.
/// </summary>
public sealed record Donation(int Amount, DateTime DonatedAt);

/// <param name="StartTime">When the boss arrives.</param>
/// <param name="BossId">An id in <see cref="Guilds.BossesConfig{TAction}"/>.</param>
/// <param name="FightNr">Number of this boss in the guild, counting up.</param>
/// <param name="WonFights">How often all members together have beaten it.</param>
public sealed record BossFight(DateTime StartTime, int BossId, int FightNr, int WonFights);
