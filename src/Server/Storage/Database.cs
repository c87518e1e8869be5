using System.Collections.Concurrent;

namespace Brindlefog.Server.Storage;

/// <summary>
/// The server's one file. Reads run side by side, each on a consistent picture of the data. Writes
/// run one after the other on a thread of their own, which commits all that wait together: a write
/// is only answered once it is safely on the disk, and many players share the price of that.
/// </summary>
sealed class Database : IDisposable
{
    const int MostWritesInOneCommit = 256;

    readonly string file;
    readonly BlockingCollection<IWrite> waiting = [];
    readonly ConcurrentBag<Connection> readers = [];
    readonly Connection connection;
    readonly Thread writer;

    public Database(string file)
    {
        this.file = file;
        connection = new Connection(file);
        try
        {
            Schema.BringUpToDate(connection);
        }
        catch
        {
            connection.Dispose();
            throw;
        }
        writer = new Thread(WriteUntilClosed) { Name = "Database writer", IsBackground = true };
        writer.Start();
    }

    public T Read<T>(Func<Connection, T> read)
    {
        if (!readers.TryTake(out var reader))
            reader = new Connection(file);
        try
        {
            reader.Execute($"BEGIN");
            var result = read(reader);
            reader.Execute($"COMMIT");
            readers.Add(reader);
            return result;
        }
        catch
        {
            reader.Dispose();
            throw;
        }
    }

    /// <summary>Changes data. What <paramref name="work"/> did is undone as a whole when it throws.</summary>
    public Task<T> Write<T>(Func<Connection, T> work)
    {
        var write = new PendingWrite<T>(work);
        waiting.Add(write);
        return write.Result;
    }

    public Task Write(Action<Connection> work) => Write(db =>
    {
        work(db);
        return true;
    });

    public void Dispose()
    {
        waiting.CompleteAdding();
        writer.Join();
        connection.Dispose();
        while (readers.TryTake(out var reader))
            reader.Dispose();
        waiting.Dispose();
    }

    void WriteUntilClosed()
    {
        var batch = new List<IWrite>();
        foreach (var first in waiting.GetConsumingEnumerable())
        {
            batch.Add(first);
            while (batch.Count < MostWritesInOneCommit && waiting.TryTake(out var next))
                batch.Add(next);
            Commit(batch);
            batch.Clear();
        }
    }

    void Commit(List<IWrite> batch)
    {
        try
        {
            connection.Execute($"BEGIN IMMEDIATE");
            foreach (var write in batch)
                write.Run(connection);
            connection.Execute($"COMMIT");
        }
        catch (Exception exception)
        {
            TryToRollBack();
            foreach (var write in batch)
                write.Fail(exception);
            return;
        }

        foreach (var write in batch)
            write.Complete();
    }

    void TryToRollBack()
    {
        try
        {
            connection.Execute($"ROLLBACK");
        }
        catch (Microsoft.Data.Sqlite.SqliteException)
        {
            // A full disk has already ended the transaction.
        }
    }
}
