/*
 * Simulates hours to weeks in a valley and checks how neighbours progress, chat, join, lead and
 * stay away after kicks. Each test starts its own DaysRun, moves time with Simulate and reads
 * guilds, members and chat back as JSON. Some tests act in between, either as the player through
 * PostToGuild or directly in the database. The order of these steps matters, since the checks
 * compare the state before and after a stretch of simulated time.
 */
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Brindlefog.Server.Tests;

public class NeighbourSimulationTests
{
    [Fact]
    public async Task During_a_week_guilds_progress_evenly_none_disappears_and_no_chat_line_repeats()
    {
        await using var valley = await DaysRun.Start();
        await valley.Simulate(TimeSpan.FromMinutes(10));
        // Taken after ten minutes, so that xp which guilds have from the start doesn't count as
        // progress of the week.
        var before = (await valley.Guilds()).ToDictionary(Id, Xp);
        await valley.Simulate(TimeSpan.FromDays(7));

        var guilds = await valley.Guilds();
        // Both id lists are sorted, so guilds may change places in the ranking, but none may
        // vanish or be added.
        Assert.Equal(before.Keys.Order(), guilds.Select(Id).Order());
        Assert.All(guilds, guild => Assert.InRange(Xp(guild) - before[Id(guild)], 200, 2500));
        Assert.All(guilds, guild => Assert.InRange(guild.GetProperty("members").GetArrayLength(), 5, 13));

        var members = (await valley.Find(valley.Guild)).GetProperty("members").EnumerateArray().Select(member => member.GetProperty("userGuildData")).ToList();
        // Exactly one member may have role 1, and it must be the player.
        Assert.Equal(valley.Player.Id, Assert.Single(members, member => member.GetProperty("role").GetInt32() == 1).GetProperty("userID").GetString());
        var texts = (await valley.Chat())
            .Where(message => message.GetProperty("userID").GetString() != valley.Player.Id)
            .Select(message => message.GetProperty("message").GetString())
            .ToList();
        Assert.InRange(texts.Count, 30, 200);
        // Compares the whole week, so a line may not return even days later.
        Assert.Equal(texts.Count, texts.Distinct().Count());
        Assert.DoesNotContain(texts, text => text!.Contains('{'));
    }

    [Fact]
    public async Task Neighbour_guilds_have_a_history_when_the_server_starts_for_the_first_time()
    {
        await using var valley = await DaysRun.Start();
        await valley.Simulate(TimeSpan.FromMinutes(10));
        var members = (await valley.Find(Id((await valley.Guilds())[0]))).GetProperty("members").EnumerateArray().ToList();
        Assert.All(members, member => Assert.True(member.GetProperty("wonTotalBossFights").GetInt32() > 0));
        // Members who all got the same login time would give a distinct count of 1 and fail here.
        Assert.Equal(members.Count, members.Select(member => member.GetProperty("lastLoginAt").GetDateTime()).Distinct().Count());
    }

    [Fact]
    public async Task Neighbours_were_last_seen_when_they_joined_or_when_they_last_wrote_in_the_chat()
    {
        await using var valley = await DaysRun.Start();
        await valley.Simulate(TimeSpan.FromMinutes(40));
        // Maps each member, the player included, to the time of the last login.
        var seen = (await valley.Find(valley.Guild)).GetProperty("members").EnumerateArray()
            .ToDictionary(member => member.GetProperty("user").GetProperty("userID").GetString()!, member => member.GetProperty("lastLoginAt").GetDateTime());
        // The player was there first, so nobody can have been seen earlier. The player's own entry
        // passes because equal times are allowed.
        Assert.All(seen.Values, time => Assert.True(time >= seen[valley.Player.Id]));
        var messages = await valley.Chat();
        Assert.NotEmpty(messages);
        // A message proves that its author was there, so the login time must not be older than the
        // message. The lookup throws for an author who is not a member, so each author must still
        // be in the guild.
        Assert.All(messages, message => Assert.True(
            seen[message.GetProperty("userID").GetString()!] >= message.GetProperty("timestamp").GetDateTime()));
    }

    [Fact]
    public async Task After_a_month_offline_other_guilds_are_not_far_ahead_and_players_still_lead_their_own()
    {
        await using var valley = await DaysRun.Start();
        await valley.Simulate(TimeSpan.FromDays(1));
        var before = (await valley.Guilds()).ToDictionary(Id, Xp);
        await valley.Simulate(TimeSpan.FromDays(30), isHere: false);

        // Thirty days without the player may bring at most 2000 xp, while the test of one week
        // allows 2500 for seven days.
        Assert.All(await valley.Guilds(), guild => Assert.InRange(Xp(guild) - before[Id(guild)], 0, 2000));
        var members = (await valley.Find(valley.Guild)).GetProperty("members").EnumerateArray().ToList();
        Assert.True(members.Count > 3);
        // Expects the leader as the first member, which lets the check below skip exactly the
        // player.
        Assert.Equal(1, members[0].GetProperty("userGuildData").GetProperty("role").GetInt32());
        var latest = (await valley.Chat())[^1].GetProperty("timestamp").GetDateTime();
        // A guild may be silent for some days.
        Assert.All(members.Skip(1), member => Assert.InRange(latest - member.GetProperty("lastLoginAt").GetDateTime(), TimeSpan.FromDays(-7), TimeSpan.FromDays(7)));
    }

    [Fact]
    public async Task Neighbour_guilds_do_not_overtake_a_leading_guild_of_a_player()
    {
        await using var valley = await DaysRun.Start();
        await valley.Simulate(TimeSpan.FromMinutes(10));
        // Changes the scores behind the server's back. The update has no WHERE, so each guild gets
        // a value: 4700 for the player's and 4195 for the others. Pooling is off so that the file
        // is closed again before the simulation goes on.
        using (var db = new SqliteConnection($"Data Source={Path.Combine(valley.DataFolder, "server.db")};Pooling=False"))
        {
            db.Open();
            using var command = db.CreateCommand();
            // The next kill of any neighbour beats a boss, which brings more than the 505 that their guilds are behind.
            command.CommandText = "UPDATE guilds SET xp = iif(id = $guild, 4700, 4195), wins = 10000, boss_start = 0";
            command.Parameters.AddWithValue("$guild", valley.Guild);
            command.ExecuteNonQuery();
        }
        // The short first stretch catches a guild that overtakes with its very next boss, which a
        // single check after five days could miss if the order had changed back by then.
        await valley.Simulate(TimeSpan.FromHours(2));
        Assert.Equal(valley.Guild, Id((await valley.Guilds())[0]));
        await valley.Simulate(TimeSpan.FromDays(5));
        Assert.Equal(valley.Guild, Id((await valley.Guilds())[0]));
    }

    [Fact]
    public async Task Kicked_neighbours_are_replaced_only_after_a_day_and_never_after_three_kicks()
    {
        await using var valley = await DaysRun.Start();
        await valley.Simulate(TimeSpan.FromMinutes(10));
        var kickCount = 0;
        // Counts kicks, not rounds, and one round kicks all neighbours who are there. With two in
        // each round the count goes from 0 to 2 to 4, and the loop ends after the second.
        while (kickCount < 3)
        {
            var neighbours = await GetNeighbours(valley);
            Assert.NotEmpty(neighbours);
            foreach (var neighbour in neighbours)
            {
                await PostToGuild(valley, $"kickmember/{neighbour}");
                kickCount++;
            }
            // After 23 hours the places must still be empty. Two hours later, 25 hours after the
            // kicks, the next round demands new neighbours, so the replacement has to arrive
            // between these two moments.
            await valley.Simulate(TimeSpan.FromHours(23));
            Assert.Empty(await GetNeighbours(valley));
            await valley.Simulate(TimeSpan.FromHours(2));
        }
        // With the 25 hours of the last round, 73 hours have now passed since the last kick, far
        // more than any replacement before needed.
        await valley.Simulate(TimeSpan.FromDays(2));
        Assert.Empty(await GetNeighbours(valley));
    }

    [Fact]
    public async Task A_neighbour_as_leader_skips_the_boss_wait_after_a_donation_and_returns_the_leadership()
    {
        await using var valley = await DaysRun.Start();
        await valley.Simulate(TimeSpan.FromMinutes(30));
        // The player pays, buys the feature and unlocks the boss fight while still the leader, and
        // only then hands the role to a neighbour.
        await PostToGuild(valley, "diamond-balance", "{\"amount\":400}");
        await PostToGuild(valley, "diamond-feature-purchases", "{\"featureId\":\"ImprovementBossFights_0\"}");
        await PostToGuild(valley, "unlock-boss-fight");
        await PostToGuild(valley, $"assignleader/{(await GetNeighbours(valley))[0]}");
        // The donation of 1 is too small to change anything here and serves to read the planned
        // start. The 500 that follow must make the neighbour bring the start forward.
        var startWithoutSkip = Start(await PostToGuild(valley, "diamond-balance", "{\"amount\":1}"));
        Assert.True(Start(await PostToGuild(valley, "diamond-balance", "{\"amount\":500}")) < startWithoutSkip);

        await valley.Simulate(TimeSpan.FromDays(1));
        // Single throws unless exactly one member leads, so the role must have moved back and not
        // been given twice.
        var leader = (await valley.Find(valley.Guild)).GetProperty("members").EnumerateArray()
            .Select(member => member.GetProperty("userGuildData"))
            .Single(member => member.GetProperty("role").GetInt32() == 1);
        Assert.Equal(valley.Player.Id, leader.GetProperty("userID").GetString());

        static DateTime Start(JsonElement guild) => guild.GetProperty("bossFight").GetProperty("startTime").GetDateTime();
    }

    /// <summary>
    /// Returns the user ids of all members but the player, read anew from the server at each call.
    /// </summary>
    static async Task<List<string>> GetNeighbours(DaysRun valley) =>
    [
        .. (await valley.Find(valley.Guild)).GetProperty("members").EnumerateArray()
            .Select(member => member.GetProperty("user").GetProperty("userID").GetString()!).Where(id => id != valley.Player.Id),
    ];

    /// <summary>
    /// Acts as the player and fails the test at once if the server refuses, so that a failed
    /// preparation is not mistaken for wrong behaviour of the neighbours.
    /// </summary>
    static Task<JsonElement> PostToGuild(DaysRun valley, string action, string body = "{}") =>
        GuildFixture.RequireSuccess(valley.Player.Post($"/guilds/{valley.Guild}/{action}", body));

    static string Id(JsonElement guild) => guild.GetProperty("guildID").GetString()!;

    static int Xp(JsonElement guild) => guild.GetProperty("xp").GetInt32();
}
