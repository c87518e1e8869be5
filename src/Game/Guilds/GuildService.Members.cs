namespace Brindlefog;

/// <summary>Founding, joining, leaving and leading a guild.</summary>
public sealed partial class GuildService
{
    public static bool IsValidGuildName(string name) => GuildName.IsValid(name);

    /// <summary>Whether the player may be in a guild at all. A banned player is told so.</summary>
    public bool CheckNotBanned() => !notifyIfBanned();

    public async Task<GuildResult> CreateGuild(string name, PublicGuildData profile)
    {
        if (!CheckNotBanned())
            return GuildResult.Banned;
        if (IsUserInAGuild || !IsValidGuildName(name))
            return GuildResult.Refused;
        return await PayFor(PalomirBackend.CreateGuild(name, profile, CreationCost));
    }

    public async Task<GuildResult> JoinGuild(string guildId) =>
        !CheckNotBanned() ? GuildResult.Banned : IsUserInAGuild ? GuildResult.Refused : await Apply(backend.JoinGuild(guildId));

    public async Task<GuildResult> LeaveGuild() =>
        MyGuild is { } guild && guild.CanUserLeaveGuild(UserId) ? await Apply(backend.LeaveGuild(guild.Id)) : GuildResult.Refused;

    public async Task<GuildResult> KickMember(string userId) =>
        IsUserAdminOfOwnGuild && userId != UserId ? await Apply(backend.KickGuildMember(userId, MyGuild!.Id)) : GuildResult.Refused;

    /// <summary>Allowed for the admin, and for every member if there is no admin or only one who has been away for too long.</summary>
    public async Task<GuildResult> AssignAdminRole(string userId) =>
        MyGuild is { } guild && (IsUserAdminOfOwnGuild || !guild.HasValidAdmin) && !guild.IsAdmin(userId)
            ? await Apply(backend.AssignNewGuildLeader(userId, guild.Id))
            : GuildResult.Refused;

    /// <summary>A new motto is free, a new emblem costs <see cref="EditCost"/>.</summary>
    public async Task<GuildResult> ChangeGuildProfile(PublicGuildData profile)
    {
        if (!IsUserAdminOfOwnGuild || MyGuild is not { } guild || !guild.PublicGuildProfile.CanBeChangedTo(profile))
            return GuildResult.Refused;
        var price = guild.PublicGuildProfile.CanBeChangedForFreeTo(profile) ? null : EditCost;
        var request = PalomirBackend.UpdateGuildProfile(guild.Id, guild.Name, profile, price);
        return await (price is null ? Apply(backend.Send<DetailedGuildResponse>(request)) : PayFor(request));
    }
}
