/*
 * Serves the requests to list, found, join, run and leave guilds, and to work on their quests and
 * bosses. Map ties each route to one method here. Reads pass through Read, which turns a missing
 * result into a 404. Changes pass through Change, ChangeQuest or directly to
 * IdempotentWrites.OnceThenRead, which skips the work of a repeated request and then reads the
 * state in a separate step. Rules and bodies are fetched before the write starts, while checks
 * that depend on stored data, such as bans, membership and the admin role, run inside it next to
 * the change that they guard.
 */
using System.Security.Cryptography;
using System.Text.Json.Serialization;
using Brindlefog.Guilds;

namespace Brindlefog.Server;

/// <summary>
/// The routes of the guilds. The server decides who may do what, what it costs and what it brings, whatever a request says. The
/// response to a change is the new state.
/// </summary>
sealed class Guilds(Database database, IdempotentWrites writes, GuildRulesCache rulesCache, ChatRooms chat, TimeProvider time)
{
    /// <summary>
    /// A page of exactly 200 is allowed. A larger limit is refused, not cut down.
    /// </summary>
    const int MaxPageSize = 200;
    /// <summary>
    /// Counted in chars, not bytes. A description of exactly 1,000 still passes.
    /// </summary>
    const int MaxDescriptionLength = 1_000;

    /// <summary>
    /// Static, because an instance is only needed once a request arrives: each handler receives
    /// Guilds and Caller as parameters. A handler that throws ApiException relies on the error
    /// middleware for its response.
    /// </summary>
    public static void Map(IEndpointRouteBuilder routes)
    {
        // A route with a Caller requires a login, even if it doesn't use the caller.
        routes.MapGet("/users/{player:int}/guild", (int player, string? before, Caller caller, Guilds guilds) => guilds.GetGuildOfPlayer(caller, player, before));
        var group = routes.MapGroup("/guilds");
        // Without parameters the first 60 guilds are returned. Both numbers are checked in List.
        group.MapGet("", (int? offset, int? limit, Caller _, Guilds guilds) => guilds.List(offset ?? 0, limit ?? 60));
        group.MapPost("", (Caller caller, Guilds guilds) => guilds.Create(caller));

        var one = group.MapGroup("/{id}");
        one.MapGet("", (string id, Caller _, Guilds guilds) => guilds.Get(id));
        one.MapPost("/join", (string id, Caller caller, Guilds guilds) => guilds.Join(caller, id));
        one.MapPost("/leave", (string id, Caller caller, Guilds guilds) => guilds.Leave(caller, id));
        // The int constraint also accepts a negative number, which the ids of neighbours need.
        // Text that isn't a number doesn't match the route at all.
        one.MapPost("/kickmember/{player:int}", (string id, int player, Caller caller, Guilds guilds) => guilds.Kick(caller, id, player));
        one.MapPost("/assignleader/{player:int}", (string id, int player, Caller caller, Guilds guilds) => guilds.AssignLeader(caller, id, player));
        one.MapPost("/profile", (string id, Caller caller, Guilds guilds) => guilds.ChangeProfile(caller, id));
        one.MapPost("/diamond-balance", (string id, Caller caller, Guilds guilds) => guilds.Donate(caller, id));
        one.MapPost("/diamond-feature-purchases", (string id, Caller caller, Guilds guilds) => guilds.Buy(caller, id));
        one.MapPost("/unlock-boss-fight", (string id, Caller caller, Guilds guilds) => guilds.UnlockBosses(caller, id));
        one.MapPost("/won-boss-fights", (string id, Caller caller, Guilds guilds) => guilds.AddKills(caller, id));
        one.MapPost("/skip-boss-wait-time", (string id, Caller caller, Guilds guilds) => guilds.SkipBossWait(caller, id));

        var quest = group.MapGroup("/quests/{id}/{quest:long}");
        quest.MapGet("", (string id, long quest, Caller caller, Guilds guilds) => guilds.GetQuest(caller, id, quest));
        quest.MapPost("/increment", (string id, long quest, Caller caller, Guilds guilds) => guilds.Contribute(caller, id, quest));
        quest.MapPost("/complete", (string id, long quest, Caller caller, Guilds guilds) => guilds.Complete(caller, id, quest));
    }

    /// <summary>
    /// A limit of 0 is valid. A negative offset or limit is refused before the database is asked.
    /// </summary>
    JsonResponse List(int offset, int limit) => offset < 0 || limit is < 0 or > MaxPageSize
        ? throw ApiException.BadRequest("There is no such page.")
        : Read(db => GuildResponses.List(db, offset, limit));

    JsonResponse Get(string id) => Read(db => GuildResponses.Find(db, id, time.GetUtcNow()));

    /// <summary>Banned players can read about others. When they ask for their own guild, they learn of the ban.</summary>
    /// <param name="previousGuild">The last guild that the player's game knows. Needed to tell whether the player was kicked from it.</param>
    JsonResponse GetGuildOfPlayer(Caller caller, int player, string? previousGuild) => Read(db =>
    {
        // This has to come before the lookup, or a banned player would get the guild instead of
        // the ban.
        if (player == caller.Player)
            SocialBan.ThrowIfBanned(db, player);
        // Current membership comes first: someone who was kicked from one guild and is now in
        // another gets the new guild, not the message about the old one.
        if (GuildResponses.Find(db, Member.Find(db, player)?.Guild, time.GetUtcNow()) is { } guild)
            return guild;
        // Both outcomes are a 404, but the one for a kicked player carries the code
        // NoLongerMember. The null becomes the plain 404 in Read.
        return db.Value<bool>($"SELECT EXISTS(SELECT 1 FROM thrown_out WHERE guild = {previousGuild} AND player = {player})")
            ? throw ApiException.KickedFromGuild()
            : null;
    });

    /// <summary>
    /// The emblem and the name are checked before the write, because they depend only on the
    /// request and the rules. Membership can change in between, so it is checked inside the write.
    /// </summary>
    Task<JsonResponse> Create(Caller caller)
    {
        var rules = rulesCache.For(caller);
        var body = caller.Read<ProfileBody>();
        var profile = Validate(body.Profile);
        // A new guild has bought nothing, so only emblems that need no purchase pass.
        if (!rules.AllowsEmblem(profile.Emblem, purchases: []))
            throw ApiException.BadRequest("This emblem isn't available to new guilds.");
        if (!GuildName.IsValid(body.Name))
            throw ApiException.BadRequest("The name of the guild is invalid.");
        // A repeated request skips the work, so it doesn't fail with "already in a guild" because
        // of its own first attempt. The response finds the guild through the caller's membership,
        // because the id is made inside the work and a repeat never learns it.
        return writes.OnceThenRead(
            caller,
            db =>
            {
                ThrowIfInGuild(db, caller.Player);
                Create(db, caller.Player, body.Name!, profile, time.GetUtcNow());
            },
            db => GuildResponses.FindOrEmpty(db, Member.Find(db, caller.Player)?.Guild, time.GetUtcNow()));
    }

    /// <summary>The id is random, because saves remember rewards by it. A counter would use ids again if the server lost its data.</summary>
    public static string Create(Connection db, int player, string name, PublicGuildData profile, DateTimeOffset now)
    {
        // 16 hexadecimal digits are 64 random bits.
        var id = RandomNumberGenerator.GetHexString(16, lowercase: true);
        db.Execute($"""
            INSERT INTO guilds(id, name, profile, creator, created) VALUES({id}, {name}, {JsonResponse.Serialize(profile)}, {player}, {now.ToUnixTimeMilliseconds()})
            """);
        // Adds the founder as admin, counts the join and records the event. It doesn't check for
        // an existing membership, so callers have to do that first.
        Member.Add(db, id, player, isAdmin: true, now);
        return id;
    }

    Task<JsonResponse> Join(Caller caller, string id)
    {
        var rules = rulesCache.For(caller);
        return Change(caller, id, db =>
        {
            var guild = Guild.Get(db, id);
            ThrowIfInGuild(db, caller.Player);
            // Counted in the same write that adds the member. With a maximum of 30, the 30th
            // player gets in and the 31st is refused.
            if (Member.Count(db, id) >= rules.MaxMembers(guild))
                throw ApiException.Conflict("The guild is full.");
            Member.Add(db, id, caller.Player, isAdmin: false, time.GetUtcNow());
            // Forgets an earlier kick. Otherwise a player who came back and later left by choice
            // would be told that he was kicked.
            db.Execute($"DELETE FROM thrown_out WHERE guild = {id} AND player = {caller.Player}");
        });
    }

    async Task<JsonResponse> Leave(Caller caller, string id)
    {
        var response = await writes.OnceThenRead(
            caller,
            db =>
            {
                SocialBan.ThrowIfBanned(db, caller.Player);
                // The result isn't used: the call is there for its checks, and the lookup of the
                // member below relies on them.
                Guild.Get(db, id, caller.Player);
                // An admin who is the last member may leave. Member.Remove then deletes the guild,
                // which is why the response is read with FindOrEmpty.
                if (Member.Find(db, caller.Player)!.IsAdmin && Member.Count(db, id) > 1)
                    throw ApiException.Conflict("The admin has to make another member admin before leaving.");
                Member.Remove(db, caller.Player);
            },
            db => GuildResponses.FindOrEmpty(db, id, time.GetUtcNow()));
        // Runs only after the write succeeded, so a refused request leaves the player in the chat.
        // A repeated request gets here too.
        chat.LeaveRoom(caller.Player);
        return response;
    }

    async Task<JsonResponse> Kick(Caller caller, string id, int player)
    {
        var response = await Change(caller, id, db =>
        {
            // Only the admin gets past this line, and he can't remove himself, so a kick never
            // empties the guild.
            Guild.Get(db, id, caller.Player, asAdmin: true);
            ThrowIfNotMember(db, id, player);
            if (player == caller.Player)
                throw ApiException.Conflict("The admin can't remove himself.");
            Member.Remove(db, player);
            // GetGuildOfPlayer reads this row to tell the player of the kick. A second kick from
            // the same guild replaces the row instead of failing.
            db.Execute($"INSERT OR REPLACE INTO thrown_out(guild, player, happened) VALUES({id}, {player}, {time.GetUtcNow().ToUnixTimeMilliseconds()})");
        });
        chat.LeaveRoom(player);
        return response;
    }

    /// <summary>
    /// Called when the admin hands the guild over. If there is no admin, or if the admin has been away for too long, every member's
    /// game calls it.
    /// </summary>
    Task<JsonResponse> AssignLeader(Caller caller, string id, int player)
    {
        var rules = rulesCache.For(caller);
        return Change(caller, id, db =>
        {
            Guild.Get(db, id, caller.Player);
            ThrowIfNotMember(db, id, player);
            var isAdmin = Member.Find(db, caller.Player)!.IsAdmin;
            // When several games call this at once, the first call that appoints an active member
            // makes the later ones of ordinary members end here. For example, if member 7 names
            // neighbour -3, then 7 becomes admin; if he names member 9, it is 9; if the admin
            // names -3, it is -3. MakeAdmin sets the flag of every member in one statement, so the
            // old admin loses the role at the same moment.
            if (!isAdmin && HasAdmin(db, rules, id))
                throw ApiException.Forbidden("Only the admin can choose another one.");

            // A neighbour only becomes admin if the current admin chooses one.
            Member.MakeAdmin(db, id, isAdmin || player > 0 ? player : caller.Player);
        });
    }

    /// <summary>Neighbours, who have negative ids, count as present, because they are only away while the server is off.</summary>
    bool HasAdmin(Connection db, GuildRules rules, string guild) => db.First(
        $"SELECT player, seen FROM members JOIN players ON players.id = player WHERE guild = {guild} AND is_admin",
        row => row.GetInt32(0) < 0 || !rules.Guilds.IsInactive(TimeStamp.Read(row.GetInt64(1)), time.GetUtcNow().UtcDateTime));

    /// <summary>Changes everything but the name.</summary>
    Task<JsonResponse> ChangeProfile(Caller caller, string id)
    {
        // The name in the body is ignored. The profile is validated here, before the write, but
        // the emblem can only be checked once the guild's purchases are loaded.
        var (rules, profile) = (rulesCache.For(caller), Validate(caller.Read<ProfileBody>().Profile));
        return Change(caller, id, db =>
        {
            var guild = Guild.Get(db, id, caller.Player, asAdmin: true);
            if (!rules.AllowsEmblem(profile.Emblem, guild.Purchases))
                throw ApiException.BadRequest("This emblem isn't available to the guild.");
            db.Execute($"UPDATE guilds SET profile = {JsonResponse.Serialize(profile)} WHERE id = {id}");
        });
    }

    Task<JsonResponse> Donate(Caller caller, string id)
    {
        var (rules, amount) = (rulesCache.For(caller), caller.Read<AmountBody>().Amount);
        return Change(caller, id, db =>
        {
            GuildDiamonds.Donate(db, Guild.Get(db, id, caller.Player), caller.Player, amount, time.GetUtcNow());
            // The guild is loaded again, so that this step works with the state after the
            // donation.
            NeighbourGuilds.SkipBossWait(db, rules, Guild.Get(db, id), time.GetUtcNow());
        });
    }

    Task<JsonResponse> Buy(Caller caller, string id)
    {
        // A missing feature becomes an empty string, so that Buy never receives null.
        var (rules, feature) = (rulesCache.For(caller), caller.Read<FeatureBody>().FeatureId ?? "");
        return Change(caller, id, db => GuildDiamonds.Buy(db, rules, Guild.Get(db, id, caller.Player, asAdmin: true), caller.Player, feature, time.GetUtcNow()));
    }

    Task<JsonResponse> UnlockBosses(Caller caller, string id)
    {
        // Prefers the newest edition to the caller's, unlike the other changes. The caller's
        // edition only counts if the newest has no readable guild rules, and if it has none
        // either, For ends the request with a 404.
        var rules = rulesCache.Newest ?? rulesCache.For(caller);
        return Change(caller, id, db => GuildBosses.Unlock(db, rules, Guild.Get(db, id, caller.Player), time.GetUtcNow()));
    }

    Task<JsonResponse> AddKills(Caller caller, string id)
    {
        // Fight and Kills are both int, so swapping them in the call below would still compile.
        // The record lists them in the opposite order.
        var (rules, report) = (rulesCache.For(caller), caller.Read<KillsBody>());
        return Change(caller, id, db =>
            GuildBosses.AddKills(db, rules, Guild.Get(db, id, caller.Player), caller.Player, report.Fight, report.Kills, time.GetUtcNow()));
    }

    Task<JsonResponse> SkipBossWait(Caller caller, string id)
    {
        var rules = rulesCache.For(caller);
        // Only the admin may skip the wait, whereas every member may unlock bosses and report
        // kills.
        return Change(caller, id, db => GuildBosses.SkipWait(db, rules, Guild.Get(db, id, caller.Player, asAdmin: true), time.GetUtcNow()));
    }

    JsonResponse GetQuest(Caller caller, string id, long quest) => Read(db =>
    {
        // Quests are open to members only, so the ban applies to reading them as well, unlike the
        // list and the details of guilds.
        SocialBan.ThrowIfBanned(db, caller.Player);
        return GuildQuests.Read(db, Guild.Get(db, id, caller.Player), quest, time.GetUtcNow());
    });

    Task<JsonResponse> Contribute(Caller caller, string id, long quest)
    {
        var (rules, contribution) = (rulesCache.For(caller), caller.Read<ContributionBody>());
        return ChangeQuest(caller, id, quest, (db, guild) =>
        {
            // Checked inside the write but before the contribution, so a newcomer's score is never
            // passed on.
            if (GuildQuests.IsNewcomer(db, rules, guild, caller.Player, time.GetUtcNow()))
                throw ApiException.Forbidden("New members can't contribute yet.");
            GuildQuests.Contribute(db, rules, guild, quest, caller.Player, contribution.Task, contribution.Score, time.GetUtcNow());
        });
    }

    Task<JsonResponse> Complete(Caller caller, string id, long quest)
    {
        var rules = rulesCache.For(caller);
        // Any member may send this. Whether the quest is finished is decided from the stored
        // state, not from the request.
        return ChangeQuest(caller, id, quest, (db, guild) => GuildQuests.CompleteIfFinished(db, rules, guild, quest, caller.Player, time.GetUtcNow()));
    }

    /// <summary>
    /// The callback returns null for "not found", which becomes a 404 here. Changes don't use this
    /// method, because their response must succeed even if the guild is gone.
    /// </summary>
    JsonResponse Read(Func<Connection, object?> read) => JsonResponse.Of(database.Read(read) ?? throw ApiException.NotFound("There is no such guild."));

    /// <summary>
    /// The ban is checked as part of the work, so a repeat of a completed request still gets the
    /// state. A request without a key runs the work each time.
    /// </summary>
    Task<JsonResponse> Change(Caller caller, string id, Action<Connection> work) => writes.OnceThenRead(
        caller,
        db =>
        {
            SocialBan.ThrowIfBanned(db, caller.Player);
            work(db);
        },
        db => GuildResponses.FindOrEmpty(db, id, time.GetUtcNow()));

    /// <summary>
    /// Like Change, but hands the loaded guild to the work and answers with the quest. The response
    /// looks the guild up without the caller, so it also works for someone who has left since, and
    /// it is an empty object if the guild was deleted.
    /// </summary>
    Task<JsonResponse> ChangeQuest(Caller caller, string id, long quest, Action<Connection, Guild> work) => writes.OnceThenRead(
        caller,
        db =>
        {
            SocialBan.ThrowIfBanned(db, caller.Player);
            work(db, Guild.Get(db, id, caller.Player));
        },
        db => Guild.Find(db, id) is { } guild ? GuildQuests.Read(db, guild, quest, time.GetUtcNow()) : new { });

    /// <summary>
    /// Also refuses banned players. Create depends on that, because it doesn't go through Change.
    /// </summary>
    static void ThrowIfInGuild(Connection db, int player)
    {
        SocialBan.ThrowIfBanned(db, player);
        if (Member.Find(db, player) is not null)
            throw ApiException.Conflict("The player is already in a guild.");
    }

    static void ThrowIfNotMember(Connection db, string guild, int player)
    {
        // A player without any guild gives null here, which differs from every id, so he is
        // refused too.
        if (Member.Find(db, player)?.Guild != guild)
            throw ApiException.Conflict("The player isn't a member of this guild.");
    }

    /// <summary>Throws if games can't read the profile, because it would break the whole list for everybody.</summary>
    static PublicGuildData Validate(PublicGuildData? profile) => profile switch
    {
        { Description.Length: > MaxDescriptionLength } => throw ApiException.TooLarge("The description is too long."),
        { Emblem: not null } => profile,
        _ => throw ApiException.BadRequest("The profile is invalid."),
    };

    /// <summary>
    /// Shared by Create and ChangeProfile. Both members may be missing, so each user has to check
    /// what it needs.
    /// </summary>
    sealed record ProfileBody(
        [property: JsonPropertyName("name")] string? Name, [property: JsonPropertyName("profileData")] PublicGuildData? Profile);

    /// <summary>
    /// A body without an amount gives 0, not an error.
    /// </summary>
    sealed record AmountBody([property: JsonPropertyName("amount")] int Amount);

    sealed record FeatureBody([property: JsonPropertyName("featureId")] string? FeatureId);

    sealed record KillsBody([property: JsonPropertyName("wonFights")] int Kills, [property: JsonPropertyName("fightNr")] int Fight);

    sealed record ContributionBody([property: JsonPropertyName("taskId")] int Task, [property: JsonPropertyName("score")] int Score);
}
