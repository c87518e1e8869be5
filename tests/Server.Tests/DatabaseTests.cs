/*
 * Runs a real server against its SQLite file, then deletes, replaces, damages or converts that
 * file and checks over HTTP what is left. A typical test saves data through a player, tampers with
 * the files in the server's data folder, restarts the server and reads the save again. After a
 * restart the tests copy the server's address to a player before that player sends anything.
 * Damage and ConvertToVersion prepare the broken and the old files. The test of ids after a repair
 * needs no server and works on Connection, Schema and DatabaseRecovery directly.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Versioning;
using Microsoft.Data.Sqlite;

namespace Brindlefog.Server.Tests;

public class DatabaseTests
{
    [Theory]
    [InlineData("server.db")]
    [InlineData("server.db-wal")]
    [InlineData("")]
    public async Task Saves_survive_when_database_files_are_deleted_while_the_server_runs(string deleted)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows doesn't allow a file that is in use to be deleted or replaced.");
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();
        // A name of length zero selects the case in which the whole folder disappears, not just
        // one file in it.
        if (deleted.Length == 0)
            Directory.Delete(server.DataFolder, recursive: true);
        else
            File.Delete(Path.Combine(server.DataFolder, deleted));

        // On Unix an open file stays writable after it was deleted, so the status 200 alone proves
        // little. Only the restart shows that the save reached a file that can be found under its
        // path again.
        Assert.Equal(200, (await player.Post("/client-data", """{"data":{"gold":1}}""")).Status);
        await server.Restart();
        player.Address = server.Address;
        Assert.Equal("""{"gold":1}""", (await player.Get("/client-data")).Body.GetProperty("data").GetRawText());
    }

    [Fact]
    public async Task A_file_that_replaces_the_open_database_is_renamed_and_the_server_keeps_its_data()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows doesn't allow a file that is in use to be deleted or replaced.");
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();
        var file = Path.Combine(server.DataFolder, "server.db");
        File.WriteAllText(file + ".backup", "backup");
        // The move swaps the directory entry in one step. The server still holds the old file open
        // while the path already leads to the text "backup".
        File.Move(file + ".backup", file, overwrite: true);

        Assert.Equal(200, (await player.Post("/client-data", """{"data":{"gold":1}}""")).Status);
        // Single fails for no file as well as for several, and the content shows that the foreign
        // file was set aside, not deleted.
        Assert.Equal("backup", File.ReadAllText(Assert.Single(Directory.EnumerateFiles(server.DataFolder, "server.db.old-*"))));
        await server.Restart();
        player.Address = server.Address;
        Assert.Equal("""{"gold":1}""", (await player.Get("/client-data")).Body.GetProperty("data").GetRawText());
    }

    [Fact]
    public async Task A_database_that_is_damaged_while_the_server_runs_is_repaired()
    {
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();
        await player.Post("/client-data", """{"data":{"gold":1}}""");
        await server.Restart();
        player.Address = server.Address;
        // Pages count from zero here, so the first 4096 bytes with the header of the database
        // survive and all bytes behind them become zero.
        Damage(server, fromPage: 1);

        Assert.Equal("""{"gold":1}""", (await player.Get("/client-data")).Body.GetProperty("data").GetRawText());
        Assert.Equal(200, (await player.Post("/client-data", """{"data":{"gold":2}}""")).Status);
        // The read and the write after the damage together may cause only one repair, so exactly
        // one old file is expected.
        Assert.Single(Directory.EnumerateFiles(server.DataFolder, "server.db.old-*"));
    }

    [Fact]
    public async Task A_damaged_database_page_loses_only_its_own_data_and_accounts_can_be_restored()
    {
        await using var server = await RunningServer.Start();
        var players = new List<Player>();
        for (var index = 0; index < 5; index++)
        {
            players.Add(await server.NewPlayer());
            // Three dollar signs make {{{ }}} the placeholders, so the two closing braces at the
            // end of the JSON stay plain text. The index is saved as gold, which later tells whose
            // save came back.
            await players[index].Post("/client-data", $$$"""{"data":{"gold":{{{index}}},"text":"{{{new string('x', 10_000)}}}"}}""");
        }
        await server.Stop();
        var file = Path.Combine(server.DataFolder, "server.db");
        var original = File.ReadAllBytes(file);
        // Each round clears one page, because the end given to Damage is exclusive. A file of 12
        // pages is tested with the pages 1, 5 and 9. Page 0 is left out.
        for (var page = 1; page < original.Length / PageSize; page += 4)
        {
            // Starting from the undamaged bytes keeps the damage of earlier rounds from adding up.
            // The server must be stopped here, which the end of each round ensures.
            File.WriteAllBytes(file, original);
            Damage(server, page, page + 1);
            await server.Restart();
            var keptSaves = 0;
            foreach (var (index, player) in players.Index())
            {
                player.Address = server.Address;
                // The damaged page may have held the account, so it is restored before the login,
                // which must then succeed for all five players.
                await server.Restore(player);
                Assert.Equal(200, (await player.LogIn()).Status);
                var save = (await player.Get("/client-data")).Body.GetProperty("data");
                // A lost save comes back without gold, hence TryGetProperty. A save that reached
                // the wrong player doesn't count either, since its gold differs from the index.
                keptSaves += save.TryGetProperty("gold", out var gold) && gold.GetInt32() == index ? 1 : 0;
            }
            // One page may cost at most two of the five saves.
            Assert.True(keptSaves >= 3, $"Without page {page} there are only {keptSaves} saves.");
            await server.Stop();
        }
    }

    [Fact]
    public async Task A_newer_database_is_never_changed_and_only_a_single_player_server_copies_data_from_it()
    {
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();
        await player.Post("/client-data", """{"data":{"gold":1}}""");
        await server.Stop();
        var file = Path.Combine(server.DataFolder, "server.db");
        // Without pooling, disposing the connection really closes the file, so the bytes read
        // afterwards are final and no handle stays open.
        using (var db = new SqliteConnection($"Data Source={file};Pooling=False"))
        {
            db.Open();
            var command = db.CreateCommand();
            // Imitates a later layout: players gets one more column, while saves gets a new first
            // column and a different key. The version 1000 marks the file as newer than the
            // server's own schema.
            command.CommandText = """
                ALTER TABLE players ADD COLUMN pet TEXT NOT NULL DEFAULT 'dog';
                CREATE TABLE next("order" INTEGER PRIMARY KEY, player INTEGER, saved INTEGER, data BLOB) WITHOUT ROWID;
                INSERT INTO next SELECT -player, player, saved, data FROM saves;
                DROP TABLE saves;
                ALTER TABLE next RENAME TO saves;
                PRAGMA user_version = 1000
                """;
            command.ExecuteNonQuery();
        }
        var newer = File.ReadAllBytes(file);

        // The server must refuse to start and leave each byte of the file as it was.
        await Assert.ThrowsAsync<InvalidDataException>(server.Restart);
        Assert.Equal(newer, File.ReadAllBytes(file));

        // Clears only the last page: with 12 pages, 12 - 1 = 11 is the last index. Even a damaged
        // newer file must not be repaired, so no old file may appear.
        Damage(server, fromPage: newer.Length / PageSize - 1);
        await Assert.ThrowsAsync<InvalidDataException>(server.Restart);
        Assert.Empty(Directory.EnumerateFiles(server.DataFolder, "server.db.old-*"));
        File.WriteAllBytes(file, newer);

        server.IsForOnePlayer = true;
        await server.Restart();
        player.Address = server.Address;
        Assert.Equal(200, (await player.LogIn()).Status);
        Assert.Equal("""{"gold":1}""", (await player.Get("/client-data")).Body.GetProperty("data").GetRawText());
        // The server now works on a new database, and the newer one is kept under another name,
        // byte for byte.
        Assert.Equal(newer, File.ReadAllBytes(Assert.Single(Directory.EnumerateFiles(server.DataFolder, "server.db.old-*"))));
    }

    [Fact]
    public void After_a_repair_no_id_is_given_twice_even_if_a_table_has_lost_all_its_rows()
    {
        var folder = Directory.CreateTempSubdirectory("recovery");
        var repaired = Path.Combine(folder.FullName, "repaired.db");
        // The block closes the damaged database before the repaired one is opened, and both are
        // closed before the folder is deleted.
        using (var damaged = new Connection(Path.Combine(folder.FullName, "damaged.db")))
        {
            Schema.Migrate(Schema.Newest, damaged);
            // SQLite keeps the highest id given so far in sqlite_sequence. The table messages has
            // no rows, so a repair that copied only rows would start again at 1 instead of 5001.
            damaged.Execute($"INSERT INTO sqlite_sequence(name, seq) VALUES ('messages', 5000)");
            DatabaseRecovery.Run(damaged, repaired);
        }
        using (var db = new Connection(repaired))
            Assert.Equal(5000, db.Value<long>($"SELECT seq FROM sqlite_sequence WHERE name = 'messages'"));
        folder.Delete(recursive: true);
    }

    /// <summary>The folder may be readable by all users, and so were the files of older servers.</summary>
    [Fact]
    [UnsupportedOSPlatform("windows")]
    public async Task Database_files_are_accessible_only_to_the_user_who_runs_the_server()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "On Windows the files inherit the permissions of their folder.");
        await using var server = await RunningServer.Start();
        CheckFiles();
        await server.Stop();
        foreach (var file in (string[])["server.db", "server.db.old-20260101-000000"])
        {
            // Appending nothing creates the file that doesn't exist yet and leaves the content of
            // server.db alone.
            File.AppendAllText(Path.Combine(server.DataFolder, file), "");
            // The bits let the owner read and write and all others read. The restart must take the
            // access of the others away again.
            File.SetUnixFileMode(Path.Combine(server.DataFolder, file), (UnixFileMode)0b110_100_100);
        }
        await server.Restart();
        CheckFiles();

        void CheckFiles() => Assert.All(
            Directory.EnumerateFiles(server.DataFolder), file => Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file)));
    }

    /// <summary>Older servers gave neighbours the ids 1 to 100.</summary>
    [Fact]
    public async Task Neighbours_get_new_ids_when_an_old_database_is_migrated()
    {
        const string Event = "/challenge-leaderboards/2026-03-02T00:00:00.000Z";
        await using var server = await RunningServer.Start();
        var player = await server.NewPlayer();
        server.Time.Advance(TimeSpan.FromHours(12));
        var before = (await player.Get($"{Event}?limit=1")).Body.GetProperty("entries")[0];
        await server.Stop();
        using (var db = ConvertToVersion(1, Path.Combine(server.DataFolder, "server.db")))
        {
            // The order matters: first the neighbours below -100 go, then the sign of the rest is
            // turned, so -7 becomes 7 and the ids 1 to 100 remain. Foreign keys are off on this
            // connection, so each table is changed by itself.
            db.Execute($"DELETE FROM players WHERE id < -100");
            db.Execute($"DELETE FROM saves WHERE player < -100");
            db.Execute($"UPDATE players SET id = -id WHERE id < 0");
            db.Execute($"UPDATE saves SET player = -player WHERE player < 0");
            db.Execute($"UPDATE entries SET player = -player WHERE player < 0");
        }

        await server.Restart();
        player.Address = server.Address;
        var page = (await player.Get($"{Event}?limit=1")).Body;
        Assert.Equal(100, page.GetProperty("totalNumberOfEntries").GetInt32());
        // The entry is compared as raw JSON, so no field of it may differ after the migration.
        Assert.Equal(before.GetRawText(), page.GetProperty("entries")[0].GetRawText());
        // The new player's id must lie above the range that the old neighbours occupied.
        Assert.Equal("102", (await server.NewPlayer()).Id);
    }

    /// <summary>
    /// Must equal the page size of the database file, otherwise Damage would hit parts of two
    /// pages.
    /// </summary>
    const int PageSize = 4096;

    /// <summary>Converts the file to an older version. Tables and columns that this version lacks are lost.</summary>
    static Connection ConvertToVersion(int version, string file)
    {
        // The server must be stopped. Its file is moved aside, an empty one with the old schema
        // takes its name, and the rows are copied back. The caller disposes the returned
        // connection.
        File.Move(file, file + ".newer");
        var db = new Connection(file);
        Schema.Migrate(version, db);
        // The tables are copied in the order of the schema, where rows may come before the rows
        // they refer to. The setting stays off for the caller.
        db.Execute($"PRAGMA foreign_keys = OFF");
        db.Execute($"ATTACH {file + ".newer"} AS newer");
        // The query writes the copy statements. A table t with the columns a and b gives INSERT
        // INTO main.t(a,b) SELECT a,b FROM newer.t. The columns are those of the old schema, and
        // each must also exist in the newer file. SQLite's own tables are skipped.
        var copies = db.All(
            $"""
            SELECT 'INSERT INTO main.' || name || '(' || columns || ') SELECT ' || columns || ' FROM newer.' || name
            FROM (SELECT name, (SELECT group_concat(name) FROM pragma_table_info(list.name, 'main')) AS columns FROM main.sqlite_schema AS list
                WHERE type = 'table' AND name NOT LIKE 'sqlite_%')
            """,
            row => row.GetString(0));
        // Create wraps the finished text as a format without arguments, so it runs as a statement.
        foreach (var copy in copies)
            db.Execute(FormattableStringFactory.Create(copy));
        return db;
    }

    /// <summary>
    /// Overwrites the pages from fromPage up to, but not including, toPage with zeros, or up to the
    /// end of the file if toPage is null. The pages 5 to 6 mean the bytes 20480 to 24575. The
    /// length of the file doesn't change.
    /// </summary>
    static void Damage(RunningServer server, int fromPage, int? toPage = null)
    {
        // The share mode lets the file be opened while the server is using it.
        using var file = new FileStream(Path.Combine(server.DataFolder, "server.db"), FileMode.Open, FileAccess.Write, FileShare.ReadWrite);
        var end = (toPage * PageSize) ?? file.Length;
        file.Position = fromPage * PageSize;
        file.Write(new byte[end - file.Position]);
    }
}
