/*
 * Handles sign-up, login and deletion of player accounts over HTTP, and adds or restores accounts
 * for callers inside the server. An account is a row in players plus a row in saves, both inserted
 * by Add, which sign-up and Restore share. The database gets only the hash of a PIN; the plain PIN
 * leaves through the sign-up response or the return value of Restore. Login checks a PIN against
 * that hash and then opens a session.
 */
using System.Globalization;
using System.Text.Json.Serialization;

namespace Brindlefog.Server;

sealed class Accounts(
    GameServerOptions options, Database database, Sessions sessions, SecretResponseCache secretResponses, PinGuard guard, TimeProvider time, Uptime uptime)
{
    readonly Throttle signUps = new(uptime, options.SignUpsAtOnce, interval: TimeSpan.FromSeconds(10));

    public static void Map(IEndpointRouteBuilder routes)
    {
        routes.MapPost("/users", (HttpContext http, Accounts accounts) => accounts.Create(http));
        routes.MapPost("/users/login", (HttpContext http, Accounts accounts) => accounts.LogIn(http));
        routes.MapDelete("/users/{id}", (string id, Caller caller, IdempotentWrites writes, ChatRooms chat) => Delete(id, caller, writes, chat));

        // Refuse them all, because nothing confirms yet that a social account belongs to the player. Its id is public.
        foreach (var action in (string[])["exists", "connect", "login"])
            routes.MapPost($"/users/socialContext/{action}", IResult () => throw ApiException.Unauthorized("No sign-in provider is set up."));
    }

    async Task<JsonResponse> Create(HttpContext http) => await secretResponses.Once(http, await RequestBody.Read(http), async () =>
    {
        // Comes before the hashing and the write, so that a refused sign-up costs neither.
        signUps.CountOrThrow(http);
        var pin = Pin.Create();
        var hash = Pin.Hash(pin);
        var id = await database.Write(db => Add(db, hash, RawJson.EmptyObject, time.GetUtcNow()));
        return JsonResponse.Of(new { id = id.ToString(CultureInfo.InvariantCulture), pin });
    });

    /// <summary>Also adds an empty save, because a game doesn't start without one.</summary>
    /// <param name="requestedId">The id of a restored account or of a neighbour. Null for the next free one.</param>
    public static int Add(Connection db, byte[]? pin, RawJson profile, DateTimeOffset now, int? requestedId = null)
    {
        // The same time goes into created and seen. NeighbourSimulation takes seen > created as
        // the sign that a neighbour has already been active, so a new row must not start that way.
        var created = now.ToUnixTimeMilliseconds();
        var id = db.Value<int>($"""
            INSERT INTO players(id, pin, created, seen, profile, game)
                VALUES({requestedId}, {pin}, {created}, {created}, {profile.Bytes}, {RawJson.EmptyObject.Bytes}) RETURNING id
            """);
        db.Execute($"INSERT INTO saves(player, saved, data) VALUES({id}, {created}, {RawJson.EmptyObject.Bytes})");
        return id;
    }

    /// <inheritdoc cref="GameServer.Restore"/>
    public async Task<string> Restore(int id, string? existingPin)
    {
        var pin = existingPin ?? Pin.Create();
        var hash = Pin.Hash(pin);
        await database.Write(db =>
        {
            // An unknown id gets a new account with an empty save. For a known id, a PIN generated
            // here replaces the old one, while a PIN passed by the caller is stored only if the
            // account has none.
            if (!db.Value<bool>($"SELECT EXISTS(SELECT 1 FROM players WHERE id = {id})"))
                Add(db, hash, RawJson.EmptyObject, time.GetUtcNow(), id);
            else if (existingPin is null)
                db.Execute($"UPDATE players SET pin = {hash} WHERE id = {id}");
            else
            {
                // An account has no PIN if it was added again after damage to the database.
                db.Execute($"UPDATE players SET pin = {hash} WHERE id = {id} AND pin IS NULL");
            }
        });
        return pin;
    }

    async Task<JsonResponse> LogIn(HttpContext http)
    {
        var body = await RequestBody.Read(http);
        return await secretResponses.Once(http, body, async () =>
        {
            var login = RequestBody.Parse<Login>(body);
            // Accepts digits only: "12" gives 12, but "-12", "+12", " 12" and a missing id give 0.
            // The negative ids of neighbours therefore can't be entered here.
            var id = int.TryParse(login.Id, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;
            var player = database.Read(db => db.First(
                $"SELECT pin, created, ban FROM players WHERE id = {id} AND pin IS NOT NULL",
                row => new { Pin = row.GetFieldValue<byte[]>(0), Created = row.GetInt64(1), Ban = (Ban)row.GetInt32(2) }));
            // Also runs when no account was found, then with a null hash. The code below relies on
            // an exception for a failed check, as it uses player without a null test. The ban
            // comes later, so only someone with the right PIN learns of it.
            await guard.Verify(http, id, () => Pin.Verify(login.Pin ?? "", player?.Pin));
            if (player!.Ban == Ban.Account)
                throw ApiException.Forbidden("This account is banned.");

            var (token, secret) = await sessions.Open(id);
            var createdAt = DateTimeOffset.FromUnixTimeMilliseconds(player.Created).UtcDateTime;
            return new JsonResponse(JsonResponse.Serialize(new { authToken = token, refreshToken = "", createdAt })) { Secret = secret };
        });
    }

    static async Task<JsonResponse> Delete(string id, Caller caller, IdempotentWrites writes, ChatRooms chat)
    {
        // Compares text, so "07" doesn't match player 7.
        if (id != caller.Player.ToString(CultureInfo.InvariantCulture))
            throw ApiException.Forbidden("Players can only delete their own account.");
        var response = await writes.OnceWithEmptyResponse(caller, db =>
        {
            Member.Remove(db, caller.Player);
            db.Execute($"DELETE FROM players WHERE id = {caller.Player}");
        });
        // Runs only after the write has succeeded; if it throws, the chat connection stays open.
        chat.Disconnect(caller.Player);
        return response;
    }

    sealed record Login([property: JsonPropertyName("id")] string? Id, [property: JsonPropertyName("pin")] string? Pin);
}
