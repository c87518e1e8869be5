using System.Runtime.CompilerServices;
using Microsoft.Data.Sqlite;

namespace Brindlefog.Server;

/// <summary>
/// Copies everything that can still be read into a new file. From the file of a newer server, it copies the tables and columns that
/// this one knows.
/// </summary>
static class DatabaseRecovery
{
    /// <param name="old">Null if the old file can't be opened.</param>
    public static void Run(Connection? old, string newFile)
    {
        var version = 0;
        if (old is not null)
            TryToRead(() => version = Schema.VersionOf(old));

        using var db = new Connection(newFile);

        // Rows are copied into tables of their own version, which are upgraded afterwards.
        Schema.Migrate(version > 0 ? version : Schema.Newest, db);

        // Rows are copied in any order, and rows that they refer to may be lost.
        db.Execute($"PRAGMA foreign_keys = OFF");
        db.Execute($"BEGIN");
        if (version > 0)
            CopyAll(old!, db);
        db.Execute($"COMMIT");
        Schema.Migrate(Schema.Newest, db);
        RestoreReferences(db);
    }

    static void CopyAll(Connection old, Connection db)
    {
        var tables = db.All(
            $"SELECT name FROM pragma_table_list WHERE schema = 'main' AND type = 'table' AND name NOT LIKE 'sqlite_%'", row => row.GetString(0));
        foreach (var table in tables)
        {
            // Reading stops at damage. Reading backwards gets the rows behind it.
            if (!Copy(old, db, table, "ASC"))
                Copy(old, db, table, "DESC");
        }

        // Keep the counters, so that no id is given twice. A table without rows has none yet.
        TryToRead(() => old.ForEach($"SELECT name, seq FROM sqlite_sequence", row =>
        {
            var (table, lastId) = (row.GetString(0), row.GetInt64(1));
            db.Execute($"DELETE FROM sqlite_sequence WHERE name = {table} AND seq < {lastId}");
            db.Execute($"INSERT INTO sqlite_sequence(name, seq) SELECT {table}, {lastId} WHERE {table} NOT IN (SELECT name FROM sqlite_sequence)");
        }));
    }

    /// <summary>A newer server may have more columns, and in another order.</summary>
    /// <returns>False if damage has stopped the copying.</returns>
    static bool Copy(Connection old, Connection db, string table, string direction) => TryToRead(() =>
    {
        var columns = string.Join(", ", ColumnsOf(table, db).Intersect(ColumnsOf(table, old)));
        // A table without row ids ("wr") is read in the order of its primary key.
        var order = old.Value<string>(
            $"""
            SELECT iif(
                wr,
                (SELECT group_concat('"' || name || '" ' || {direction}, ', ' ORDER BY pk) FROM pragma_table_info({table}) WHERE pk > 0),
                'rowid ' || {direction})
            FROM pragma_table_list WHERE schema = 'main' AND type = 'table' AND name = {table}
            """);
        if (columns.Length == 0 || order is null)
            return;
        object[] values = [];
        old.ForEach(Statement($"SELECT {columns} FROM {table} ORDER BY {order}"), row =>
        {
            if (values.Length == 0)
                values = new object[row.FieldCount];
            row.GetValues(values);
            var placeholders = string.Join(", ", Enumerable.Range(0, values.Length).Select(index => $"{{{index}}}"));
            db.Execute(Statement($"INSERT OR IGNORE INTO {table}({columns}) VALUES({placeholders})", values));
        });
    });

    static List<string> ColumnsOf(string table, Connection db) => db.All($"SELECT name FROM pragma_table_info({table})", row => row.GetString(0));

    /// <summary>The text isn't escaped, so it must only contain names from the database's own schema.</summary>
    static FormattableString Statement(string text, params object[] values) => FormattableStringFactory.Create(text, values);

    static bool TryToRead(Action read)
    {
        try
        {
            read();
            return true;
        }
        catch (SqliteException exception) when (DatabaseCorruption.IsCorruptionError(exception))
        {
            return false;
        }
    }

    /// <summary>Removes rows that refer to lost ones, and adds lost accounts again, without a PIN until they are restored.</summary>
    static void RestoreReferences(Connection db)
    {
        DatabaseCorruption.EmptyBrokenTexts(db);
        db.Execute($"DELETE FROM entries WHERE board NOT IN (SELECT id FROM boards)");
        var (now, empty) = (DateTimeOffset.UtcNow.ToUnixTimeMilliseconds(), "{}"u8.ToArray());
        db.Execute($"""
            INSERT OR IGNORE INTO players(id, created, profile, game)
            SELECT player, {now}, {empty}, {empty} FROM (SELECT player FROM saves UNION SELECT player FROM entries)
            """);
        db.Execute($"DELETE FROM members WHERE guild NOT IN (SELECT id FROM guilds) OR player NOT IN (SELECT id FROM players)");
        db.Execute($"DELETE FROM guilds WHERE id NOT IN (SELECT guild FROM members)");
        db.Execute($"DELETE FROM purchases WHERE guild NOT IN (SELECT id FROM guilds)");
        db.Execute($"DELETE FROM quests WHERE guild NOT IN (SELECT id FROM guilds)");
        db.Execute($"DELETE FROM contributions WHERE (guild, quest) NOT IN (SELECT guild, quest FROM quests)");
        db.Execute($"DELETE FROM news WHERE guild NOT IN (SELECT id FROM guilds)");
        db.Execute($"DELETE FROM spoken WHERE guild NOT IN (SELECT id FROM guilds)");
        db.Execute($"DELETE FROM thrown_out WHERE guild NOT IN (SELECT id FROM guilds)");
        db.Execute($"DELETE FROM messages WHERE guild NOT IN (SELECT id FROM guilds)");
        db.Execute($"INSERT OR IGNORE INTO saves(player, saved, data) SELECT id, created, {empty} FROM players");
    }
}
