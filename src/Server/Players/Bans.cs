using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brindlefog.Server;

/// <summary>
/// Whoever runs the server names players in "bans.json" beside the database: {"17": "Social", "23": "Account"}. A new file
/// counts within seconds. "None" lets a player back in; who isn't named any more stays as banned as before.
/// </summary>
sealed partial class Bans(GameServerOptions options, Database database, Sessions sessions, ChatRooms chat, ILogger<Bans> log)
{
    static readonly JsonSerializerOptions named = new() { Converters = { new JsonStringEnumConverter<Ban>() } };

    readonly string file = Path.Combine(options.DataFolder, "bans.json");
    DateTime seen;

    /// <summary>A ban ends the membership in a guild, as a deleted account does.</summary>
    public async Task Pronounce(int player, Ban ban)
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
            chat.Cut(player);
    }

    public async Task ReadFile()
    {
        var changed = File.GetLastWriteTimeUtc(file);
        if (changed == seen || !File.Exists(file))
            return;
        try
        {
            foreach (var (player, ban) in JsonSerializer.Deserialize<Dictionary<string, Ban>>(await File.ReadAllBytesAsync(file), named) ?? [])
                await Pronounce(int.Parse(player, NumberStyles.None, CultureInfo.InvariantCulture), ban);
        }
        catch (Exception exception) when (exception is JsonException or FormatException or OverflowException)
        {
            LogUnreadable(exception.Message);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Somebody may still be writing it: the next beat tries again.
            LogUnreadable(exception.Message);
            return;
        }
        seen = changed;
    }

    [LoggerMessage(Level = LogLevel.Error, Message = "bans.json can't be read: {Reason}")]
    partial void LogUnreadable(string reason);
}
