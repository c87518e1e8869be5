using Microsoft.Data.Sqlite;

namespace Brindlefog.Server;

/// <summary>Finds out whether a bad disk or a broken copy has left something in the database that can't be read.</summary>
static class Damage
{
    const int NoRights = 3;
    const int ReadOnly = 8;
    const int Malformed = 11;
    const int CannotOpen = 14;
    const int NoDatabase = 26;

    public static bool IsReportedBy(Exception exception) => exception is SqliteException { SqliteErrorCode: Malformed or NoDatabase };

    /// <summary>Whether the file may be whole, but this server has no right to work with it.</summary>
    public static bool IsNoEntry(Exception exception) => exception is SqliteException { SqliteErrorCode: NoRights or ReadOnly or CannotOpen };

    /// <returns>What is wrong with the file, or nothing.</returns>
    public static string? FindInFile(Connection db) => db.Value<string>($"PRAGMA quick_check(1)") is not "ok" and var finding ? finding : null;

    /// <returns>What is wrong with the texts that it holds, or nothing.</returns>
    public static string? FindInTexts(Connection db)
    {
        db.Execute($"BEGIN IMMEDIATE");
        var broken = EmptyBrokenTexts(db);
        db.Execute($"ROLLBACK");
        return broken > 0 ? $"{broken} texts are broken" : null;
    }

    /// <summary>
    /// The end of a long text can be lost without a trace in the file. What a game sends again, or the files of the content hold,
    /// starts anew then.
    /// </summary>
    /// <returns>How many texts were broken.</returns>
    public static int EmptyBrokenTexts(Connection db)
    {
        var empty = "{}"u8.ToArray();
        return db.Execute($"UPDATE saves SET data = {empty}, history = NULL WHERE NOT json_valid(CAST(data AS TEXT))")
            + db.Execute($"UPDATE players SET profile = {empty} WHERE NOT json_valid(CAST(profile AS TEXT))")
            + db.Execute($"UPDATE players SET game = {empty}, has_squad = 0 WHERE NOT json_valid(CAST(game AS TEXT))")
            + db.Execute($"UPDATE guilds SET profile = {empty} WHERE NOT json_valid(CAST(profile AS TEXT))")
            + db.Execute($"DELETE FROM editions WHERE NOT json_valid(CAST(text AS TEXT))")
            + db.Execute($"DELETE FROM answers WHERE NOT json_valid(CAST(answer AS TEXT))");
    }
}
