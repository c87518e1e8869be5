namespace Brindlefog.Server;

/// <summary>The server's copy of each player's game. Only the game itself understands it.</summary>
static class Saves
{
    const int LargestSave = 4_000_000;

    public static void Map(IEndpointRouteBuilder routes)
    {
        routes.MapGet("/client-data", (Caller caller, Database database) => database.Read(db => db.First(
            $"SELECT saved, data FROM saves WHERE player = {caller.Player}",
            row => Answer.Of(new { timestamp = row.GetInt64(0), data = new RawJson(row.GetFieldValue<byte[]>(1)) })))
            ?? throw Refusal.NotFound("There is no save."));

        routes.MapPost("/client-data", (Caller caller, Writes writes, TimeProvider time) =>
        {
            var data = caller.ObjectToStore("data", LargestSave);
            return writes.Once(caller, db =>
            {
                var timestamp = time.GetUtcNow().ToUnixTimeMilliseconds();
                db.Execute($"UPDATE saves SET saved = {timestamp}, data = {data.Text} WHERE player = {caller.Player}");

                // Whoever saves is here, also days after the last login.
                db.Execute($"UPDATE players SET seen = {timestamp} WHERE id = {caller.Player}");
                return new { timestamp };
            });
        });
    }
}
