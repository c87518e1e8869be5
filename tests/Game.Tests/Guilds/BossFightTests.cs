/*
 * Plays boss fights of a guild with two players and checks that kills and tickets are counted
 * once, even when connections fail. The member fights through BossBattleStarter with a fake
 * battle, and the result reports its kills to the server. The admin acts as the other side:
 * syncing him shows what the server has stored, and his own reports can beat the boss in the
 * meantime. The member's proxy loses, blocks or refuses traffic on demand. Fight starts a battle
 * and returns its result, which the tests then follow with WaitUntil.
 */
using Brindlefog.Guilds;

namespace Brindlefog.Tests;

/// <summary>From the fight to the guild's next boss, with the real server.</summary>
public sealed class BossFightTests : IDisposable
{
    readonly GuildTestSession session = new();
    readonly GuildTestPlayer admin;
    readonly GuildTestPlayer member;
    readonly BossBattleStarter battles;
    /// <summary>
    /// Read by the fake battle while it runs, so it has to be set before the battle starts, as
    /// Fight does.
    /// </summary>
    int kills;

    public BossFightTests()
    {
        (admin, member) = (session.AddPlayer(), session.AddPlayer());
        admin.CreateGuild();
        member.Join(admin);
        session.Run(admin.Guilds.PayForDonationAsync(1000));
        admin.BuyImprovement(GuildImprovements.BossFights);
        session.Run(admin.Guilds.SkipWaitingForBoss());
        // The admin made the last changes to the guild, so the member must fetch them before a
        // boss fight is available to him.
        member.Sync();
        var battleStarter = new FakeBattleStarter { IsWon = false };
        battleStarter.Meanwhile = () =>
        {
            // A boss may evade a hit.
            var boss = battleStarter.Fought[^1].EnemySquad.Boss!;
            // Goes by the boss's level, which rises with each defeat, and not by the number of
            // hits. With 3 kills it goes on through levels 1, 2 and 3 and stops at 4.
            while (boss.Level <= kills)
                boss.ReceiveDamage(DamageResult.Guaranteed(int.MaxValue));
        };
        battles = new(member.Features, battleStarter, session.Views);
    }

    public void Dispose()
    {
        // Disposed first because it works with the session's views and the member's features.
        battles.Dispose();
        session.Dispose();
    }

    [Fact]
    public void The_guild_receives_each_kill_and_a_single_extra_one_for_watching_an_ad()
    {
        var result = Fight(3);
        session.WaitUntil(() => result.TotalWins == 3);
        Assert.True(Find<WatchAdButton>().IsActiveInTree);
        result.GiveExtraKill();
        // The second call must change nothing: three kills and one extra make 4, both in the
        // result and on the server.
        result.GiveExtraKill();
        session.WaitUntil(() => result.TotalWins == 4);
        Assert.Equal((4, 4), (result.Kills, admin.Sync()!.BossFight!.WonFights));
        Assert.Equal((false, $"4 / {result.CurrentBoss.KillsRequired}"), (Find<WatchAdButton>().IsActiveInTree, Find<ProgressBar>().Text));
    }

    [Fact]
    public void Boss_tickets_are_refilled_even_if_the_clock_was_ahead_or_is_before_the_release_date()
    {
        var interval = member.Guilds.BossTicketInterval;
        // The array is complete before the clock moves. The first three jumps add up to one
        // interval, so the fourth ends about one interval after the point 400.1 days before the
        // release date.
        foreach (var time in new[] { 3 * interval, -3 * interval, interval, GameTime.ReleaseDate.AddDays(-400.1) - session.Clock.Now, interval })
        {
            session.Clock.Advance(time);
            session.Step();
            Assert.Equal(member.Guilds.MaxBossTickets, member.Features.Currencies.GuildBossTickets);
            Assert.InRange(member.Guilds.TicketTimer.TimeUntilFinished, 1, interval.TotalSeconds);
            // Emptied each time, so the next round can only pass if the tickets are refilled
            // again.
            member.Features.Currencies.GuildBossTickets = 0;
        }
    }

    [Fact]
    public void The_kill_counter_returns_to_its_normal_size_after_counting_up_fast()
    {
        Fight(12);
        session.WaitUntil(() => FindKillCounter().Text.EndsWith("+12", StringComparison.Ordinal));
        for (var frame = 0; frame < 30; frame++)
            session.Step();
        // The horizontal scale on the canvas equals that of the parent only if the counter's own
        // scale is back at exactly 1.
        Assert.Equal(FindKillCounter().Parent!.ToCanvas.M11, FindKillCounter().ToCanvas.M11);

        DynamicFont FindKillCounter() => session.Stage.Root.FindDescendants<BossBattleResultUI>().Single().FindDescendants<DynamicFont>()
            .Single(text => text.Text.StartsWith(Localizer.L(LC.GUILD_BOSS_UI_FIGHT_WINS), StringComparison.Ordinal));
    }

    /// <summary>
    /// The report of the fight gets no answer, the one of the extra kill is faster, and the other members beat the boss before the first
    /// report is sent again.
    /// </summary>
    [Theory]
    [InlineData(true, 4)]
    [InlineData(false, 1)]
    public void No_kill_counts_twice_when_the_reports_arrive_late_or_out_of_order(bool arrives, int countedKills)
    {
        // Kept because the guild moves on to its next boss during the test, while the late reports
        // still belong to this one.
        var fight = member.Guild.BossFight!;
        (member.Proxy.LosesResponses, member.Proxy.RefusesConnections) = (arrives, !arrives);
        // Ends connections that are already open, so that the new proxy settings apply to the
        // report as well.
        member.Proxy.Cut();
        var result = Fight(3);
        session.WaitUntil(() => session.Views.GetTop() is PopupUI.VM);
        (member.Proxy.LosesResponses, member.Proxy.RefusesConnections) = (false, false);
        member.Proxy.Cut();
        // This report gets through while the one with three kills is still waiting behind the
        // popup.
        result.GiveExtraKill();
        session.WaitUntil(() => member.Guild.BossFight!.WonFights > 0);

        var required = ShippedConfiguration.Shared.Bosses.Find(fight.BossId)!.KillsRequired;
        // Rounds up to whole reports of 100: a boss that needs 250 kills would get three.
        for (var i = 0; i < required; i += 100)
            session.Run(admin.Guilds.SendBossKillResult(100, fight.FightNr));
        Assert.Equal(fight.FightNr + 1, admin.Guild.BossFight!.FightNr);

        var popup = (PopupUI.VM)session.Views.GetTop()!;
        // The last button sends the waiting report again, now that the boss is beaten.
        popup.ButtonViewModels[^1].Click(session.Stage.Root);
        session.WaitUntil(() => member.Features.Save.Guild.Requests.Count == 0 && result.TotalWins == required);
        Assert.Equal((false, 4), (result.IsBossAlive, result.Kills));
        var guild = admin.Sync()!;
        // If the first report had arrived, its 3 kills and the extra one make 4, and the
        // repetition adds nothing. If it had not, it comes too late and only the extra kill
        // counts. In both cases the next boss starts at 0.
        Assert.Equal((countedKills, 0), (guild.FindMember(member.Id)!.WonTotalBossFights, guild.BossFight!.WonFights));
    }

    [Fact]
    public void Fighting_a_boss_that_is_already_beaten_shows_a_message_and_refunds_the_ticket()
    {
        var (fight, tickets) = (member.Guild.BossFight!, member.Features.Currencies.GuildBossTickets);
        // Only the admin learns that the boss is beaten. The member is not synced, so he can still
        // start a fight against it.
        for (var remaining = ShippedConfiguration.Shared.Bosses.Find(fight.BossId)!.KillsRequired; remaining > 0; remaining -= 100)
            session.Run(admin.Guilds.SendBossKillResult(100, fight.FightNr));

        var result = Fight(3);
        session.WaitUntil(() => session.Views.GetTop() is PopupUI.VM);
        Assert.Equal(Localizer.L(LC.GUILD_BOSS_TOO_LATE_TITLE), ((PopupUI.VM)session.Views.GetTop()!).TitleText);
        // The fight was started without paying a ticket, so the refund adds one.
        Assert.Equal((0, tickets + 1), (result.Kills, member.Features.Currencies.GuildBossTickets));
    }

    [Fact]
    public void A_player_who_is_kicked_out_during_a_fight_gets_the_ticket_back()
    {
        var (fight, tickets) = (member.Guild.BossFight!, member.Features.Currencies.GuildBossTickets);
        session.Run(admin.Guilds.KickMember(member.Id));
        Assert.Null(member.Sync());
        // Started with the fight kept from before, because the member no longer has a guild that
        // Fight could take it from.
        battles.StartBattle(fight);
        // The fight was started without paying a ticket, so the refund adds one.
        Assert.Equal(tickets + 1, member.Features.Currencies.GuildBossTickets);
    }

    /// <summary>The connection stays open without a response, until a timeout. The server has received the report, or hasn't.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Kills_count_once_although_the_server_does_not_respond(bool isReceived)
    {
        (member.Proxy.BlocksResponses, member.Proxy.BlocksEverything) = (isReceived, !isReceived);
        var result = Fight(3);
        // The player closes the window before any answer has come. The report must go on without
        // it.
        result.Close();
        Assert.Null(session.Views.GetTop());
        session.WaitUntil(() => isReceived ? admin.Sync()!.BossFight!.WonFights == 3 : member.Proxy.HasBlocked("won-boss-fights"));
        // Without an answer the member still sees 0 kills, and the report stays in his save as the
        // one open request.
        Assert.Equal((0, 1), (member.Guild.BossFight!.WonFights, member.Features.Save.Guild.Requests.Count));

        (member.Proxy.BlocksResponses, member.Proxy.BlocksEverything) = (false, false);
        // Moves the clock to the time limit, so the hanging request is given up and sent again
        // without a real wait.
        session.Clock.Advance(PalomirBackend.TimeLimit);
        session.WaitUntil(() => member.Features.Save.Guild.Requests.Count == 0);
        // A report that had already arrived is sent twice, yet the total is 3 and not 6.
        Assert.Equal((3, 3), (member.Guild.BossFight!.WonFights, admin.Sync()!.BossFight!.WonFights));
    }

    [Fact]
    public void A_crash_refunds_no_spent_ticket_and_loses_no_unsent_kills()
    {
        var tickets = member.Features.Currencies.GuildBossTickets;
        member.Guilds.BossTicket.TrySpend(member.Guilds.BossTicket.Use);
        member.KillAndRestart();
        session.WaitUntil(() => member.Guilds.IsSynced);
        Assert.Equal(tickets - 1, member.Features.Currencies.GuildBossTickets);

        member.Proxy.RefusesConnections = true;
        member.Proxy.Cut();
        // Not awaited, since the connection is refused. The kills must be in the save by the time
        // the game is killed in the next step.
        member.Guilds.SendBossKillResult(3, member.Guild.BossFight!.FightNr).Forget();
        member.KillAndRestart();
        member.Proxy.RefusesConnections = false;
        session.WaitUntil(() => member.Guilds.IsSynced);
        Assert.Equal(3, admin.Sync()!.BossFight!.WonFights);
    }

    /// <summary>
    /// Expects one open result window with exactly one node of the type, and throws otherwise.
    /// </summary>
    T Find<T>() where T : Node => session.Stage.Root.FindDescendants<BossBattleResultUI>().Single().FindDescendants<T>().Single();

    /// <summary>
    /// Starts the battle directly, so no ticket is paid. The fake battle is over when StartBattle
    /// returns, and the result is there to be read. The member must be in a guild with a boss.
    /// </summary>
    BossBattleResultUI.VM Fight(int killCount)
    {
        kills = killCount;
        battles.StartBattle(member.Guild.BossFight!);
        return battles.CurrentResult!;
    }
}
