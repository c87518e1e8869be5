/*
 * Answers the game's HTTP requests in memory, from the init properties and two tables of names, so
 * that screens can be filled without a network. SendAsync either calls Respond at once or, if
 * IsFar, queues the call until RespondToAll runs it on another thread. Respond chooses the content
 * by the request's path and sends it as JSON, or as "not found" if there is none. Paths that no
 * earlier case takes go to the Arena, if there is one.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Text;

namespace Gallery;

/// <summary>
/// Simulates the game's server: the player's guild, the list of all guilds, rankings and profiles. It responds at once unless it
/// <see cref="IsFar"/>.
/// </summary>
sealed class SampleServer : HttpMessageHandler
{
    /// <summary>The id of the gallery's player.</summary>
    public const string Player = "1";

    /// <summary>
    /// NameOf takes these names in order, then repeats the first six with a number. They include a
    /// very wide name and one written from right to left.
    /// </summary>
    static readonly string[] guildNames =
    [
        "SevenSpoons", "Bat_Club", "CakeFirst", "LostSocks", "The_Quiet_Ones", "MoonMilk", "MMMMMMMMMMMMMMM", "המכשפות_7", "Knights_of_Jam", "FogOnToast",
        "Almost_Heroes", "PuddlePirates",
    ];

    /// <summary>
    /// CreateMember starts again from the first name after the last one, so larger guilds repeat
    /// names. One name contains markup characters, to be shown as plain text or escaped by whoever
    /// draws it.
    /// </summary>
    static readonly string[] playerNames =
    [
        "Soggy Turnip", "MrsPickle", "Bob_Fan_47", "Lady Crumb", "NotAToad", "Wick", "<b>Bold</b> & brave", "שלום עולם", "WWWWWWWWWWWWWWW",
        "Grumpy Teapot",
    ];

    /// <summary>
    /// Each entry answers one request and completes the task that SendAsync has returned for it.
    /// The queue is concurrent because the thread in RespondToAll takes entries while other threads
    /// may add some.
    /// </summary>
    readonly ConcurrentQueue<Action> pendingRequests = [];

    /// <summary>Whether responses are read on another thread, as over a network. They wait for <see cref="RespondToAll"/>.</summary>
    public bool IsFar { get; init; }

    /// <summary>
    /// Also limits the pages: CreateGuildPage returns no guild with this index or a higher one.
    /// </summary>
    public int Guilds { get; init; } = 128;

    /// <summary>Members of the player's guild; null if he has none.</summary>
    public int? Members { get; init; } = 10;

    /// <summary>
    /// If false, the second member gets role 1 instead of the player, who is the first member.
    /// </summary>
    public bool IsAdmin { get; init; } = true;

    /// <summary>
    /// Sent as the diamond balance of the player's own guild.
    /// </summary>
    public int Balance { get; init; } = 640;

    public string Motto { get; init; } = "Everybody gets a spoon. Nobody gets the ladle.";

    /// <summary>
    /// Counted back from now for the player only. CreateMember derives the other members' dates
    /// from their index.
    /// </summary>
    public int DaysInGuild { get; init; } = 40;

    /// <summary>Hours until the boss comes, negative since it has come; null if bosses aren't unlocked.</summary>
    public double? HoursToBoss { get; init; }

    /// <summary>Whether reports about fights with the boss get lost.</summary>
    public bool LosesReports { get; init; }

    /// <summary>Progress of each task of the guild's quest, in order.</summary>
    public int[] QuestProgress { get; init; } = [];

    /// <summary>
    /// If null, the latest ranked leaderboard gets a fixed answer, and paths that no case matches
    /// get "not found".
    /// </summary>
    public SampleArena? Arena { get; init; }

    /// <summary>The player's rank in the running event.</summary>
    public int EventRank { get; init; } = 37;

    /// <summary>Responds to all pending requests. When it returns, the main loop can continue with the responses.</summary>
    /// <returns>False if nothing was pending.</returns>
    public bool RespondToAll()
    {
        if (pendingRequests.IsEmpty)
            return false;
        var network = new Thread(() =>
        {
            // Also takes requests that arrive meanwhile, such as those sent by a continuation that
            // runs on this thread as soon as its response is set.
            while (pendingRequests.TryDequeue(out var respond))
                respond();
        });
        network.Start();
        // Blocks the caller until the queue has been emptied. Without it, the caller could go on
        // before the responses are set.
        network.Join();
        return true;
    }

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellation)
    {
        if (!IsFar)
            return Respond(request);
        var response = new TaskCompletionSource<HttpResponseMessage>();
        // SetFromTask needs a completed task, which Respond returns in both of its outcomes. It
        // passes on an exception too, so a lost report fails here just as it does without IsFar.
        pendingRequests.Enqueue(() => response.SetFromTask(Respond(request)));
        return response.Task;
    }

    Task<HttpResponseMessage> Respond(HttpRequestMessage request)
    {
        // Contains the query, so the cases that compare the end of the route match only requests
        // without one. The case for "/guild" looks at AbsolutePath instead and allows a query.
        var route = request.RequestUri!.PathAndQuery;
        var isReport = route.EndsWith("/won-boss-fights", StringComparison.Ordinal);
        // Gives back a failed task instead of throwing, so that the error reaches the caller when
        // it awaits the response, as a failed connection would.
        if (isReport && LosesReports)
            return Task.FromException<HttpResponseMessage>(new HttpRequestException("The sample server loses this report."));
        // The first matching case wins, so the order matters: the call to the Arena has to stay
        // last. A player without a guild falls through the "/guild" case to that last one.
        object? content = route switch
        {
            _ when isReport => CreateOwnGuild(),
            _ when route.StartsWith("/guilds?", StringComparison.Ordinal) => CreateGuildPage(System.Web.HttpUtility.ParseQueryString(request.RequestUri.Query)),
            _ when request.RequestUri.AbsolutePath.EndsWith("/guild", StringComparison.Ordinal) && Members is not null => CreateOwnGuild(),
            _ when route.StartsWith("/guilds/quests/", StringComparison.Ordinal) => CreateQuest(),
            _ when route.EndsWith("/public-profile-data", StringComparison.Ordinal) => new
            {
                publicProfileData = new { name = "Foggy Whisker", profilePicture = 24, profileFrame = 13 },
            },
            _ when route.EndsWith("/public-game-data", StringComparison.Ordinal) => new
            {
                publicGameData = new
                {
                    stats = new
                    {
                        ReachedNewMaxMainRaidLevel = 186, CollectNewAvatar = 30, KiledMinion = 132_000, CompleteMainRaidBattle = 18_412,
                        WonPVPBattle = 342,
                    },
                },
            },
            _ when Arena is null && route.StartsWith("/v2/ranked-leaderboards/latest/", StringComparison.Ordinal) => new
            {
                league = 3, rank = 7, index = 6, score = 120,
            },
            _ when route.StartsWith("/challenge-leaderboards/", StringComparison.Ordinal) => CreateEventRanking(request.RequestUri),
            _ => Arena?.Respond(request.RequestUri),
        };
        // Since content is declared as object, the serializer goes by its runtime type and so
        // finds the properties of the anonymous types. Lazy sequences, such as the guilds of a
        // page, are only evaluated here.
        return Task.FromResult(content is null
            ? new HttpResponseMessage(HttpStatusCode.NotFound)
            : new HttpResponseMessage { Content = new ByteArrayContent(Encoding.UTF8.GetBytes(System.Text.Json.JsonSerializer.Serialize(content))) });
    }

    /// <summary>
    /// The same seed gives the same emblem, and the remainders keep each index in its range. Seed 5
    /// gives form 25 % 12 = 1, icon 35 % 16 = 3, pattern 15 % 12 = 3 and colors 1, 2 and 8.
    /// </summary>
    static object CreateEmblem(int seed) => new
    {
        formIndex = seed * 5 % 12, iconIndex = seed * 7 % 16, patternIndex = seed * 3 % 12, baseColor = seed * 5 % 12, patternColor = (seed * 7 + 3) % 12,
        frameColor = (seed * 11 + 1) % 12,
    };

    /// <summary>
    /// Index 11 gives the last name of the table, "PuddlePirates". Index 12 gives "SevenSpoons12"
    /// and 13 gives "Bat_Club13"; the number keeps repeated names apart.
    /// </summary>
    static string NameOf(int index) => index < guildNames.Length ? guildNames[index] : $"{guildNames[index % 6]}{index}";

    object CreateEventRanking(Uri request)
    {
        // The player's own entry and the list use the same rank and the same ScoreOf, so they
        // agree with each other. Ranks count from 1 and indices from 0: rank 37 has index 36.
        return request.AbsolutePath.EndsWith("/players/self", StringComparison.Ordinal)
            ? new { rank = EventRank, index = EventRank - 1, score = ScoreOf(EventRank) }
            : SampleArena.Ranking(request, EventRank, ScoreOf);

        // Falls with the rank, steeply at first: rank 1 has 9843 points, and rank 32 has 9843 /
        // 16, rounded to 615.
        static double ScoreOf(int rank) => Math.Round(9843 / Math.Pow(rank, .8));
    }

    object CreateGuildPage(System.Collections.Specialized.NameValueCollection query)
    {
        // Both parameters must be present as whole numbers, because int.Parse throws otherwise.
        var (from, count) = (int.Parse(query["offset"]!), int.Parse(query["limit"]!));
        // The last page is cut short: of 128 guilds, offset 120 with limit 20 gives 8, and an
        // offset past the end gives an empty list. The number of members varies with the index but
        // stays at 1 or more: guild 0 has 19, guild 1 has 19 - 1 - 4 + 1 = 15 and guild 14 has 19
        // - 14 - 4 = 1.
        return new
        {
            numberGuilds = Guilds,
            guilds = Enumerable.Range(from, Math.Clamp(Guilds - from, 0, count)).Select(index => new
            {
                guildID = $"{index}", name = NameOf(index), creatorID = "9", createdAt = DateTime.UtcNow.AddDays(-200 + index % 190),
                xp = 48_210 / (index + 1),
                publicProfile = new { description = "Cake first. Then the rest. Then the rest of the cake.", emblem = CreateEmblem(index) },
                members = Enumerable.Range(0, 19 - index % 15 - (index < 1 ? 0 : 4) + index % 2)
                    .Select(member => new { userID = $"{100 + member}", role = member == 0 ? 1 : 0, joinedAt = DateTime.UtcNow }),
                currentQuest = 1, diamondBalance = 0, diamondFeaturePurchases = Array.Empty<object>(),
            }),
        };
    }

    /// <summary>
    /// Needs Members, since Value throws on null. HoursToBoss decides two things that have to fit
    /// together: which second improvement has been bought, and whether there is a boss fight. With
    /// -2 hours the fight began two hours ago.
    /// </summary>
    object CreateOwnGuild() => new
    {
        guildID = "own", name = "SevenSpoons", creatorID = "7", createdAt = DateTime.UtcNow.AddDays(-231), xp = 1840L,
        publicProfile = new
        {
            description = Motto,
            emblem = new { formIndex = 0, iconIndex = 1, patternIndex = 1, baseColor = 0, patternColor = 0, frameColor = 3 },
        },
        members = Enumerable.Range(0, Members!.Value).Select(CreateMember),
        currentQuest = 1, diamondBalance = Balance,
        diamondFeaturePurchases = new[] { "ImprovementMemberCount_2", HoursToBoss is null ? "ImprovementEmblem1_0" : "ImprovementBossFights_0" }
            .Select(feature => new { featureId = feature, purchasedAt = DateTime.UtcNow.AddDays(-9), purchaseCounter = 1 }),
        bossFight = HoursToBoss is { } hours ? new { startTime = DateTime.UtcNow.AddHours(hours), bossId = 101, fightCount = 3, wonFights = 74 } : null,
    };

    object CreateMember(int index)
    {
        // Ids count from 1, so index 0 is the player.
        var id = $"{index + 1}";
        var joined = DateTime.UtcNow.AddDays(id == Player ? -DaysInGuild : -30 - index);
        // The values follow from the index, to give each row something different. Index 2 was last
        // online 2 * 2 * 1.7 = 6.8 hours ago and has donated 2140 / 3 = 713 diamonds. Every fifth
        // member, from index 4 on, has donated nothing.
        return new
        {
            lastLoginAt = DateTime.UtcNow.AddHours(-index * index * 1.7),
            user = new { userID = id, publicProfile = new { name = playerNames[index % playerNames.Length], profilePicture = index * 3 } },
            userGuildData = new { userID = id, role = index == (IsAdmin ? 0 : 1) ? 1 : 0, joinedAt = joined },
            diamondDonations = index % 5 == 4 ? [] : new[] { new { amount = 2140 / (index + 1), donatedAt = joined.AddHours(1) } },
            wonCurrentBossFights = 12 - index, wonTotalBossFights = 7 * index,
        };
    }

    /// <summary>
    /// A task's id is its position in QuestProgress. The contributions are all credited to user 2,
    /// not to the player, and an empty array gives a quest without contributions.
    /// </summary>
    object CreateQuest() => new
    {
        guildQuestID = 1, createdAt = DateTime.UtcNow, isCompleted = false,
        taskContributions = QuestProgress.Select((score, task) => new { taskID = task, userID = "2", contribution = score }),
    };
}
