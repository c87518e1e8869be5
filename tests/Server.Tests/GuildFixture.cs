/*
 * Prepares a server and guilds for the guild tests. Start puts two small configurations into a
 * running server and restarts it so that they take effect. CreateGuild then founds a guild over
 * HTTP and lets further players join, and RequireSuccess ends a test at once if a request it
 * depends on fails. The tests calculate their expected balances, xp and waiting times from the
 * numbers in these configurations, so a change here must be followed there.
 */
using System.Text.Json;

namespace Brindlefog.Server.Tests;

/// <summary>Guilds with few places and low prices, so that tests soon reach the limits.</summary>
static class GuildFixture
{
    /// <summary>
    /// Each index must exist in the emblem collection 0 of the configuration below, for example
    /// icon 2 and pattern 3.
    /// </summary>
    public const string Profile =
        """{"description":"Cake counts.","emblem":{"formIndex":1,"iconIndex":2,"patternIndex":3,"baseColor":4,"patternColor":5,"frameColor":0}}""";

    /// <summary>
    /// Form 6 exists only in the collection 1. The quest's 25 xp times the effect 1.5 give 37.5,
    /// which the tests see as 38.
    /// </summary>
    const string Guilds = """
        {
          "autoAssignAdmin_OldAdmin_MinInactiveDays": 14, "autoAssignAdmin_NewAdmin_MaxInactiveDays": 3,
          "progressionConfig": {
            "levels": [{"x": 0, "m": 3}, {"x": 50, "m": 4}],
            "improvements": [
              {"id": "ImprovementMemberCount", "levels": [{"cost": 100, "effectValue": 1}, {"cost": 200, "effectValue": 2}]},
              {"id": "ImprovementQuestRewards", "levels": [{"cost": 10, "effectValue": 1.5}]},
              {"id": "ImprovementBossFights", "levels": [{"cost": 30, "effectValue": 1}]}
            ]
          },
          "emblems": {"emblemCollections": [
            {"id": 0, "forms": [{"id": 0}, {"id": 1}], "icons": [{"id": 0}, {"id": 2}], "patterns": [{"id": 0}, {"id": 3}],
              "colorPalettes": [{"id": 0}, {"id": 4}, {"id": 5}]},
            {"id": 1, "forms": [{"id": 6}]}
          ]},
          "chatConfig": {"spamObservationTimeSpanInSeconds": 10, "maxAllowedMessagesInObservationTimeframe": 3, "spamBlockDurationInSeconds": 30},
          "questsConfig": {
            "newMemberTimeOut": 3600, "tasksPerQuest": 2, "xpPerQuest": 25,
            "questGeneratorConfigs": [{"maxQuestID": 9, "allowedTasks": [0, 1], "allowedTaskRewards": [0], "allowedQuestRewards": [0]}],
            "globalQuestRewardPool": [{}], "globalTaskRewardPool": [{}],
            "globalTaskPool": [{"trackedStatistic": "SpinWheel", "requiredAmount": 10}, {"trackedStatistic": "UsePortal", "requiredAmount": 10}]
          }
        }
        """;

    /// <summary>
    /// With 40 minutes left to wait, "Minutes / 2" gives a price of 20 diamonds.
    /// </summary>
    const string Bosses = """
        {
          "cooldownMinutes": 60, "diamondCost": "Minutes / 2", "maxKillsPerFight": 20,
          "bosses": [{"id": 101, "killsRequired": 10, "xpRewardTotal": 60}, {"id": 102, "killsRequired": 10, "xpRewardTotal": 60}]
        }
        """;

    /// <summary>
    /// The caller disposes the server.
    /// </summary>
    public static async Task<RunningServer> Start()
    {
        var server = await RunningServer.Start();
        server.WriteContent("config/guilds.json", Guilds);
        server.WriteContent("config/bosses.json", Bosses);
        await server.Restart();
        return server;
    }

    /// <summary>
    /// The name goes into the JSON as it is, so it must not need escaping.
    /// </summary>
    public static async Task<string> CreateGuild(Player founder, string name = "Spoons") =>
        (await RequireSuccess(founder.Post("/guilds", $$"""{"name":"{{name}}","profileData":{{Profile}}}"""))).GetProperty("guildID").GetString()!;

    /// <summary>The first player founds the guild, the others join.</summary>
    public static async Task<string> CreateGuild(params Player[] members)
    {
        // A single player selects the overload with the name, because C# prefers it to one that
        // needs its params array expanded. Otherwise this method would call itself forever.
        var guild = await CreateGuild(members[0]);
        foreach (var member in members.Skip(1))
            await RequireSuccess(member.Post($"/guilds/{guild}/join", "{}"));
        return guild;
    }

    /// <summary>
    /// The message shows the status and text of the refused reply, which a bare comparison of
    /// numbers would hide.
    /// </summary>
    public static async Task<JsonElement> RequireSuccess(Task<Reply> request)
    {
        var reply = await request;
        Assert.True(reply.Status == 200, $"{reply.Status} {reply.Text}");
        return reply.Body;
    }
}
