using System.Globalization;
using System.Runtime.InteropServices;
using Microsoft.Data.Sqlite;

namespace Brindlefog.Server;

/// <summary>
/// A connection to the database. Statements are interpolated strings, whose values become parameters. Plain strings aren't
/// accepted, which rules out SQL injection.
/// </summary>
sealed partial class Connection : IDisposable
{
    readonly SqliteConnection sqlite;
    readonly Dictionary<string, SqliteCommand> prepared = [];

    /// <summary>The write-ahead log, or null on a file system that doesn't support it.</summary>
    readonly string? logFile;

    public Connection(string file, SqliteOpenMode mode = SqliteOpenMode.ReadWriteCreate)
    {
        sqlite = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Mode = mode, Pooling = false }.ToString());
        sqlite.Open();
        try
        {
            logFile = Value<string>($"PRAGMA journal_mode = WAL") == "wal" ? file + "-wal" : null;
            Execute($"PRAGMA synchronous = FULL");
            Execute($"PRAGMA foreign_keys = ON");

            // Shrinks the write-ahead log to 16 MB again after large writes.
            Execute($"PRAGMA journal_size_limit = 16777216");
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Whether the file was deleted or replaced. The connection still works then, but its data is lost when it closes.</summary>
    public bool IsFileGone
    {
        get
        {
            const int MainDatabase = 0, HasMoved = 20;
            return ControlFile(sqlite.Handle!.DangerousGetHandle(), MainDatabase, HasMoved, out var hasMoved) == 0 && hasMoved != 0;
        }
    }

    /// <summary>Whether committed data survives a restart.</summary>
    public bool IsDurable => !IsFileGone && (logFile is null || File.Exists(logFile));

    public int Execute(FormattableString statement) => Prepare(statement).ExecuteNonQuery();

    public void ForEach(FormattableString query, Action<SqliteDataReader> handleRow)
    {
        using var reader = Prepare(query).ExecuteReader();
        while (reader.Read())
            handleRow(reader);
    }

    public List<T> All<T>(FormattableString query, Func<SqliteDataReader, T> read)
    {
        var rows = new List<T>();
        ForEach(query, row => rows.Add(read(row)));
        return rows;
    }

    /// <summary>The first row, or default if there is none.</summary>
    public T? First<T>(FormattableString query, Func<SqliteDataReader, T> read)
    {
        using var reader = Prepare(query).ExecuteReader();
        return reader.Read() ? read(reader) : default;
    }

    /// <summary>The first value of the first row, or default if there is no row or the value is null.</summary>
    public T? Value<T>(FormattableString query) =>
        First(query, row => row.IsDBNull(0) ? default : row.GetFieldValue<T>(0));

    public void Dispose()
    {
        foreach (var command in prepared.Values)
            command.Dispose();
        sqlite.Dispose();
    }

    SqliteCommand Prepare(FormattableString statement)
    {
        var count = statement.ArgumentCount;
        if (!prepared.TryGetValue(statement.Format, out var command))
        {
            var names = Enumerable.Range(0, count).Select(index => (object)$"@p{index}").ToArray();
            command = sqlite.CreateCommand();
            command.CommandText = string.Format(CultureInfo.InvariantCulture, statement.Format, names);
            foreach (var name in names)
                command.Parameters.Add(new SqliteParameter { ParameterName = (string)name });
            prepared.Add(statement.Format, command);
        }

        for (var index = 0; index < count; index++)
            command.Parameters[index].Value = statement.GetArgument(index) ?? DBNull.Value;
        return command;
    }

    [LibraryImport("e_sqlite3", EntryPoint = "sqlite3_file_control")]
    private static partial int ControlFile(nint connection, nint database, int operation, out int result);
}
