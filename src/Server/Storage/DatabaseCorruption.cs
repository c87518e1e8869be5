using Microsoft.Data.Sqlite;

namespace Brindlefog.Server;

/// <summary>Finds damage in the database, caused for example by a bad disk or an incomplete copy.</summary>
static class DatabaseCorruption
{
    const int NoPermission = 3;
    const int ReadOnly = 8;
    const int Malformed = 11;
    const int CannotOpen = 14;
    const int NotADatabase = 26;

    public static bool IsCorruptionError(Exception exception) => exception is SqliteException { SqliteErrorCode: Malformed or NotADatabase };

    /// <summary>Whether the file may be intact, but this server has no permission to use it.</summary>
    public static bool IsAccessError(Exception exception) => exception is SqliteException { SqliteErrorCode: NoPermission or ReadOnly or CannotOpen };

    /// <returns>The first problem in the structure of the file, or null.</returns>
    public static string? FindInFile(Connection db) => db.Value<string>($"PRAGMA quick_check(1)") is not "ok" and var problem ? problem : null;

    /// <returns>What is wrong with the JSON texts in the file, or null.</returns>
    public static string? FindInTexts(Connection db)
    {
        db.Execute($"BEGIN IMMEDIATE");
        var broken = EmptyBrokenTexts(db);
        db.Execute($"ROLLBACK");
        return broken > 0 ? $"{broken} texts are broken" : null;
    }

    /// <summary>
    /// Resets broken JSON texts, because the end of a long text can be lost without damage to the file's structure. Games send
    /// their data again, and the rest comes from the content files.
    /// </summary>
    /// <returns>The number of broken texts.</returns>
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
