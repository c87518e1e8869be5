using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brindlefog.Server;

/// <summary>
/// Reads the bans in "bans.json" beside the database: {"17": "Social", "23": "Account"}. Changes of the file apply within seconds.
/// "None" lifts a ban; removing the player from the file doesn't.
/// </summary>
sealed partial class Bans(GameServerOptions options, Database database, Sessions sessions, ChatRooms chat, ILogger<Bans> log)
{
    static readonly JsonSerializerOptions jsonOptions = new() { Converters = { new JsonStringEnumConverter<Ban>() } };

    readonly string file = Path.Combine(options.DataFolder, "bans.json");
    DateTime knownWriteTime;

    /// <summary>A banned player also leaves the guild.</summary>
    public async Task Apply(int player, Ban ban)
    {
        await database.Write(db =>
        {
            db.Execute($"UPDATE players SET ban = {ban} WHERE id = {player}");
            db.Execute($"UPDATE entries SET hidden = {ban != Ban.None} WHERE player = {player}");
            if (ban != Ban.None)
                Member.Remove(db, player);
            if (ban == Ban.Account)
                sessions.End(db, player);
        });
        if (ban != Ban.None)
            chat.Disconnect(player);
    }

    public async Task ApplyFile()
    {
        var writeTime = File.GetLastWriteTimeUtc(file);
        if (writeTime == knownWriteTime || !File.Exists(file))
            return;
        try
        {
            foreach (var (player, ban) in JsonSerializer.Deserialize<Dictionary<string, Ban>>(await File.ReadAllBytesAsync(file), jsonOptions) ?? [])
                await Apply(int.Parse(player, NumberStyles.None, CultureInfo.InvariantCulture), ban);
        }
        catch (Exception exception) when (exception is JsonException or FormatException or OverflowException)
        {
            LogUnreadable(exception.Message);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Another program may still be writing the file, so the next run tries again.
            LogUnreadable(exception.Message);
            return;
        }
        knownWriteTime = writeTime;
    }

    [LoggerMessage(Level = LogLevel.Error, Message = "bans.json can't be read: {Reason}")]
    partial void LogUnreadable(string reason);
}
