using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging.Abstractions;

namespace Brindlefog.Server;

/// <summary>
/// The server's one file. Reads run side by side, each on a consistent picture of the data. Writes
/// run one after the other on a thread of their own, which commits all that wait together: a write
/// is only answered once it is safely on the disk, and many players share the price of that.
/// Where the file turns out to be damaged or gone, a new one takes its place with all that can still be read.
/// </summary>
sealed class Database : IDisposable
{
    const int MostWritesInOneCommit = 256;

    readonly DatabaseFile file;
    readonly BlockingCollection<IWrite> waiting = [];
    readonly ConcurrentBag<Connection> readers = [];
    readonly Thread writer;

    /// <summary>Shared by all who work with the file; who puts another in its place needs it alone.</summary>
    readonly ReaderWriterLockSlim use = new();
    Connection connection;

    public Database(GameServerOptions options)
    {
        file = new DatabaseFile(
            Path.Combine(options.DataFolder, "server.db"), options.IsForOnePlayer, options.Log?.CreateLogger("Database") ?? NullLogger.Instance);
        connection = file.Open();
        writer = new Thread(WriteUntilClosed) { Name = "Database writer", IsBackground = true };
        writer.Start();
    }

    public T Read<T>(Func<Connection, T> read)
    {
        var before = connection;
        try
        {
            return ReadOnce(read);
        }
        catch (SqliteException exception)
        {
            if (!Mend(before, exception))
                throw;
            return ReadOnce(read);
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
        CloseReaders();
        waiting.Dispose();
        use.Dispose();
    }

    T ReadOnce<T>(Func<Connection, T> read)
    {
        use.EnterReadLock();
        try
        {
            if (!readers.TryTake(out var reader))
                reader = file.OpenReader();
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
        finally
        {
            use.ExitReadLock();
        }
    }

    /// <summary>Looks whether the file is still there and whole, and if not, puts a new one in its place.</summary>
    /// <param name="used">Somebody else may have mended it since.</param>
    /// <returns>False when nothing was wrong with it.</returns>
    bool Mend(Connection used, SqliteException? trouble = null)
    {
        use.EnterWriteLock();
        try
        {
            if (used != connection)
                return true;
            var reason = trouble is not null && Damage.IsReportedBy(trouble) ? trouble.Message : connection.IsKept ? null : "it was deleted or replaced";
            if (reason is null)
                return false;

            CloseReaders();
            connection = file.Replace(connection, reason);
            return true;
        }
        finally
        {
            use.ExitWriteLock();
        }
    }

    void CloseReaders()
    {
        while (readers.TryTake(out var reader))
            reader.Dispose();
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
            var used = connection;
            bool isKept;
            try
            {
                isKept = CommitOnce(batch);
            }
            catch (SqliteException exception)
            {
                if (!Mend(used, exception))
                    throw;
                isKept = CommitOnce(batch);
            }

            // The open connection still has everything, this commit too.
            if (!isKept)
                Mend(connection);
        }
        catch (Exception exception)
        {
            foreach (var write in batch)
                write.Fail(exception);
            return;
        }

        foreach (var write in batch)
            write.Complete();
    }

    /// <returns>False when the commit went into a file that somebody has deleted.</returns>
    bool CommitOnce(List<IWrite> batch)
    {
        use.EnterReadLock();
        try
        {
            connection.Execute($"BEGIN IMMEDIATE");
            foreach (var write in batch)
                write.Run(connection);
            connection.Execute($"COMMIT");
            return connection.IsKept;
        }
        catch
        {
            TryToRollBack();
            throw;
        }
        finally
        {
            use.ExitReadLock();
        }
    }

    void TryToRollBack()
    {
        try
        {
            connection.Execute($"ROLLBACK");
        }
        catch (SqliteException)
        {
            // A full disk has already ended the transaction.
        }
    }
}
