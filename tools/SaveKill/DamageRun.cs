using Brindlefog.Server;
using Microsoft.Data.Sqlite;

namespace SaveKill;

/// <summary>
/// Damages some of the files of a game in random ways and starts it again. It must start, and find everything that one intact copy still
/// holds.
/// </summary>
public static class DamageRun
{
    const long Gold = 4242;

    [Flags]
    enum Good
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
            if (!OperatingSystem.IsWindows())
                File.SetUnixFileMode(path, UnixFileMode.None);
        }),
    ];

    /// <exception cref="InvalidOperationException">A game didn't start, or has lost what it could have found.</exception>
    public static async Task Repeat(int times)
    {
        var folder = DataFolder.CreateTemporary().Path;
        await using var server = await GameServer.Start(new GameServerOptions
        {
            DataFolder = Path.Combine(folder, "server"),
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
            SignUpsAtOnce = int.MaxValue,
        });
        await Parallel.ForAsync(0, times, async (number, _) =>
            await Try(server, Path.Combine(folder, "server", "server.db"), Path.Combine(folder, $"player{number}"), new Random(number)));
    }

    static async Task Try(GameServer server, string database, string folder, Random random)
    {
        var (good, isOwn) = ((Good)random.Next((int)Good.All), random.Next(2) == 0);
        var before = await WindowlessGame.Start(server.Address, folder);
        before.SaveData!.Currency.Gold = Gold;
        await before.Saves.ForceSave();
        before.Dispose();
        var account = before.UserId!;

        var story = new List<string> { isOwn ? "own server" : "named server" };
        foreach (var (part, name) in new[]
        {
            (Good.Key, "device.key"), (Good.KeyCopy, "device.key.copy"), (Good.Account, "ProfileInfo.dat"),
            (Good.Preferences, "preferences.json"), (Good.File, $"{account}_fallback.sav"),
        })
        {
            if (good.HasFlag(part))
                continue;
            var (damage, apply) = damages[random.Next(damages.Length)];
            story.Add($"{name}: {damage}");
            apply(Path.Combine(folder, name), random);
        }
        if (!good.HasFlag(Good.ServerCopy))
        {
            story.Add("the server's copy: half");
            DamageServerCopy(database, account);
        }

        try
        {
            var after = await WindowlessGame.Start(server.Address, folder, isOwn ? server.Restore : null);
            var gold = after.SaveData!.Currency.Gold;
            after.Dispose();
            if (MustBeThere(good, isOwn, hasTrace: Directory.GetFiles(folder, $"{account}_*").Length > 0) && gold != Gold)
                throw new InvalidOperationException($"The game was loaded, but with {gold} gold.");
        }
        catch (InvalidOperationException exception)
        {
            throw new InvalidOperationException($"{string.Join(", ", story)}: {exception.Message}", exception);
        }
    }

    static void Change(string path, Func<byte[], byte[]> damage) => File.WriteAllBytes(path, damage(File.ReadAllBytes(path)));

    static bool MustBeThere(Good good, bool isOwn, bool hasTrace)
    {
        var hasKey = (good & (Good.Key | Good.KeyCopy)) != 0;
        var hasAccount = hasKey && (good & (Good.Account | Good.Preferences)) != 0;
        // The player's own server can issue a new PIN, but only if the account is known.
        var canLogIn = hasAccount || (isOwn && (hasTrace || (good & (Good.Account | Good.Preferences)) != 0));
        return (good.HasFlag(Good.File) && hasKey) || (good.HasFlag(Good.ServerCopy) && canLogIn);
    }

    static void DamageServerCopy(string database, string account)
    {
        using var connection = new SqliteConnection($"Data Source={database};Pooling=False;Default Timeout=30");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = "UPDATE saves SET data = substr(data, 1, length(data) / 2) WHERE player = $player";
        command.Parameters.AddWithValue("$player", int.Parse(account, System.Globalization.CultureInfo.InvariantCulture));
        if (command.ExecuteNonQuery() != 1)
            throw new InvalidOperationException("There is no file to damage.");
    }
}
