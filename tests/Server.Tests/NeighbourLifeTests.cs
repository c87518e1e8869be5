/*
 * Lets simulated days pass in a valley with neighbours and checks what they did to the guilds, the
 * members and the chat. Each test starts its own WeekRun, moves it on with Pass and reads the
 * state back as JSON, so no test depends on another. Where progress matters, a first Pass comes
 * before the baseline, and guilds are matched by their id because their place in the list may
 * change.
 */
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Brindlefog.Server.Tests;

public class NeighbourLifeTests
{
    [Fact]
    public async Task In_a_week_no_guild_runs_away_none_dies_and_nobody_repeats_himself()
    {
        await using var valley = await WeekRun.Start();
        await valley.Pass(TimeSpan.FromMinutes(10));
        // The baseline holds the xp after ten minutes, so the limits below apply to the gain of
        // the week alone: a guild with 1000 xp now must have 1200 to 3500 at the end.
        var before = (await valley.Guilds()).ToDictionary(Id, Xp);
        await valley.Pass(TimeSpan.FromDays(7));

        var guilds = await valley.Guilds();
        Assert.Equal(before.Keys.Order(), guilds.Select(Id).Order());
        Assert.All(guilds, guild => Assert.InRange(Xp(guild) - before[Id(guild)], 200, 2500));
        Assert.All(guilds, guild => Assert.InRange(guild.GetProperty("members").GetArrayLength(), 5, 13));

        var own = (await valley.Find(valley.Guild)).GetProperty("members").EnumerateArray().Select(member => member.GetProperty("userGuildData")).ToList();
        // Assert.Single fails for no leader as well as for two, and returns the one it found, so
        // this also proves that no neighbour took the role from the player.
        Assert.Equal(valley.Player.Id, Assert.Single(own, member => member.GetProperty("role").GetInt32() == 1).GetProperty("userID").GetString());
        var said = (await valley.Chat()).Where(message => message.GetProperty("userID").GetString() != valley.Player.Id).Select(message => message.GetProperty("message").GetString()).ToList();
        Assert.InRange(said.Count, 30, 200);
        Assert.Equal(said.Count, said.Distinct().Count());
        // A brace in a message would point to a template whose placeholder was not filled.
        Assert.DoesNotContain(said, text => text!.Contains('{'));
    }

    [Fact]
    public async Task Old_guilds_have_a_past_when_the_server_begins()
    {
        await using var valley = await WeekRun.Start();
        await valley.Pass(TimeSpan.FromMinutes(10));
        var members = (await valley.Find(Id((await valley.Guilds())[0]))).GetProperty("members").EnumerateArray().ToList();
        Assert.All(members, member => Assert.True(member.GetProperty("wonTotalBossFights").GetInt32() > 0));
        // Equal counts mean that no two members share a login time, as they would if all had been
        // given the same one at the start.
        Assert.Equal(members.Count, members.Select(member => member.GetProperty("lastLoginAt").GetDateTime()).Distinct().Count());
    }

    [Fact]
    public async Task Who_comes_back_after_a_month_finds_the_same_valley_and_the_own_chair()
    {
        await using var valley = await WeekRun.Start();
        await valley.Pass(TimeSpan.FromDays(1));
        var before = (await valley.Guilds()).ToDictionary(Id, Xp);
        await valley.Pass(TimeSpan.FromDays(30), isHere: false);

        // The month away may bring a guild at most 2000 xp, less than the 2500 that a single week
        // may bring while the player is here. The lower limit of 0 means that no guild loses xp.
        Assert.All(await valley.Guilds(), guild => Assert.InRange(Xp(guild) - before[Id(guild)], 0, 2000));
        var members = (await valley.Find(valley.Guild)).GetProperty("members").EnumerateArray().ToList();
        Assert.True(members.Count > 3);
        Assert.Equal(1, members[0].GetProperty("userGuildData").GetProperty("role").GetInt32());
        // Takes the last message as the newest, so it relies on the chat being listed from old to
        // new.
        var latest = (await valley.Chat())[^1].GetProperty("timestamp").GetDateTime();
        // A guild may be silent for some days.
        Assert.All(members.Skip(1), member => Assert.InRange(latest - member.GetProperty("lastLoginAt").GetDateTime(), TimeSpan.FromDays(-7), TimeSpan.FromDays(7)));
    }

    [Fact]
    public async Task Neighbours_dont_take_the_first_place_from_people()
    {
        await using var valley = await WeekRun.Start();
        await valley.Pass(TimeSpan.FromMinutes(10));
        // Writes straight to the server's database, because the lead has to exist without being
        // earned. Without pooling, disposing the connection really closes the file instead of
        // keeping it open beside the server.
        using (var db = new SqliteConnection($"Data Source={Path.Combine(valley.DataFolder, "server.db")};Pooling=False"))
        {
            db.Open();
            using var command = db.CreateCommand();
            command.CommandText = "UPDATE guilds SET xp = 4700 WHERE id = $guild";
            command.Parameters.AddWithValue("$guild", valley.Guild);
            command.ExecuteNonQuery();
        }
        await valley.Pass(TimeSpan.FromDays(5));
        // The first guild in the list counts as first place.
        Assert.Equal(valley.Guild, Id((await valley.Guilds())[0]));
    }

    [Fact]
    public async Task Whoever_throws_out_three_neighbours_is_left_alone()
    {
        await using var valley = await WeekRun.Start();
        for (var count = 0; count < 3; count++)
        {
            await valley.Pass(TimeSpan.FromHours(1));
            foreach (var neighbour in await Neighbours())
                Assert.Equal(200, (await valley.Player.Post($"/guilds/{valley.Guild}/kickmember/{neighbour}", "{}")).Status);
        }
        await valley.Pass(TimeSpan.FromDays(1));
        Assert.Empty(await Neighbours());

        // Asks the server again at each call, so it sees who joined or left since the last one.
        // The result is a finished list, which the kicks in the loop above don't change.
        async Task<List<string>> Neighbours() =>
        [
            .. (await valley.Find(valley.Guild)).GetProperty("members").EnumerateArray()
                .Select(member => member.GetProperty("user").GetProperty("userID").GetString()!).Where(id => id != valley.Player.Id),
        ];
    }

    static string Id(JsonElement guild) => guild.GetProperty("guildID").GetString()!;

    static int Xp(JsonElement guild) => guild.GetProperty("xp").GetInt32();
}
