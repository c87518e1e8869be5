/*
 * Plays through the life of guilds over HTTP: founding, donations, improvements, bosses, quests,
 * leadership and bans. Each test starts its own server with the small configuration of
 * GuildFixture, so the tests share no state and can move the server's clock freely. Steps that
 * must work go through RequireSuccess, whose reply is the guild or quest after the request, while
 * expected refusals are compared by status. Many request bodies carry wrong prices, limits or
 * rewards on purpose, and the expected values show that the server calculates with its own.
 */
using System.Text.Json;
using static Brindlefog.Server.Tests.GuildFixture;

namespace Brindlefog.Server.Tests;

public class GuildTests
{
    /// <summary>
    /// The cases are two letters, sixteen characters, a space, a hyphen and a line break at the
    /// end. The last reaches the server as the JSON escape \n and is decoded there. It matters
    /// because $ in a .NET regular expression also matches before a final line break.
    /// </summary>
    [Theory]
    [InlineData("ab")]
    [InlineData("sixteen_letters_")]
    [InlineData("two words")]
    [InlineData("a-b")]
    [InlineData("abc\\n")]
    public async Task A_guild_with_an_invalid_name_is_not_created(string name)
    {
        await using var server = await Start();
        var player = await server.NewPlayer();
        Assert.Equal(400, (await player.Post("/guilds", $$"""{"name":"{{name}}","profileData":{{Profile}}}""")).Status);
        // Shows that the refused request hasn't left the player in a guild.
        Assert.Equal(404, (await player.Get($"/users/{player.Id}/guild")).Status);
    }

    [Fact]
    public async Task A_repeated_request_counts_once_and_returns_the_current_state_of_the_guild()
    {
        await using var server = await Start();
        var (admin, member) = (await server.NewPlayer(), await server.NewPlayer());
        // The name also shows that a letter outside ASCII, a digit and an underscore are allowed.
        const string Founding = """{"name":"Löffel_7","profileData":{"emblem":{}}}""";
        // The third argument marks a request. A second one with the same mark is a repetition and
        // must return the same guild instead of founding another.
        var guild = (await RequireSuccess(admin.Post("/guilds", Founding, "founding"))).GetProperty("guildID").GetString()!;
        Assert.Equal(guild, (await RequireSuccess(admin.Post("/guilds", Founding, "founding"))).GetProperty("guildID").GetString());
        await RequireSuccess(member.Post($"/guilds/{guild}/join", "{}", "joining"));
        // Without a mark this is a new request, and a member can't join again.
        Assert.Equal(409, (await member.Post($"/guilds/{guild}/join", "{}")).Status);

        await RequireSuccess(member.Post($"/guilds/{guild}/diamond-balance", """{"amount":7}""", "gift"));
        await RequireSuccess(admin.Post($"/guilds/{guild}/diamond-balance", """{"amount":10}"""));
        var repeated = await RequireSuccess(member.Post($"/guilds/{guild}/diamond-balance", """{"amount":7}""", "gift"));
        // The repeated gift isn't added again: 7 + 10 = 17. The reply also contains the admin's
        // gift, which came later, so it isn't a stored copy of the first reply.
        Assert.Equal(17, Number(repeated, "diamondBalance"));

        await RequireSuccess(member.Post($"/guilds/{guild}/leave", "{}", "leaving"));
        await RequireSuccess(member.Post($"/guilds/{guild}/leave", "{}", "leaving"));
        // The last member leaves, which closes the guild. The repetition still succeeds and
        // returns a guild without members, although reading the guild gives 404.
        await RequireSuccess(admin.Post($"/guilds/{guild}/leave", "{}", "closing"));
        Assert.Empty((await RequireSuccess(admin.Post($"/guilds/{guild}/leave", "{}", "closing"))).GetProperty("members").EnumerateArray());
        Assert.Equal(404, (await admin.Get($"/guilds/{guild}")).Status);

        // A repeated request still succeeds when the guild is gone.
        repeated = await RequireSuccess(member.Post($"/guilds/{guild}/diamond-balance", """{"amount":7}""", "gift"));
        Assert.Empty(repeated.GetProperty("members").EnumerateArray());
        // Repeating the founding succeeds as well, but it doesn't bring the guild back, as the
        // unmarked donation below shows with 404.
        await RequireSuccess(admin.Post("/guilds", Founding, "founding"));
        Assert.Equal(404, (await member.Post($"/guilds/{guild}/diamond-balance", """{"amount":7}""")).Status);
    }

    [Fact]
    public async Task Improvements_add_member_places_and_donations_before_and_after_rejoining_are_separate()
    {
        await using var server = await Start();
        var players = new List<Player>();
        for (var count = 0; count < 5; count++)
            players.Add(await server.NewPlayer());
        // Three members fill the guild, so the fourth player is refused until a place is bought.
        var guild = await CreateGuild(players[0], players[1], players[2]);
        Assert.Equal(409, (await players[3].Post($"/guilds/{guild}/join", "{}")).Status);
        foreach (var amount in (int[])[50, 60])
            await RequireSuccess(players[2].Post($"/guilds/{guild}/diamond-balance", $$"""{"amount":{{amount}}}"""));

        // The amount of 1 in the body doesn't count. The configured price is 100, and 50 + 60 -
        // 100 leaves 10.
        var improved = await RequireSuccess(
            players[0].Post($"/guilds/{guild}/diamond-feature-purchases", """{"amount":1,"featureId":"ImprovementMemberCount_0"}"""));
        Assert.Equal(10, Number(improved, "diamondBalance"));
        Assert.Equal("ImprovementMemberCount_0", improved.GetProperty("diamondFeaturePurchases")[0].GetProperty("featureId").GetString());
        await RequireSuccess(players[3].Post($"/guilds/{guild}/join", "{}"));
        // The improvement adds exactly one place, which the fourth player has just taken.
        Assert.Equal(409, (await players[4].Post($"/guilds/{guild}/join", "{}")).Status);

        await RequireSuccess(players[2].Post($"/guilds/{guild}/leave", "{}"));
        // Without this minute the new joining time could equal the time of the old donations, and
        // the comparison below would count them as donations after the return.
        server.Time.Advance(TimeSpan.FromMinutes(1));
        await RequireSuccess(players[2].Post($"/guilds/{guild}/join", "{}"));
        // Members are listed in the order of joining. The returned player now comes after the
        // players 0, 1 and 3, at index 3.
        var rejoined = (await RequireSuccess(players[2].Post($"/guilds/{guild}/diamond-balance", """{"amount":3}"""))).GetProperty("members")[3];
        var joined = rejoined.GetProperty("userGuildData").GetProperty("joinedAt").GetDateTime();
        var donations = rejoined.GetProperty("diamondDonations").EnumerateArray()
            .Select(donation => (Number(donation, "amount"), donation.GetProperty("donatedAt").GetDateTime() >= joined));
        // The donations of 50 and 60 before leaving appear as one sum, and the 3 after the return
        // stay separate.
        Assert.Equal([(110, false), (3, true)], donations);
    }

    [Fact]
    public async Task A_boss_is_unlocked_then_fought_and_replaced_by_another_when_it_is_defeated()
    {
        await using var server = await Start();
        var (admin, member) = (await server.NewPlayer(), await server.NewPlayer());
        var guild = await CreateGuild(admin, member);
        var route = $"/guilds/{guild}";
        // The improvement costs 30, which leaves 40 for skipping the wait.
        await RequireSuccess(admin.Post($"{route}/diamond-balance", """{"amount":70}"""));
        await RequireSuccess(admin.Post($"{route}/diamond-feature-purchases", """{"featureId":"ImprovementBossFights_0"}"""));

        // The cooldown of 0 in the body is ignored, since the fight starts an hour later as
        // configured. A second unlock returns the boss that is already waiting, with the same
        // start.
        var first = Boss(await RequireSuccess(member.Post($"{route}/unlock-boss-fight", """{"bossId":7,"cooldownMinutes":0}""")));
        Assert.Equal(first, Boss(await RequireSuccess(admin.Post($"{route}/unlock-boss-fight", """{"bossId":8,"cooldownMinutes":0}"""))));
        Assert.Equal((1, 0, server.Time.Now.UtcDateTime.AddHours(1)), (first.Fight, first.Wins, first.Start));
        // Wins can't be reported before the fight has started.
        Assert.Equal(409, (await member.Post($"{route}/won-boss-fights", """{"wonFights":4,"fightNr":1}""")).Status);

        server.Time.Advance(TimeSpan.FromMinutes(20));
        // 40 of the 60 minutes are left, so skipping costs 40 / 2 = 20 and 20 diamonds remain. The
        // cost of 1 in the body has no effect.
        var skipped = await RequireSuccess(admin.Post($"{route}/skip-boss-wait-time", """{"cost":1}"""));
        Assert.Equal((20, server.Time.Now.UtcDateTime), (Number(skipped, "diamondBalance"), Boss(skipped).Start));

        // If the server believed the killsRequired of 1 in the body, these 4 wins would already
        // defeat the boss, which needs 10.
        Assert.Equal(4, Boss(await RequireSuccess(member.Post($"{route}/won-boss-fights", """{"wonFights":4,"killsRequired":1,"totalXp":999,"fightNr":1}"""))).Wins);
        // The wins 4 + 6 reach the required 10. The guild gets the configured 60 xp instead of
        // 999, and the second fight is announced with no wins.
        var defeated = await RequireSuccess(admin.Post($"{route}/won-boss-fights", """{"wonFights":6,"killsRequired":900,"totalXp":999,"fightNr":1}"""));
        // Fight 1 is over, so a late report for it must not count towards the next boss.
        Assert.Equal(409, (await admin.Post($"{route}/won-boss-fights", """{"wonFights":6,"fightNr":1}""")).Status);
        Assert.Equal((2, 0, 60), (Boss(defeated).Fight, Boss(defeated).Wins, Number(defeated, "xp")));
        Assert.NotEqual(first.Id, Boss(defeated).Id);
        // Until the next fight starts, the members still show their wins against the defeated
        // boss.
        Assert.Equal([(6, 6), (4, 4)], Fighters(defeated));

        server.Time.Advance(TimeSpan.FromHours(1));
        // The hour of waiting is over, so the current wins begin at 0 while the totals stay.
        Assert.Equal([(0, 6), (0, 4)], Fighters(await RequireSuccess(admin.Get(route))));
        Assert.Equal([(0, 6), (1, 5)], Fighters(await RequireSuccess(member.Post($"{route}/won-boss-fights", """{"wonFights":1,"fightNr":2}"""))));
        // The reported 5000 wins are cut to 200, and the total grows by the same number: 6 + 200 =
        // 206.
        Assert.Equal([(200, 206), (1, 5)], Fighters(await RequireSuccess(admin.Post($"{route}/won-boss-fights", """{"wonFights":5000,"fightNr":2}"""))));

        static IEnumerable<(int Current, int Total)> Fighters(JsonElement guild) => guild.GetProperty("members").EnumerateArray().Select(
            fighter => (Number(fighter, "wonCurrentBossFights"), Number(fighter, "wonTotalBossFights")));
    }

    [Fact]
    public async Task Only_kicked_players_are_told_that_they_were_kicked()
    {
        await using var server = await Start();
        var (admin, kicked, leaver) = (await server.NewPlayer(), await server.NewPlayer(), await server.NewPlayer());
        var guild = await CreateGuild(admin, kicked, leaver);
        await RequireSuccess(admin.Post($"/guilds/{guild}/kickmember/{kicked.Id}", "{}"));
        await RequireSuccess(leaver.Post($"/guilds/{guild}/leave", "{}"));
        // The code 3 tells a player about the kick, and 0 stands for leaving by choice. Both ask
        // with the id of the guild they were in before.
        Assert.Equal((3, 0), (await GetErrorCode(kicked), await GetErrorCode(leaver)));

        // Joining again and then leaving must clear the kick, otherwise the player would be told
        // about it a second time.
        await RequireSuccess(kicked.Post($"/guilds/{guild}/join", "{}"));
        await RequireSuccess(kicked.Post($"/guilds/{guild}/leave", "{}"));
        Assert.Equal(0, await GetErrorCode(kicked));

        // Reads the code from the body without requiring success, because a player without a guild
        // gets the status 404.
        async Task<int> GetErrorCode(Player player) => Number((await player.Get($"/users/{player.Id}/guild?before={guild}")).Body, "errorCode");
    }

    [Fact]
    public async Task A_boss_that_was_removed_from_the_configuration_is_replaced_at_the_next_unlock()
    {
        await using var server = await Start();
        var member = await server.NewPlayer();
        var guild = await CreateGuild(member);
        var route = $"/guilds/{guild}";
        // Exactly the price of the improvement that bosses need.
        await RequireSuccess(member.Post($"{route}/diamond-balance", """{"amount":30}"""));
        await RequireSuccess(member.Post($"{route}/diamond-feature-purchases", """{"featureId":"ImprovementBossFights_0"}"""));
        await RequireSuccess(member.Post($"{route}/unlock-boss-fight", "{}"));

        // The boss announced above, 101 or 102, is missing from the new file, which knows only
        // boss 7.
        server.WriteContent(
            "config/bosses.json",
            """{"cooldownMinutes": 60, "diamondCost": "1", "bosses": [{"id": 7, "killsRequired": 10, "xpRewardTotal": 60}]}""");

        // The server reloads its configuration when a game asks for the versions.
        var key = (await server.ServiceSettings()).GetProperty("apiKey").GetString();
        // Any request for the versions will do, so it is sent without a login. The server isn't
        // restarted in this test.
        await server.Stranger().Get($"/configuration/api/project/{key}/versions");
        var next = Boss(await RequireSuccess(member.Post($"{route}/unlock-boss-fight", "{}")));
        // The fights are counted on, from 1 to 2, although the first boss was never defeated.
        Assert.Equal((7, 2, 0), (next.Id, next.Fight, next.Wins));
        // The new boss is in the configuration, so a further unlock must leave it alone.
        Assert.Equal(next, Boss(await RequireSuccess(member.Post($"{route}/unlock-boss-fight", "{}"))));
    }

    /// <summary>A boss is announced, and a player changes guilds, while the server's clock is a year ahead.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Wait_times_are_corrected_after_the_clock_of_the_server_was_ahead(bool isRestarted)
    {
        // The correction must work both in a server that keeps running and in one that starts only
        // after the clock is right again.
        await using var server = await Start();
        var (admin, other, newcomer) = (await server.NewPlayer(), await server.NewPlayer(), await server.NewPlayer());
        var (guild, previousGuild) = (await CreateGuild(admin), await CreateGuild(other, newcomer));
        // From here to the jump back, the start of the boss and the newcomer's joining time are
        // recorded a year too late.
        server.Time.Jump(TimeSpan.FromDays(365));
        await RequireSuccess(admin.Post($"/guilds/{guild}/diamond-balance", """{"amount":30}"""));
        await RequireSuccess(admin.Post($"/guilds/{guild}/diamond-feature-purchases", """{"featureId":"ImprovementBossFights_0"}"""));
        await RequireSuccess(admin.Post($"/guilds/{guild}/unlock-boss-fight", "{}"));
        await RequireSuccess(newcomer.Post($"/guilds/{previousGuild}/leave", "{}"));
        await RequireSuccess(newcomer.Post($"/guilds/{guild}/join", "{}"));
        // The periodic work runs once under the wrong clock and once after the correction. The
        // results are checked only after the second run.
        await server.RunPeriodicWork();

        server.Time.Jump(TimeSpan.FromDays(-365));
        if (isRestarted)
            await server.Restart();
        (admin.Address, newcomer.Address) = (server.Address, server.Address);
        await server.RunPeriodicWork();
        // The wait is the full configured hour from the corrected time, neither a year nor
        // nothing.
        Assert.Equal(server.Time.Now.UtcDateTime.AddHours(1), Boss(await RequireSuccess(admin.Get($"/guilds/{guild}"))).Start);
        server.Time.Advance(TimeSpan.FromHours(1));
        // The configured wait after a change of guild is 3600 seconds. With the uncorrected
        // joining time the newcomer would still be refused after this hour.
        await RequireSuccess(newcomer.Post($"/guilds/quests/{guild}/1/increment", """{"taskId":0,"score":1}"""));
    }

    [Fact]
    public async Task The_last_contribution_completes_a_quest_and_later_ones_change_nothing()
    {
        await using var server = await Start();
        var (admin, member) = (await server.NewPlayer(), await server.NewPlayer());
        var guild = await CreateGuild(admin, member);
        // Pays exactly for the improvement that multiplies the xp of quests by 1.5.
        await RequireSuccess(admin.Post($"/guilds/{guild}/diamond-balance", """{"amount":10}"""));
        await RequireSuccess(admin.Post($"/guilds/{guild}/diamond-feature-purchases", """{"featureId":"ImprovementQuestRewards_0"}"""));
        var quest = $"/guilds/quests/{guild}/1";

        Assert.False((await RequireSuccess(admin.Get(quest))).GetProperty("isCompleted").GetBoolean());
        await RequireSuccess(admin.Post($"{quest}/increment", """{"taskId":0,"score":4}"""));
        // The task needs 10 and already has 4, so only 6 of this huge score may count. It also
        // must not overflow the sum.
        await RequireSuccess(member.Post($"{quest}/increment", """{"taskId":0,"score":2000000000}"""));
        // Task 1 is still open, so this request succeeds without effect: the guild keeps 0 xp and
        // stays at quest 1.
        await RequireSuccess(member.Post($"{quest}/complete", """{"xpGain":5000}"""));
        Assert.Equal((0, 1), Progress(await RequireSuccess(admin.Get($"/guilds/{guild}"))));

        var done = await RequireSuccess(admin.Post($"{quest}/increment", """{"taskId":1,"score":10}"""));
        Assert.True(done.GetProperty("isCompleted").GetBoolean());
        // One row for each player and task: 4 and 6 for task 0, then 10 for task 1.
        Assert.Equal([4, 6, 10], done.GetProperty("taskContributions").EnumerateArray().Select(row => Number(row, "contribution")));
        await RequireSuccess(member.Post($"{quest}/complete", """{"xpGain":5000}"""));
        await RequireSuccess(member.Post($"{quest}/increment", """{"taskId":1,"score":10}"""));
        // 25 xp times 1.5 is 37.5, rounded to 38 and granted once. The xpGain of 5000 and the late
        // contributions to quest 1 change neither the xp nor the new quest 2.
        Assert.Equal((38, 2), Progress(await RequireSuccess(admin.Get($"/guilds/{guild}"))));

        static (int Xp, int Quest) Progress(JsonElement guild) => (Number(guild, "xp"), Number(guild, "currentQuest"));
    }

    [Fact]
    public async Task Only_players_who_change_guilds_must_wait_before_contributing_to_quests()
    {
        await using var server = await Start();
        var (admin, other, member) = (await server.NewPlayer(), await server.NewPlayer(), await server.NewPlayer());
        var (first, second) = (await CreateGuild(admin, member), await CreateGuild(other, "Forks"));
        const string Contribution = """{"taskId":0,"score":1}""";
        // The first guild of a player requires no wait, so this works directly after joining.
        await RequireSuccess(member.Post($"/guilds/quests/{first}/1/increment", Contribution));
        await RequireSuccess(member.Post($"/guilds/{first}/leave", "{}"));
        await RequireSuccess(member.Post($"/guilds/{second}/join", "{}"));
        // The wait depends on having been in another guild before. It ends after the 3600 seconds
        // of the configuration, which the clock then skips.
        Assert.Equal(403, (await member.Post($"/guilds/quests/{second}/1/increment", Contribution)).Status);
        server.Time.Advance(TimeSpan.FromHours(1));
        await RequireSuccess(member.Post($"/guilds/quests/{second}/1/increment", Contribution));
    }

    [Fact]
    public async Task Prices_come_from_the_configuration_version_that_the_client_uses()
    {
        await using var server = await Start();
        var admin = await server.NewPlayer();
        var guild = await CreateGuild(admin);
        await RequireSuccess(admin.Post($"/guilds/{guild}/diamond-balance", """{"amount":99}"""));
        // The first level now costs 70 instead of 10, and there is a second one for 80. The new
        // prices take effect with the restart.
        server.WriteContent("config/guilds.json", """
            {"progressionConfig": {"levels": [{"m": 3}], "improvements": [
              {"id": "ImprovementQuestRewards", "levels": [{"cost": 70, "effectValue": 2}, {"cost": 80, "effectValue": 3}]}]}}
            """);
        await server.Restart();
        admin.Address = server.Address;

        var feature = $"/guilds/{guild}/diamond-feature-purchases";
        // The client still uses the first configuration, so the purchase costs 10 and leaves 99 -
        // 10 = 89.
        admin.Configuration = 1;
        Assert.Equal(89, Number(await RequireSuccess(admin.Post(feature, """{"featureId":"ImprovementQuestRewards_0"}""")), "diamondBalance"));
        // The second level doesn't exist in the version this client uses, even though the newest
        // one has it.
        Assert.Equal(409, (await admin.Post(feature, """{"featureId":"ImprovementQuestRewards_1"}""")).Status);
        // Without a version the newest configuration applies: 89 - 80 = 9.
        admin.Configuration = null;
        Assert.Equal(9, Number(await RequireSuccess(admin.Post(feature, """{"featureId":"ImprovementQuestRewards_1"}""")), "diamondBalance"));
    }

    [Fact]
    public async Task A_member_can_become_leader_when_the_leader_is_banned_deleted_or_inactive()
    {
        await using var server = await Start();
        var (banned, gone, away, last) = (await server.NewPlayer(), await server.NewPlayer(), await server.NewPlayer(), await server.NewPlayer());
        var guild = await CreateGuild(banned, gone, away);
        var assign = $"/guilds/{guild}/assignleader";

        // The founder is the leader. The ban opens the place at once, without any time of
        // inactivity.
        await server.Ban(banned, Ban.Social);
        await RequireSuccess(gone.Post($"{assign}/{gone.Id}", "{}"));
        // The player who has just taken over is active, so nobody else can replace them.
        Assert.Equal(403, (await away.Post($"{assign}/{away.Id}", "{}")).Status);
        // Deleting the account opens the place again, this time for the third player.
        Assert.Equal(200, (await gone.Delete($"/users/{gone.Id}")).Status);
        await RequireSuccess(away.Post($"{assign}/{away.Id}", "{}"));
        // The banned and the deleted player no longer take up places, so there is room for another
        // member.
        await RequireSuccess(last.Post($"/guilds/{guild}/join", "{}"));

        // The leader must be inactive for 14 days. At 13.9 days the request is still refused, and
        // the next 0.1 days reach the limit exactly.
        server.Time.Advance(TimeSpan.FromDays(13.9));
        Assert.Equal(403, (await last.Post($"{assign}/{last.Id}", "{}")).Status);
        server.Time.Advance(TimeSpan.FromDays(0.1));
        var members = (await RequireSuccess(last.Post($"{assign}/{last.Id}", "{}"))).GetProperty("members").EnumerateArray();
        // The role 1 is the leader. The inactive one stays in the guild as an ordinary member with
        // the role 0.
        Assert.Equal([(away.Id, 0), (last.Id, 1)], members.Select(
            member => (member.GetProperty("user").GetProperty("userID").GetString()!, Number(member.GetProperty("userGuildData"), "role"))));

        // Both kinds of ban remove their player. With the last two members gone, the guild no
        // longer exists for others either.
        await server.Ban(away, Ban.Account);
        await server.Ban(last, Ban.Social);
        Assert.Equal(404, (await (await server.NewPlayer()).Get($"/guilds/{guild}")).Status);
    }

    [Fact]
    public async Task Players_are_banned_and_unbanned_by_editing_bans_json()
    {
        await using var server = await Start();
        var player = await server.NewPlayer();
        await CreateGuild(player);
        var file = Path.Combine(server.DataFolder, "bans.json");
        File.WriteAllText(file, $$"""{"{{player.Id}}": "Social"}""");
        // The file is read later if another program is still writing it.
        using (File.Open(file, FileMode.Open, FileAccess.Write, FileShare.None))
            await server.RunPeriodicWork();
        // The locked file must neither stop the periodic work nor take effect yet.
        Assert.Equal(200, (await player.Get($"/users/{player.Id}/guild")).Status);
        // The time of the file hasn't changed since the failed attempt, so that attempt must not
        // have been remembered as a successful read.
        await server.RunPeriodicWork();
        Assert.Equal(403, (await player.Get($"/users/{player.Id}/guild")).Status);
        File.WriteAllText(file, $$"""{"{{player.Id}}": "None"}""");
        // The server reads the file again only if its time has changed.
        File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddSeconds(5));
        await server.RunPeriodicWork();
        // The ban has removed the player from the guild.
        Assert.Equal(404, (await player.Get($"/users/{player.Id}/guild")).Status);
    }

    /// <summary>
    /// Returns the boss as a tuple, so that tests can compare all its values in one assertion. The
    /// guild must have a boss, because GetProperty throws if there is none to read from.
    /// </summary>
    static (int Id, int Fight, int Wins, DateTime Start) Boss(JsonElement guild)
    {
        var boss = guild.GetProperty("bossFight");
        return (Number(boss, "bossId"), Number(boss, "fightCount"), Number(boss, "wonFights"), boss.GetProperty("startTime").GetDateTime());
    }

    /// <summary>
    /// Throws if the property is missing, has a fraction or doesn't fit into an int, so a test
    /// fails here instead of comparing a wrong value.
    /// </summary>
    static int Number(JsonElement element, string name) => element.GetProperty(name).GetInt32();
}
