/*
 * Plays guild stories from the founding to bans and boss tickets, through games that share one
 * server and one clock. A test adds players to the session, starts requests on their guild
 * services and hands the tasks to session.Run, which keeps updating the games until a request
 * completes. A player's game holds its own copy of the guild, so tests call Sync before checking
 * what somebody else has changed, or use WaitUntil where the news must arrive by itself. Timers
 * are moved on by advancing the session's clock.
 */
using Brindlefog.Guilds;

namespace Brindlefog.Tests;

/// <summary>Several games on one real server.</summary>
public sealed class GuildServiceTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of this class for each test and disposes it afterwards, so no
    /// test sees the players, guilds or clock of another.
    /// </summary>
    readonly GuildTestSession session = new();

    public void Dispose() => session.Dispose();

    [Fact]
    public void Members_can_join_donate_hand_over_the_admin_role_kick_and_leave()
    {
        var (admin, member) = (session.AddPlayer(), session.AddPlayer());
        admin.CreateGuild();
        // Founding a guild costs 100 of the 10,000 diamonds a player starts with, and makes the
        // founder its admin and first member.
        Assert.Equal((9_900, 1, true), (admin.Diamonds, admin.Guild.CurrentMemberCount, admin.Guilds.IsUserAdminOfOwnGuild));
        var listed = Assert.Single(session.Run(member.Guilds.GetGuilds(0, 60))!, guild => guild.Name == "Spoons");
        member.Join(admin);
        Assert.Equal((listed.Id, 2, false), (member.Guild.Id, member.Guild.CurrentMemberCount, member.Guilds.IsUserAdminOfOwnGuild));

        Assert.Equal(GuildResult.Done, session.Run(member.Guilds.PayForDonationAsync(700)));
        Assert.Equal((9_300, 700), (member.Diamonds, member.Guild.CurrentBalance));
        Assert.Equal(700, admin.Sync()!.FindMember(member.Id)!.TotalDonationsInCurrentGuild);

        // An admin can't leave while others remain, so the role is handed over first. The giver's
        // own copy reflects that at once, while the receiver syncs to learn of it.
        Assert.Equal(GuildResult.Refused, session.Run(admin.Guilds.LeaveGuild()));
        Assert.Equal(GuildResult.Done, session.Run(admin.Guilds.AssignAdminRole(member.Id)));
        Assert.False(admin.Guilds.IsUserAdminOfOwnGuild);
        Assert.True(member.Sync()!.IsAdmin(member.Id));
        Assert.Equal(GuildResult.Done, session.Run(member.Guilds.KickMember(admin.Id)));
        Assert.Null(admin.Sync());
        Assert.Equal(GuildResult.Done, session.Run(member.Guilds.LeaveGuild()));
        // The last member may leave although it is the admin, and the guild goes with it: its ID
        // then gives null.
        Assert.Null(session.Run(admin.Guilds.GetGuild(listed.Id)));
    }

    [Fact]
    public void Members_finish_a_quest_together_and_each_claims_its_rewards_once()
    {
        var (admin, member) = (session.AddPlayer(), session.AddPlayer());
        admin.CreateGuild();
        member.Join(admin);
        session.Run(admin.Guilds.PayForDonationAsync(800));
        Assert.Equal(GuildResult.Done, admin.BuyImprovement(GuildImprovements.QuestRewards));
        session.WaitUntil(() => admin.Quests.CurrentGuildQuest is not null && member.Quests.CurrentGuildQuest is not null);
        Assert.Equal(
            admin.Quests.CurrentGuildQuest!.Tasks.Select(task => task.TrackedStatistic),
            member.Quests.CurrentGuildQuest!.Tasks.Select(task => task.TrackedStatistic));

        foreach (var task in admin.Quests.CurrentGuildQuest.Tasks)
        {
            admin.TrackStatistic(task.TrackedStatistic, task.RequiredScore / 2);
            // The two parts must add up to exactly the required score, also for an odd one: of 5,
            // the admin adds 5 / 2 = 2 and the member 5 - 2 = 3.
            member.TrackStatistic(task.TrackedStatistic, task.RequiredScore - task.RequiredScore / 2);
        }
        session.Clock.Advance(TimeSpan.FromSeconds(1));
        // One game that has seen quest 2 is enough here, because the loop below syncs both players
        // before it checks them.
        session.WaitUntil(() => admin.Guilds.MyGuild?.CurrentQuestID == 2 || member.Guilds.MyGuild?.CurrentQuestID == 2);
        foreach (var player in (GuildTestPlayer[])[admin, member])
        {
            player.Sync();
            Assert.Equal((220, true, false), (player.Guild.CurrentXP, player.Quests.CanCollectAnyReward, player.Quests.CanClaimQuestReward));
            foreach (var task in player.Quests.CurrentGuildQuest!.Tasks)
            {
                player.Quests.ClaimTaskReward(task.TaskID);
                // A second claim of the same task must add nothing, or the count of 5 rewards
                // below would be exceeded.
                player.Quests.ClaimTaskReward(task.TaskID);
            }
            session.Run(player.Quests.ClaimQuestReward());
            var rewardData = player.Features.Save.Rewards;
            Assert.Equal(5, rewardData.CurrencyRewards.Count + rewardData.ShardRewards.Count + rewardData.ArtefactRewards.Count);
            Assert.Equal((2, false), (player.Quests.CurrentGuildQuest!.QuestID, player.Quests.CanCollectAnyReward));
        }
    }

    [Fact]
    public void A_guild_unlocks_its_boss_beats_it_together_and_gets_another_one()
    {
        var (admin, member) = (session.AddPlayer(), session.AddPlayer());
        admin.CreateGuild();
        member.Join(admin);
        session.Run(admin.Guilds.PayForDonationAsync(1000));
        Assert.Equal(GuildResult.Refused, member.BuyImprovement(GuildImprovements.BossFights));
        Assert.Equal(GuildResult.Done, admin.BuyImprovement(GuildImprovements.BossFights));
        Assert.Equal((true, false), (admin.Guild.BossFight is not null, admin.Guild.IsBossFightActive));
        Assert.Equal(12 * 3600, admin.Guilds.BossTimer.TimeUntilFinished);

        Assert.Equal(GuildResult.Refused, session.Run(member.Guilds.SkipWaitingForBoss()));
        // Read before the skip, so that the check uses the price in force when paying. Of the
        // 1,000 diamonds donated, the improvement took 400, hence the 600 below.
        var price = admin.Guilds.SkipCost;
        Assert.Equal(GuildResult.Done, session.Run(admin.Guilds.SkipWaitingForBoss()));
        Assert.Equal((600 - price, true), (admin.Guild.CurrentBalance, admin.Guild.IsBossFightActive));

        var boss = member.Sync()!.BossFight!;
        var required = ShippedConfiguration.Shared.Bosses.Find(boss.BossId)!.KillsRequired;
        var beaten = 0;
        member.Guilds.OnBossFinished += () => beaten++;
        Assert.Equal(GuildResult.Done, session.Run(admin.Guilds.SendBossKillResult(150, boss.FightNr)));
        // The admin's 150 kills count first, then the member sends 20 at a time until the
        // requirement is met, and the last batch may overshoot. With 200 required, kills takes the
        // values 150, 170 and 190, so the member sends 60 and the total is 210.
        for (var kills = 150; kills < required; kills += 20)
            Assert.Equal(GuildResult.Done, session.Run(member.Guilds.SendBossKillResult(20, boss.FightNr)));
        Assert.Equal((1, 2, false), (beaten, member.Guild.BossFight!.FightNr, member.Guild.IsBossFightActive));
        Assert.NotEqual(boss.BossId, member.Guild.BossFight.BossId);
        // The tuple is evaluated from left to right, so the Sync for the first value also
        // refreshes the guild that the second one reads.
        var (adminWins, memberWins) = (admin.Sync()!.FindMember(admin.Id)!.WonTotalBossFights, admin.Guild.FindMember(member.Id)!.WonTotalBossFights);
        Assert.Equal(150, adminWins);
        // Leaves open whether the surplus of the last batch is credited. With 200 required, 50 to
        // 199 are accepted, which includes both the 50 kills needed and the 60 sent.
        Assert.InRange(memberWins, required - 150, required - 1);
    }

    [Fact]
    public void Members_can_chat_and_a_kicked_player_is_disconnected()
    {
        var (admin, member) = (session.AddPlayer(), session.AddPlayer());
        admin.CreateGuild();
        member.Join(admin);
        session.WaitUntil(() => admin.Chat.IsConnected && member.Chat.IsConnected);
        Assert.Equal(GuildChatService.SendMessageResult.Failed_MessageWasEmpty, session.Run(admin.Chat.SendChatMessage("  ")));
        Assert.Equal(GuildChatService.SendMessageResult.Success, session.Run(admin.Chat.SendChatMessage("Who ate \"it\"?")));
        session.WaitUntil(() => member.Chat.HasUnreadMessages && admin.Chat.Messages.Count == 1);
        Assert.False(admin.Chat.HasUnreadMessages);
        Assert.Equal((admin.Id, "Who ate \"it\"?"), (member.Chat.Messages[0].UserID, member.Chat.Messages[0].Message));

        session.Run(admin.Guilds.KickMember(member.Id));
        // There is no Sync here: the kicked player's game has to notice the loss of its guild
        // while it is merely being updated.
        session.WaitUntil(() => !member.Guilds.IsUserInAGuild);
        Assert.NotEqual(GuildChatService.SendMessageResult.Success, session.Run(member.Chat.SendChatMessage("I'm still here!")));
        Assert.Equal((false, 0, 1), (member.Chat.IsConnected, member.Chat.Messages.Count, admin.Chat.Messages.Count));
    }

    /// <summary>Some requests are refused by the game, others by the server.</summary>
    [Fact]
    public void Refused_requests_cost_nothing_and_change_nothing()
    {
        // The admin can afford the donation of 2,000,000 tried below, so its refusal can't come
        // from a lack of diamonds.
        var (admin, member) = (session.AddPlayer(diamonds: 5_000_000), session.AddPlayer(diamonds: 120));
        admin.CreateGuild();
        Assert.Equal(GuildResult.NotPaid, session.Run(session.AddPlayer(diamonds: 99).Guilds.CreateGuild("Forks", admin.Guild.PublicGuildProfile)));
        member.Join(admin);
        session.Run(admin.Guilds.PayForDonationAsync(500));
        member.Sync();
        var (balance, improvement) = (admin.Diamonds, admin.Guild.GetCurrentAvailableImprovementLevels()[0]);

        // These are delegates rather than tasks, so that an attempt starts only when the one
        // before it has completed. They cover zero, negative and very large amounts, requests that
        // don't fit the guild's state, incomplete or overlong profiles, and admin actions by a
        // plain member.
        foreach (var attempt in (Func<Task<GuildResult>>[])
            [
                () => admin.Guilds.PayForDonationAsync(0),
                () => admin.Guilds.PayForDonationAsync(-5),
                () => admin.Guilds.PayForDonationAsync(2_000_000),
                () => admin.Guilds.CreateGuild("Forks", admin.Guild.PublicGuildProfile),
                () => admin.Guilds.JoinGuild(admin.Guild.Id),
                () => admin.Guilds.LeaveGuild(),
                () => admin.Guilds.KickMember(admin.Id),
                () => admin.Guilds.KickMember("999999"),
                () => admin.Guilds.ChangeGuildProfile(new("Without an emblem", null)),
                () => admin.Guilds.ChangeGuildProfile(new(new('x', 1001), new(0, 0, 0, 0, 0, 0))),
                () => admin.Guilds.SkipWaitingForBoss(),
                () => member.Guilds.KickMember(admin.Id),
                () => member.Guilds.AssignAdminRole(member.Id),
                () => member.Guilds.ChangeGuildProfile(admin.Guild.PublicGuildProfile),
                () => member.Guilds.BuyImprovementLevelAsync(improvement),
            ])
            Assert.Equal(GuildResult.Refused, session.Run(attempt()));
        var guild = member.Sync()!;
        Assert.Equal((balance, 120, 500, 2, true), (admin.Diamonds, member.Diamonds, guild.CurrentBalance, guild.CurrentMemberCount, guild.IsAdmin(admin.Id)));

        // Another motto is free, another emblem isn't.
        Assert.Equal(GuildResult.Done, session.Run(admin.Guilds.ChangeGuildProfile(new("Tea, too.", guild.PublicGuildProfile.Emblem))));
        Assert.Equal(balance, admin.Diamonds);
        // Only the emblem differs from the profile saved just before, so the 50 diamonds are the
        // price of the emblem alone.
        Assert.Equal(GuildResult.Done, session.Run(admin.Guilds.ChangeGuildProfile(new("Tea, too.", new(0, 0, 0, 0, 0, 0)))));
        Assert.Equal(balance - 50, admin.Diamonds);
    }

    [Fact]
    public void A_former_admin_cannot_kick_and_a_banned_member_is_removed_without_being_charged()
    {
        var (formerAdmin, admin, banned) = (session.AddPlayer(), session.AddPlayer(), session.AddPlayer());
        formerAdmin.CreateGuild();
        admin.Join(formerAdmin);
        banned.Join(formerAdmin);
        formerAdmin.Sync();
        session.Run(formerAdmin.Guilds.AssignAdminRole(admin.Id));
        admin.Sync();
        session.Run(admin.Guilds.AssignAdminRole(formerAdmin.Id));
        Assert.True(admin.Sync()!.IsAdmin(formerAdmin.Id));
        formerAdmin.Sync();
        session.Run(formerAdmin.Guilds.AssignAdminRole(admin.Id));
        // The role has gone over, back and over again. The new admin hasn't synced since, so its
        // own game still denies the role while the former admin's copy already shows it.
        Assert.Equal((true, false), (formerAdmin.Guild.IsAdmin(admin.Id), admin.Guilds.IsUserAdminOfOwnGuild));
        Assert.Equal(GuildResult.Refused, session.Run(formerAdmin.Guilds.KickMember(banned.Id)));

        session.Run(session.Server.Ban(banned.Id, Brindlefog.Server.Ban.Social));
        Assert.Equal(GuildResult.Banned, session.Run(banned.Guilds.PayForDonationAsync(50)));
        Assert.Equal((false, 10_000), (banned.Guilds.IsUserInAGuild, banned.Diamonds));
        Assert.Equal(2, formerAdmin.Sync()!.CurrentMemberCount);
    }

    [Fact]
    public void After_changing_guilds_a_player_waits_a_day_for_the_guild_quest()
    {
        var (admin, member) = (session.AddPlayer(), session.AddPlayer());
        admin.CreateGuild();
        // The member needs an earlier guild, since the wait applies to changing guilds. A player
        // who joins a first one gets the quest without it.
        member.CreateGuild("Forks");
        session.Run(member.Guilds.LeaveGuild());
        member.Join(admin);
        session.WaitUntil(() => member.Quests.NewMemberTimer.IsRunning);
        Assert.Equal((false, null), (member.Quests.CanParticipateInQuest, member.Quests.CurrentGuildQuest));
        session.Clock.Advance(TimeSpan.FromDays(1));
        session.WaitUntil(() => member.Quests.CurrentGuildQuest is not null);
        Assert.True(member.Quests.CanParticipateInQuest);
    }

    [Fact]
    public void Boss_tickets_are_refilled_every_eight_hours_up_to_the_maximum_and_no_fight_starts_without_one()
    {
        var player = session.AddPlayer();
        var currencies = player.Features.Currencies;
        Assert.Equal(2, currencies.GuildBossTickets);
        var fights = 0;
        // With 2 tickets, the third attempt must not run its callback, so fights stops at 2. The
        // callback uses up the ticket itself.
        for (var attempt = 0; attempt < 3; attempt++)
            player.Guilds.BossTicket.TrySpend(() =>
            {
                fights++;
                player.Guilds.BossTicket.Use();
            });
        player.Restart();
        Assert.Equal((2, 0), (fights, player.Features.Currencies.GuildBossTickets));
        // One second before the timer ends there is still no ticket. The next second brings both
        // together and starts another period of 8 * 3600 = 28,800 seconds.
        Assert.Equal((0, 1), After(TimeSpan.FromSeconds(player.Guilds.TicketTimer.TimeUntilFinished - 1)));
        Assert.Equal((2, 8 * 3600), After(TimeSpan.FromSeconds(1)));
        // Three days are exactly nine periods, so the timer shows a full period again, and the
        // tickets stay at the maximum of 2.
        Assert.Equal((2, 8 * 3600), After(TimeSpan.FromDays(3)));

        (long Tickets, int UntilNext) After(TimeSpan time)
        {
            // The timer follows the clock, and the update lets the game react to it. The second
            // passed to Update isn't counted, or the first call would leave 0 seconds instead of
            // 1.
            session.Clock.Advance(time);
            player.Features.Update(1);
            return (player.Features.Currencies.GuildBossTickets, player.Guilds.TicketTimer.TimeUntilFinished);
        }
    }
}
