using System.Runtime.CompilerServices;
using Microsoft.Data.Sqlite;

namespace Brindlefog.Server;

/// <summary>Carries everything that can still be read over into a new file; from the data of a newer server, what this one knows as well.</summary>
static class Rescue
{
    /// <param name="old">None when the old file can't even be opened.</param>
    public static void Run(Connection? old, string newFile)
    {
        var version = 0;
        if (old is not null)
            TryToRead(() => version = Schema.VersionOf(old));

        using var db = new Connection(newFile);
        Schema.BringTo(version > 0 ? version : Schema.Newest, db);

        // The rows come in any order, and some that others belong to may be missing.
        db.Execute($"PRAGMA foreign_keys = OFF");
        db.Execute($"BEGIN");
        if (version > 0)
            CopyAll(old!, db);
        db.Execute($"COMMIT");
        Schema.BringTo(Schema.Newest, db);
        FillGaps(db);
    }

    static void CopyAll(Connection old, Connection db)
    {
        var tables = db.All(
            $"SELECT name FROM pragma_table_list WHERE schema = 'main' AND type = 'table' AND name NOT LIKE 'sqlite_%'", row => row.GetString(0));
        foreach (var table in tables)
        {
            // Reading ends at a hole; from the other end it comes as far as the hole's other side.
            if (!Copy(old, db, table, "ASC"))
                Copy(old, db, table, "DESC");
        }

        // A number that was given once is never given again.
        TryToRead(() => old.ForEach(
            $"SELECT name, seq FROM sqlite_sequence",
            row => db.Execute($"UPDATE sqlite_sequence SET seq = max(seq, {row.GetInt64(1)}) WHERE name = {row.GetString(0)}")));
    }

    /// <summary>A newer server may have more columns, and keep them in another order.</summary>
    /// <returns>False when something was in the way.</returns>
    static bool Copy(Connection old, Connection db, string table, string direction) => TryToRead(() =>
    {
        var columns = string.Join(", ", ColumnsOf(table, db).Intersect(ColumnsOf(table, old)));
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
            var places = string.Join(", ", Enumerable.Range(0, values.Length).Select(index => $"{{{index}}}"));
            db.Execute(Statement($"INSERT OR IGNORE INTO {table}({columns}) VALUES({places})", values));
        });
    });

    static List<string> ColumnsOf(string table, Connection db) => db.All($"SELECT name FROM pragma_table_info({table})", row => row.GetString(0));

    /// <summary>Only for names out of our own schema.</summary>
    static FormattableString Statement(string text, params object[] values) => FormattableStringFactory.Create(text, values);

    static bool TryToRead(Action read)
    {
        try
        {
            read();
            return true;
        }
        catch (SqliteException exception) when (Damage.IsReportedBy(exception))
        {
            return false;
        }
    }

    /// <summary>An account that was lost is there without its PIN until somebody restores it.</summary>
    static void FillGaps(Connection db)
    {
        Damage.EmptyBrokenTexts(db);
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
