using Brindlefog.Guilds;

namespace Brindlefog.Tests;

/// <summary>The connection to the server breaks at the worst moment.</summary>
public sealed class GuildConnectionLossTests : IDisposable
{
    readonly GuildTestSession village = new();
    readonly GuildTestPlayer admin;
    readonly GuildTestPlayer member;

    public GuildConnectionLossTests()
    {
        (admin, member) = (village.Enter(), village.Enter());
        admin.Found();
        member.Join(admin);
        village.Until(() => member.Quests.CurrentGuildQuest is not null);
    }

    public void Dispose() => village.Dispose();

    /// <summary>The server has handled the request or never received it, and the program goes on or is restarted.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    [InlineData(false, true)]
    public void What_got_no_answer_counts_once(bool isCarriedOut, bool isStartedAgain)
    {
        village.Run(admin.Guilds.PayForDonationAsync(700));
        village.Run(admin.Guilds.BuyImprovementLevelAsync(
            admin.Guild.GetCurrentAvailableImprovementLevels().Find(level => level.ID.Value == GuildImprovements.BossFights)!));
        village.Run(admin.Guilds.SkipWaitingForBoss());
        var (fight, task) = (member.Look()!.BossFight!.FightNr, member.Quests.CurrentGuildQuest!.Tasks[0]);

        Break(isCarriedOut);
        member.Do(task.TrackedStatistic, 3);
        village.Clock.Pass(TimeSpan.FromSeconds(1));
        Assert.Equal(GuildResult.Unanswered, village.Run(member.Guilds.PayForDonationAsync(50)));
        Assert.Equal(GuildResult.Unanswered, village.Run(member.Guilds.SendBossKillResult(7, fight)));
        Assert.Equal((9_950, 3, true), (member.Diamonds, member.Features.Save.Guild.Requests.Count, member.Guilds.IsUserInAGuild));

        Mend();
        if (isStartedAgain)
            member.Restart();
        else
            member.Features.Update(20);
        village.Until(() => member.Features.Save.Guild.Requests.Count == 0);
        member.Look();
        Assert.Equal(9_950, member.Diamonds);
        var work = admin.Look()!.FindMember(member.Id)!;
        Assert.Equal((50, 7), (work.TotalDonationsInCurrentGuild, work.WonTotalBossFights));
        village.Until(() => admin.Quests.CurrentGuildQuest!.Tasks[0].CurrentScore == 3);
    }

    [Fact]
    public void What_the_server_refuses_in_the_end_is_paid_back()
    {
        Break(isCarriedOut: false);
        Assert.Equal(GuildResult.Unanswered, village.Run(member.Guilds.PayForDonationAsync(50)));
        village.Run(admin.Guilds.KickMember(member.Id));
        Mend();
        village.Run(Task.WhenAll(member.Guilds.Sync(), member.Guilds.Sync()));
        Assert.Equal((10_000, false, 0), (member.Diamonds, member.Guilds.IsUserInAGuild, admin.Look()!.CurrentBalance));
    }

    [Fact]
    public void What_counted_in_a_guild_that_is_gone_by_now_is_not_paid_back()
    {
        Break(isCarriedOut: true);
        Assert.Equal(GuildResult.Unanswered, village.Run(member.Guilds.PayForDonationAsync(50)));
        village.Run(admin.Guilds.KickMember(member.Id));
        village.Run(admin.Guilds.LeaveGuild());
        Mend();
        Assert.Null(member.Look());
        Assert.Equal((9_950, 0), (member.Diamonds, member.Features.Save.Guild.Requests.Count));
    }

    [Fact]
    public void Work_of_the_last_second_counts_and_nothing_of_the_ended_game_lives_on()
    {
        var (ended, task) = (member.Guilds, member.Quests.CurrentGuildQuest!.Tasks[0]);
        village.Until(() => ended.ChatService.IsConnected);
        member.Do(task.TrackedStatistic, 3);
        ended.Sync().Forget();
        member.Restart();
        village.Until(() => member.Guilds.IsSynced && member.Chat.IsConnected);
        village.Clock.Pass(TimeSpan.FromSeconds(1));
        village.Until(() => member.Features.Save.Guild is { Work.Count: 0, Requests.Count: 0 });
        admin.Look();
        Assert.Equal(3, admin.Quests.CurrentGuildQuest!.Tasks[0].CurrentScore);

        village.Run(admin.Chat.SendChatMessage("one"));
        village.Until(() => member.Chat.Messages.Count == 1);
        Assert.Empty(ended.ChatService.Messages);
    }

    [Fact]
    public void Who_left_and_came_back_on_another_computer_hears_the_guild_here_too()
    {
        village.Until(() => admin.Chat.IsConnected && member.Chat.IsConnected);
        member.LeaveAndComeBackElsewhere();
        village.Run(admin.Chat.SendChatMessage("Back so soon?"));
        village.Until(() => member.Chat.Messages.Count == 1);
    }

    [Fact]
    public void A_guild_whose_founder_got_no_answer_is_there_afterwards()
    {
        village.Run(member.Guilds.LeaveGuild());
        Break(isCarriedOut: true);
        Assert.Equal(GuildResult.Unanswered, village.Run(member.Guilds.CreateGuild("Forks", new(null, new(0, 0, 0, 0, 0, 0)))));
        Mend();
        Assert.Equal(("Forks", 9_900), (member.Look()!.Name, member.Diamonds));
    }

    /// <summary>A silent connection isn't closed. Only a timeout or an unanswered message reveals it.</summary>
    [Theory]
    [InlineData("cut")]
    [InlineData("silent for a while")]
    [InlineData("silent when somebody speaks")]
    public void The_chat_comes_back_into_the_room_of_that_time(string line)
    {
        village.Until(() => admin.Chat.IsConnected && member.Chat.IsConnected);
        village.Run(admin.Chat.SendChatMessage("one"));
        village.Until(() => member.Chat.Messages.Count == 1);

        member.Wire.BlocksEverything = line != "cut";
        if (line == "cut")
            Break(isCarriedOut: false);
        else if (line == "silent for a while")
            member.Features.Update(31);
        else
            Assert.Equal(GuildChatService.SendMessageResult.Failed_NotConnected, village.Run(member.Chat.SendChatMessage("Hello?")));
        village.Until(() => !member.Chat.IsConnected);
        Assert.Equal(GuildChatService.SendMessageResult.Failed_NotConnected, village.Run(member.Chat.SendChatMessage("Hello?")));
        village.Run(admin.Chat.SendChatMessage("two"));

        Mend();
        member.Features.Update(3);
        village.Until(() => member.Chat.IsConnected && member.Chat.Messages.Count == 2);
        village.Run(admin.Chat.SendChatMessage("three"));
        village.Until(() => member.Chat.Messages.Count == 3);
        Assert.Equal(["one", "two", "three"], member.Chat.Messages.Select(message => message.Message));

        village.Run(member.Guilds.LeaveGuild());
        member.Found("Forks");
        village.Until(() => member.Chat.IsConnected);
        Assert.Equal(GuildChatService.SendMessageResult.Success, village.Run(member.Chat.SendChatMessage("Alone.")));
        village.Until(() => member.Chat.Messages.Count == 1);
        Assert.Equal(3, admin.Chat.Messages.Count);
    }

    void Break(bool isCarriedOut)
    {
        (member.Wire.LosesAnswers, member.Wire.RefusesConnections) = (isCarriedOut, !isCarriedOut);
        member.Wire.Cut();
    }

    void Mend()
    {
        (member.Wire.LosesAnswers, member.Wire.RefusesConnections, member.Wire.BlocksEverything) = (false, false, false);
        member.Wire.Cut();
    }
}
