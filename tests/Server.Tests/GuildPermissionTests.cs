/*
 * Sends requests to the guild routes as players of different standing and compares the status of
 * each reply with a table. SharedGuild starts one server, founds the guild and gives each role a
 * player before the first test runs. Each test reads the guild as its admin before and after its
 * requests and compares the two texts, so a refused request that still changed something is
 * noticed. A new case must therefore leave the guild as it was, or it would disturb the cases that
 * run after it.
 */
namespace Brindlefog.Server.Tests;

/// <summary>Requests that must be refused. None of them may change the guild, so all tests share one.</summary>
public sealed class GuildPermissionTests(GuildPermissionTests.SharedGuild shared) : IClassFixture<GuildPermissionTests.SharedGuild>
{
    /// <summary>
    /// The numbers are the status of each response without a login, to an outsider, to the admin of another guild, to a member, to a
    /// banned player, and for a guild that doesn't exist. 0 where the request may succeed.
    /// </summary>
    [Theory]
    [InlineData("GET /guilds", "", 401, 0, 0, 0, 0, 0)]
    [InlineData("GET {guild}", "", 401, 0, 0, 0, 0, 404)]
    [InlineData("GET /users/{member}/guild", "", 401, 0, 0, 0, 0, 0)]
    [InlineData("POST {guild}/join", "{}", 401, 409, 409, 409, 403, 404)]
    [InlineData("POST {guild}/leave", "{}", 401, 403, 403, 0, 403, 404)]
    [InlineData("POST {guild}/kickmember/{member}", "{}", 401, 403, 403, 403, 403, 404)]
    [InlineData("POST {guild}/assignleader/{member}", "{}", 401, 403, 403, 403, 403, 404)]
    [InlineData("POST {guild}/profile", """{"name":"Mine","profileData":{profile}}""", 401, 403, 403, 403, 403, 404)]
    [InlineData("POST {guild}/diamond-balance", """{"amount":5}""", 401, 403, 403, 0, 403, 404)]
    [InlineData("POST {guild}/diamond-feature-purchases", """{"amount":0,"featureId":"ImprovementQuestRewards_0"}""", 401, 403, 403, 403, 403, 404)]
    [InlineData("POST {guild}/unlock-boss-fight", """{"bossId":101,"cooldownMinutes":0}""", 401, 403, 403, 403, 403, 404)]
    [InlineData("POST {guild}/won-boss-fights", """{"wonFights":5,"fightNr":1}""", 401, 403, 403, 0, 403, 404)]
    [InlineData("POST {guild}/skip-boss-wait-time", """{"cost":0}""", 401, 403, 403, 403, 403, 404)]
    [InlineData("GET {quest}", "", 401, 403, 403, 0, 403, 404)]
    [InlineData("POST {quest}/increment", """{"taskId":0,"score":5}""", 401, 403, 403, 0, 403, 404)]
    [InlineData("POST {quest}/complete", """{"xpGain":5000}""", 401, 403, 403, 0, 403, 404)]
    [InlineData("GET {chat}/all?limit=150", "", 401, 403, 403, 0, 403, 404)]
    [InlineData("POST {chat}/1/report", "{}", 401, 403, 403, 404, 403, 404)]
    public async Task Guild_routes_are_refused_to_players_without_permission(
        string route, string body, int anonymous, int outsider, int foreignAdmin, int member, int banned, int missingGuild)
    {
        var before = await shared.GetGuild();
        Assert.Equal(anonymous, await GetStatus(shared.Server.Stranger(), shared.Id));
        Assert.Equal(outsider, await GetStatus(shared.Outsider, shared.Id));
        Assert.Equal(foreignAdmin, await GetStatus(shared.ForeignAdmin, shared.Id));
        Assert.Equal(banned, await GetStatus(shared.Banned, shared.Id));
        // The request comes from a real member with an id that no guild has, so the 404 is due to
        // the guild and not to the player.
        Assert.Equal(missingGuild, await GetStatus(shared.Member, "0123456789abcdef"));
        // A 0 for the member means that the request isn't sent at all, since a successful one,
        // such as leaving or donating, would change the shared guild. In the other columns the
        // request is sent and must succeed.
        if (member != 0)
            Assert.Equal(member, await GetStatus(shared.Member, shared.Id));
        Assert.Equal(before, await shared.GetGuild());

        // Sends the route as the given player and returns 0 for the status 200, as in the table.
        // It also checks that the banned player, where a refusal is expected, gets 403 with the
        // error code 1, and that no other reply looks like that. Each 403 must carry an errorCode,
        // because GetProperty throws without it.
        async Task<int> GetStatus(Player player, string id)
        {
            // "POST {guild}/leave" becomes the method POST and the path /guilds/ID/leave, with the
            // id that was passed in.
            var (method, path) = (route.Split(' ')[0], route.Split(' ')[1]);
            // The {member} is OtherMember, so Member's requests to kick or promote concern
            // somebody else.
            path = path.Replace("{guild}", $"/guilds/{id}").Replace("{quest}", $"/guilds/quests/{id}/1")
                .Replace("{chat}", $"/chat/{id}").Replace("{member}", shared.OtherMember.Id);
            var reply = method == "GET" ? await player.Get(path) : await player.Post(path, body.Replace("{profile}", GuildFixture.Profile));
            // The error code 1 tells players that they are banned.
            Assert.Equal(player == shared.Banned && banned != 0, reply is { Status: 403 } && reply.Body.GetProperty("errorCode").GetInt32() == 1);
            return reply.Status == 200 ? 0 : reply.Status;
        }
    }

    /// <summary>
    /// The admin has all permissions, so only the content of the request or the state of the guild
    /// can cause the refusal. The guild owns 99 diamonds, one less than ImprovementMemberCount_0
    /// costs. ImprovementQuestRewards has a single level, so the suffix _1 names none. Form 6
    /// belongs to another emblem collection than the one with id 0. The tasks are 0 and 1, so task
    /// 2 doesn't exist.
    /// </summary>
    [Theory]
    [InlineData("/diamond-balance", """{"amount":0}""", 400)]
    [InlineData("/diamond-balance", """{"amount":-5}""", 400)]
    [InlineData("/diamond-balance", """{"amount":99999999999}""", 400)]
    [InlineData("/diamond-balance", """{"amount":"5"}""", 400)]
    [InlineData("/diamond-balance", "[]", 400)]
    [InlineData("/diamond-feature-purchases", """{"amount":0,"featureId":"ImprovementMemberCount_0"}""", 409)]
    [InlineData("/diamond-feature-purchases", """{"amount":0,"featureId":"ImprovementQuestRewards_1"}""", 409)]
    [InlineData("/diamond-feature-purchases", """{"amount":0,"featureId":"Nonsense"}""", 409)]
    [InlineData("/profile", """{"profileData":{"description":"x"}}""", 400)]
    [InlineData("/profile", """{"profileData":{"description":7,"emblem":{}}}""", 400)]
    [InlineData("/profile", """{"profileData":{"emblem":{"iconIndex":"paw"}}}""", 400)]
    [InlineData("/profile", """{"profileData":{"emblem":{"formIndex":99}}}""", 400)]
    [InlineData("/profile", """{"profileData":{"emblem":{"formIndex":6}}}""", 400)]
    [InlineData("/won-boss-fights", """{"wonFights":-1,"fightNr":1}""", 400)]
    [InlineData("/won-boss-fights", """{"wonFights":2000000000,"fightNr":1}""", 409)]
    [InlineData("/skip-boss-wait-time", """{"cost":0}""", 409)]
    [InlineData("/kickmember/{self}", "{}", 409)]
    [InlineData("/kickmember/999", "{}", 409)]
    [InlineData("/assignleader/999", "{}", 409)]
    [InlineData("/leave", "{}", 409)]
    [InlineData("/quests/{guild}/1/increment", """{"taskId":0,"score":0}""", 400)]
    [InlineData("/quests/{guild}/1/increment", """{"taskId":2,"score":5}""", 400)]
    [InlineData("/quests/{guild}/2/increment", """{"taskId":0,"score":5}""", 400)]
    [InlineData("/quests/{guild}/0", "", 400)]
    public async Task Invalid_or_unaffordable_requests_of_an_admin_are_refused_and_change_nothing(string route, string body, int status)
    {
        var before = await shared.GetGuild();
        // Quest routes carry the guild's id behind /guilds/quests, while the other routes follow
        // the id directly: "/leave" becomes /guilds/ID/leave.
        var path = route.StartsWith("/quests", StringComparison.Ordinal) ? $"/guilds{route}" : $"/guilds/{shared.Id}{route}";
        path = path.Replace("{guild}", shared.Id).Replace("{self}", shared.Admin.Id);
        // A case without a body is sent as GET.
        Assert.Equal(status, (body.Length == 0 ? await shared.Admin.Get(path) : await shared.Admin.Post(path, body)).Status);
        Assert.Equal(before, await shared.GetGuild());
    }

    /// <summary>
    /// As a class fixture it is created once. xUnit awaits InitializeAsync before the first test
    /// and DisposeAsync after the last, so the tests never see the initial null values.
    /// </summary>
    public sealed class SharedGuild : IAsyncLifetime
    {
        internal RunningServer Server { get; private set; } = null!;

        internal string Id { get; private set; } = "";

        internal Player Admin { get; private set; } = null!;

        /// <summary>
        /// Sends the requests in the member column, while OtherMember is only the target of kicks
        /// and promotions.
        /// </summary>
        internal Player Member { get; private set; } = null!;

        internal Player OtherMember { get; private set; } = null!;

        internal Player ForeignAdmin { get; private set; } = null!;

        internal Player Banned { get; private set; } = null!;

        internal Player Outsider { get; private set; } = null!;

        public async ValueTask InitializeAsync()
        {
            Server = await GuildFixture.Start();
            (Admin, Member, OtherMember) = (await Server.NewPlayer(), await Server.NewPlayer(), await Server.NewPlayer());
            (ForeignAdmin, Banned, Outsider) = (await Server.NewPlayer(), await Server.NewPlayer(), await Server.NewPlayer());
            // The first player is the founder and so the admin. The three fill the guild's places,
            // which is why the outsider's request to join gets 409.
            Id = await GuildFixture.CreateGuild(Admin, Member, OtherMember);
            // Makes ForeignAdmin an admin, but of a guild in which that role must not help with
            // the shared one.
            await GuildFixture.CreateGuild(ForeignAdmin, "Forks");
            // The banned player is in no guild, so the cases with 403 on joining show the effect
            // of the ban alone.
            await Server.Ban(Banned, Ban.Social);
            // The amount must stay below 100, or the purchase that is expected to be unaffordable
            // would succeed and change the guild.
            await GuildFixture.RequireSuccess(Admin.Post($"/guilds/{Id}/diamond-balance", """{"amount":99}"""));
        }

        public ValueTask DisposeAsync() => Server.DisposeAsync();

        /// <summary>
        /// Returns the raw text, so a change in any field of the reply shows up in the comparison.
        /// </summary>
        internal async Task<string> GetGuild() => (await Admin.Get($"/guilds/{Id}")).Text;
    }
}
