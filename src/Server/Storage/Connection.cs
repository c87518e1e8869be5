using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Brindlefog.Server.Storage;

/// <summary>
/// One connection to the database. Statements are interpolated texts whose values always travel as
/// parameters; a plain text isn't accepted, so nothing a player sends can become part of a statement.
/// </summary>
sealed class Connection : IDisposable
{
    readonly SqliteConnection sqlite;
    readonly Dictionary<string, SqliteCommand> prepared = [];

    public Connection(string file)
    {
        sqlite = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        sqlite.Open();
        try
        {
            Execute($"PRAGMA journal_mode = WAL");
            Execute($"PRAGMA synchronous = FULL");
            Execute($"PRAGMA foreign_keys = ON");
            Execute($"PRAGMA journal_size_limit = 16777216");
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public int Execute(FormattableString statement) => Prepare(statement).ExecuteNonQuery();

    public List<T> All<T>(FormattableString query, Func<SqliteDataReader, T> read)
    {
        var rows = new List<T>();
        using var reader = Prepare(query).ExecuteReader();
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    /// <summary>The first row, or the type's default when there is none.</summary>
    public T? First<T>(FormattableString query, Func<SqliteDataReader, T> read)
    {
        using var reader = Prepare(query).ExecuteReader();
        return reader.Read() ? read(reader) : default;
    }

    /// <summary>The first value of the first row; the type's default when there is no row or the value is null.</summary>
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
}
