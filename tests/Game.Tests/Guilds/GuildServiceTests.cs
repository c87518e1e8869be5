namespace Brindlefog.Tests;

/// <summary>Games that share the real server.</summary>
public sealed class GuildServiceTests : IDisposable
{
    readonly Village village = new();

    public void Dispose() => village.Dispose();

    [Fact]
    public void Two_games_in_one_guild()
    {
        var (admin, member) = (village.Enter(), village.Enter());
        admin.Found();
        Assert.Equal((9_900, 1, true), (admin.Diamonds, admin.Guild.CurrentMemberCount, admin.Guilds.IsUserAdminOfOwnGuild));
        var listed = Assert.Single(village.Run(member.Guilds.GetGuilds(0, 60)), guild => guild.Name == "Spoons");
        member.Join(admin);
        Assert.Equal((listed.Id, 2, false), (member.Guild.Id, member.Guild.CurrentMemberCount, member.Guilds.IsUserAdminOfOwnGuild));

        Assert.Equal(GuildResult.Done, village.Run(member.Guilds.PayForDonationAsync(700)));
        Assert.Equal((9_300, 700), (member.Diamonds, member.Guild.CurrentBalance));
        Assert.Equal(700, admin.Look()!.FindMember(member.Id)!.TotalDonationsInCurrentGuild);

        Assert.Equal(GuildResult.Refused, village.Run(admin.Guilds.LeaveGuild()));
        Assert.Equal(GuildResult.Done, village.Run(admin.Guilds.AssignAdminRole(member.Id)));
        Assert.False(admin.Guilds.IsUserAdminOfOwnGuild);
        Assert.True(member.Look()!.IsAdmin(member.Id));
        Assert.Equal(GuildResult.Done, village.Run(member.Guilds.KickMember(admin.Id)));
        Assert.Null(admin.Look());
        Assert.Equal(GuildResult.Done, village.Run(member.Guilds.LeaveGuild()));
        Assert.Null(village.Run(admin.Guilds.GetGuild(listed.Id)));
    }
}
