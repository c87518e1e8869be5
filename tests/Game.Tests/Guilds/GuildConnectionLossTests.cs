/*
 * Breaks one member's connection at chosen moments and checks that donations, boss results, quest
 * progress, new guilds and chat end up on the server exactly once. The constructor puts an admin
 * and a member into one guild. A test then breaks the member's proxy, lets the member act,
 * restores the proxy and compares the member's own state with what the admin sees. Unanswered
 * requests wait in the member's save until the server has settled them.
 */
using Brindlefog.Guilds;

namespace Brindlefog.Tests;

/// <summary>The connection to the server breaks at the worst moment.</summary>
public sealed class GuildConnectionLossTests : IDisposable
{
    readonly GuildTestSession session = new();
    readonly GuildTestPlayer admin;
    /// <summary>
    /// The proxy of this player is the one that gets broken. The admin stays connected and can show
    /// what the server has stored.
    /// </summary>
    readonly GuildTestPlayer member;

    /// <summary>
    /// xUnit creates a new instance for each test case, so each one starts with its own session and
    /// guild. The tests read Tasks[0] of the current quest, which is why the constructor waits for
    /// the quest to arrive.
    /// </summary>
    public GuildConnectionLossTests()
    {
        (admin, member) = (session.AddPlayer(), session.AddPlayer());
        admin.CreateGuild();
        member.Join(admin);
        session.WaitUntil(() => member.Quests.CurrentGuildQuest is not null);
    }

    public void Dispose() => session.Dispose();

    /// <summary>The server has handled the request or never received it, and the program goes on or is restarted.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    [InlineData(false, true)]
    public void Requests_without_a_response_are_sent_again_and_count_once(bool arrives, bool isRestarted)
    {
        // Pays for the improvement (400) and for skipping the wait (125). Without both there would
        // be no active fight whose number the member could report.
        session.Run(admin.Guilds.PayForDonationAsync(700));
        admin.BuyImprovement(GuildImprovements.BossFights);
        session.Run(admin.Guilds.SkipWaitingForBoss());
        var (fight, task) = (member.Sync()!.BossFight!.FightNr, member.Quests.CurrentGuildQuest!.Tasks[0]);

        BreakConnection(arrives);
        member.TrackStatistic(task.TrackedStatistic, 3);
        // Progress is collected before it becomes a request. After this second it is one of the
        // three requests counted below, next to the donation and the boss result.
        session.Clock.Advance(TimeSpan.FromSeconds(1));
        Assert.Equal(GuildResult.Unanswered, session.Run(member.Guilds.PayForDonationAsync(50)));
        Assert.Equal(GuildResult.Unanswered, session.Run(member.Guilds.SendBossKillResult(7, fight)));
        // The 50 diamonds are gone as soon as the donation is made, although its outcome is still
        // unknown.
        Assert.Equal((9_950, 3, true), (member.Diamonds, member.Features.Save.Guild.Requests.Count, member.Guilds.IsUserInAGuild));

        RestoreConnection();
        if (isRestarted)
            member.Restart();
        else
            member.Features.Update(20);
        // The queue empties when the server has answered each request, whether it was new to the
        // server or a repetition.
        session.WaitUntil(() => member.Features.Save.Guild.Requests.Count == 0);
        member.Sync();
        Assert.Equal(9_950, member.Diamonds);
        var statistics = admin.Sync()!.FindMember(member.Id)!;
        // A donation or boss result that counted twice would show up here as 100 or 14.
        Assert.Equal((50, 7), (statistics.TotalDonationsInCurrentGuild, statistics.WonTotalBossFights));
        session.WaitUntil(() => admin.Quests.CurrentGuildQuest!.Tasks[0].CurrentScore == 3);
    }

    [Fact]
    public void A_donation_is_refunded_if_the_server_refuses_it_after_reconnecting()
    {
        // The donation never reaches the server, so the member can be kicked before it is sent
        // again and the server has to refuse it.
        BreakConnection(arrives: false);
        Assert.Equal(GuildResult.Unanswered, session.Run(member.Guilds.PayForDonationAsync(50)));
        session.Run(admin.Guilds.KickMember(member.Id));
        RestoreConnection();
        // Two syncs at once may both meet the refused donation. A double refund would leave 10,050
        // diamonds.
        session.Run(Task.WhenAll(member.Guilds.Sync(), member.Guilds.Sync()));
        Assert.Equal((10_000, false, 0), (member.Diamonds, member.Guilds.IsUserInAGuild, admin.Sync()!.CurrentBalance));
    }

    [Fact]
    public void A_donation_that_the_server_has_accepted_is_not_refunded_when_the_guild_is_gone()
    {
        // The server books the donation and only the response is lost. When the admin leaves as
        // the last member, the guild that received it no longer exists.
        BreakConnection(arrives: true);
        Assert.Equal(GuildResult.Unanswered, session.Run(member.Guilds.PayForDonationAsync(50)));
        session.Run(admin.Guilds.KickMember(member.Id));
        session.Run(admin.Guilds.LeaveGuild());
        RestoreConnection();
        Assert.Null(member.Sync());
        // The repeated request is settled without a refund, because the diamonds were really
        // spent.
        Assert.Equal((9_950, 0), (member.Diamonds, member.Features.Save.Guild.Requests.Count));
    }

    [Fact]
    public void Unsent_quest_progress_survives_a_restart_and_the_old_game_receives_no_more_chat()
    {
        // After the restart member.Guilds belongs to the new game, so the old object has to be
        // kept here to check its chat later.
        var (oldGuilds, task) = (member.Guilds, member.Quests.CurrentGuildQuest!.Tasks[0]);
        session.WaitUntil(() => oldGuilds.ChatService.IsConnected);
        member.TrackStatistic(task.TrackedStatistic, 3);
        // Nobody waits for this sync. The restart happens while it may still be under way, and the
        // progress must neither get lost nor count twice.
        oldGuilds.Sync().Forget();
        member.Restart();
        session.WaitUntil(() => member.Guilds.IsSynced && member.Chat.IsConnected);
        session.Clock.Advance(TimeSpan.FromSeconds(1));
        // Progress moves from the unsent contributions into a request, so both lists must be empty
        // before the server is sure to have it.
        session.WaitUntil(() => member.Features.Save.Guild is { UnsentContributions.Count: 0, Requests.Count: 0 });
        admin.Sync();
        Assert.Equal(3, admin.Quests.CurrentGuildQuest!.Tasks[0].CurrentScore);

        session.Run(admin.Chat.SendChatMessage("one"));
        session.WaitUntil(() => member.Chat.Messages.Count == 1);
        Assert.Empty(oldGuilds.ChatService.Messages);
    }

    [Fact]
    public void Chat_still_arrives_after_the_player_has_left_and_rejoined_on_another_computer()
    {
        session.WaitUntil(() => admin.Chat.IsConnected && member.Chat.IsConnected);
        member.RejoinFromOtherComputer();
        session.Run(admin.Chat.SendChatMessage("Back so soon?"));
        session.WaitUntil(() => member.Chat.Messages.Count == 1);
    }

    [Fact]
    public void A_guild_created_without_a_response_exists_after_reconnecting()
    {
        session.Run(member.Guilds.LeaveGuild());
        BreakConnection(arrives: true);
        Assert.Equal(GuildResult.Unanswered, session.Run(member.Guilds.CreateGuild("Forks", new(null, new(0, 0, 0, 0, 0, 0)))));
        RestoreConnection();
        // Creating the guild costs 100 of the 10,000 diamonds. The repeated request must return
        // the guild that already exists instead of failing or charging again.
        Assert.Equal(("Forks", 9_900), (member.Sync()!.Name, member.Diamonds));
    }

    /// <summary>A silent connection isn't closed. Only a timeout or an unanswered message reveals it.</summary>
    [Theory]
    [InlineData("cut")]
    [InlineData("silent for a while")]
    [InlineData("silent when somebody speaks")]
    public void The_chat_reconnects_to_the_current_guild_and_loads_missed_messages(string fault)
    {
        session.WaitUntil(() => admin.Chat.IsConnected && member.Chat.IsConnected);
        session.Run(admin.Chat.SendChatMessage("one"));
        session.WaitUntil(() => member.Chat.Messages.Count == 1);

        // In both silent cases the proxy holds back the data but keeps the connection open, so the
        // game gets no error from the socket.
        member.Proxy.BlocksEverything = fault != "cut";
        // The three faults are noticed in different ways: by the closed connection, by 31 seconds
        // of silence, or by a message that gets no answer.
        if (fault == "cut")
            BreakConnection(arrives: false);
        else if (fault == "silent for a while")
            member.Features.Update(31);
        else
            Assert.Equal(GuildChatService.SendMessageResult.Failed_NotConnected, session.Run(member.Chat.SendChatMessage("Hello?")));
        session.WaitUntil(() => !member.Chat.IsConnected);
        Assert.Equal(GuildChatService.SendMessageResult.Failed_NotConnected, session.Run(member.Chat.SendChatMessage("Hello?")));
        // Sent while the member is disconnected, so it can reach him only by being loaded after
        // the reconnection.
        session.Run(admin.Chat.SendChatMessage("two"));

        RestoreConnection();
        member.Features.Update(3);
        session.WaitUntil(() => member.Chat.IsConnected && member.Chat.Messages.Count == 2);
        session.Run(admin.Chat.SendChatMessage("three"));
        session.WaitUntil(() => member.Chat.Messages.Count == 3);
        // Checks order and duplicates as well: loading the missed message must not add "one" a
        // second time.
        Assert.Equal(["one", "two", "three"], member.Chat.Messages.Select(message => message.Message));

        // A new guild needs a new chat. The three old messages have to disappear, and "Alone."
        // must not reach the admin, who still has three.
        session.Run(member.Guilds.LeaveGuild());
        member.CreateGuild("Forks");
        session.WaitUntil(() => member.Chat.IsConnected);
        Assert.Equal(GuildChatService.SendMessageResult.Success, session.Run(member.Chat.SendChatMessage("Alone.")));
        session.WaitUntil(() => member.Chat.Messages.Count == 1);
        Assert.Equal(3, admin.Chat.Messages.Count);
    }

    /// <summary>
    /// With arrives set, requests get through and the connection ends at the first response.
    /// Otherwise new connections are closed at once. The flags are set before the cut, because the
    /// game could otherwise reconnect in between and get a normal answer.
    /// </summary>
    void BreakConnection(bool arrives)
    {
        (member.Proxy.LosesResponses, member.Proxy.RefusesConnections) = (arrives, !arrives);
        member.Proxy.Cut();
    }

    /// <summary>
    /// The cut is needed here too. Data that was held back is not delivered later, so a connection
    /// that stayed open would continue with a gap in its stream.
    /// </summary>
    void RestoreConnection()
    {
        (member.Proxy.LosesResponses, member.Proxy.RefusesConnections, member.Proxy.BlocksEverything) = (false, false, false);
        member.Proxy.Cut();
    }
}
