/*
 * Checks what the game recovers from damaged copies of its data, in parallel rounds against one
 * shared server. Each round saves a known amount of gold, draws which copies stay intact, damages
 * the others and starts the game in the same folder again. CanRecover works out from the intact
 * copies whether the gold has to come back. The game must have saved before anything is damaged,
 * because both the files and the server's row have to exist by then.
 */
using Brindlefog.Server;
using Microsoft.Data.Sqlite;

namespace SaveKill;

/// <summary>
/// Damages some of the files of a game in random ways and starts it again. It must start, and must load everything of which an intact copy
/// is left.
/// </summary>
public static class DamageRun
{
    const long Gold = 4242;

    /// <summary>
    /// A set bit stands for a copy that is left alone, a missing one for a copy that gets damaged.
    /// With 5, for example, device.key and ProfileInfo.dat survive and the other four copies are
    /// damaged.
    /// </summary>
    [Flags]
    enum Copies
    {
        Key = 1,
        KeyCopy = 2,
        Account = 4,
        Preferences = 8,
        File = 16,
        ServerCopy = 32,
        All = 63,
    }

    static readonly (string Name, Action<string, Random> Apply)[] damages =
    [
        ("deleted", (path, _) => File.Delete(path)),
        ("empty", (path, _) => File.WriteAllBytes(path, [])),
        ("cut in half", (path, _) => Change(path, content => content[..(content.Length / 2)])),
        ("filled with zeros", (path, _) => Change(path, content => new byte[content.Length])),
        ("one wrong bit", (path, random) => Change(path, content =>
        {
            content[random.Next(content.Length)] ^= (byte)(1 << random.Next(7));
            return content;
        })),
        ("without read permission", (path, _) =>
        {
            // On Windows the file stays readable although it counts as damaged. That can't fail a
            // round, because loading more than CanRecover promises is accepted.
            if (!OperatingSystem.IsWindows())
                File.SetUnixFileMode(path, UnixFileMode.None);
        }),
    ];

    /// <exception cref="InvalidOperationException">A game didn't start, or didn't use an intact copy.</exception>
    public static async Task Repeat(int times)
    {
        var folder = DataFolder.CreateTemporary().Path;
        await using var server = await GameServer.Start(new GameServerOptions
        {
            DataFolder = Path.Combine(folder, "server"),
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
            SignUpsAtOnce = int.MaxValue,
        });
        // The number is also the seed, so a round makes the same draws in each run. It names the
        // player's folder too, which keeps parallel rounds apart.
        await Parallel.ForAsync(0, times, async (number, _) =>
            await TestOnce(server, Path.Combine(folder, "server", "server.db"), Path.Combine(folder, $"player{number}"), new Random(number)));
    }

    static async Task TestOnce(GameServer server, string database, string folder, Random random)
    {
        // Next excludes its upper bound, so the mask runs from 0 to 62 and at least one copy is
        // damaged.
        var (intact, isOwnServer) = ((Copies)random.Next((int)Copies.All), random.Next(2) == 0);
        var game = await WindowlessGame.Start(server.Address, folder);
        game.SaveData!.Currency.Gold = Gold;
        await game.Saves.ForceSave();
        game.Dispose();
        var account = game.UserId!;

        var events = new List<string> { isOwnServer ? "with a server of the player's own" : "with a separate server" };
        foreach (var (part, name) in new[]
        {
            (Copies.Key, "device.key"), (Copies.KeyCopy, "device.key.copy"), (Copies.Account, "ProfileInfo.dat"),
            (Copies.Preferences, "preferences.json"), (Copies.File, $"{account}_fallback.sav"),
        })
        {
            if (intact.HasFlag(part))
                continue;
            var (damage, apply) = damages[random.Next(damages.Length)];
            events.Add($"{name}: {damage}");
            apply(Path.Combine(folder, name), random);
        }
        if (!intact.HasFlag(Copies.ServerCopy))
        {
            events.Add("the server's copy: cut in half");
            DamageServerCopy(database, account);
        }

        try
        {
            game = await WindowlessGame.Start(server.Address, folder, isOwnServer ? server.Restore : null);
            var gold = game.SaveData!.Currency.Gold;
            game.Dispose();
            // If the gold wasn't recoverable, any amount passes, and the round only shows that the
            // game starts.
            if (CanRecover(intact, isOwnServer, hasAccountFiles: Directory.GetFiles(folder, $"{account}_*").Length > 0) && gold != Gold)
                throw new InvalidOperationException($"The game started with {gold} gold instead of {Gold}.");
        }
        catch (InvalidOperationException exception)
        {
            throw new InvalidOperationException($"{string.Join(", ", events)}: {exception.Message}", exception);
        }
    }

    static void Change(string path, Func<byte[], byte[]> damage) => File.WriteAllBytes(path, damage(File.ReadAllBytes(path)));

    /// <summary>Whether the game can be loaded from the copies that are intact.</summary>
    /// <param name="hasAccountFiles">Whether names of files tell which account it was.</param>
    static bool CanRecover(Copies intact, bool isOwnServer, bool hasAccountFiles)
    {
        var hasKey = (intact & (Copies.Key | Copies.KeyCopy)) != 0;
        var hasAccount = hasKey && (intact & (Copies.Account | Copies.Preferences)) != 0;
        // The player's own server can issue a new PIN, but only if the account is known.
        var canLogIn = hasAccount || (isOwnServer && (hasAccountFiles || (intact & (Copies.Account | Copies.Preferences)) != 0));
        // The local file needs one of the two keys, the server's copy needs a login. With only
        // ServerCopy intact (32), the gold must return if the server is the player's own and a
        // file name tells the account, but not with a separate server.
        return (intact.HasFlag(Copies.File) && hasKey) || (intact.HasFlag(Copies.ServerCopy) && canLogIn);
    }

    /// <summary>
    /// Halves the save in the database while the server is running. Only this player's row may
    /// change, since the other rounds use the same table.
    /// </summary>
    static void DamageServerCopy(string database, string account)
    {
        using var connection = new SqliteConnection($"Data Source={database};Pooling=False;Default Timeout=30");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = "UPDATE saves SET data = substr(data, 1, length(data) / 2) WHERE player = $player";
        command.Parameters.AddWithValue("$player", int.Parse(account, System.Globalization.CultureInfo.InvariantCulture));
        if (command.ExecuteNonQuery() != 1)
            throw new InvalidOperationException($"The server has no save of player {account} to damage.");
    }
}
