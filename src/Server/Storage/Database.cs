using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging.Abstractions;

namespace Brindlefog.Server;

/// <summary>
/// The server's SQLite database. Reads run in parallel, each on a consistent snapshot. Writes run one after the other on their own
/// thread, which commits all waiting writes together, so that they share the cost of the disk. A write only completes when it is
/// safely stored. A damaged or deleted file is replaced by a new one with everything that can still be read.
/// </summary>
sealed class Database : IDisposable
{
    const int MaxWritesPerCommit = 256;

    readonly DatabaseFile file;
    readonly BlockingCollection<IWrite> pendingWrites = [];
    readonly ConcurrentBag<Connection> readers = [];
    readonly Thread writer;

    /// <summary>Take the read lock to use the file, and the write lock to replace it.</summary>
    readonly ReaderWriterLockSlim fileLock = new();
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
        var used = connection;
        try
        {
            return ReadOnce(read);
        }
        catch (SqliteException exception)
        {
            if (!ReplaceFile(used, exception))
                throw;
            return ReadOnce(read);
        }
    }

    /// <summary>Changes data. Rolls back everything that <paramref name="work"/> did if it throws.</summary>
    public Task<T> Write<T>(Func<Connection, T> work)
    {
        var write = new PendingWrite<T>(work);
        pendingWrites.Add(write);
        return write.Result;
    }

    public Task Write(Action<Connection> work) => Write(db =>
    {
        work(db);
        return true;
    });

    public void Dispose()
    {
        pendingWrites.CompleteAdding();
        writer.Join();
        connection.Dispose();
        CloseReaders();
        pendingWrites.Dispose();
        fileLock.Dispose();
    }

    T ReadOnce<T>(Func<Connection, T> read)
    {
        fileLock.EnterReadLock();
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
            fileLock.ExitReadLock();
        }
    }

    /// <summary>Replaces the file if it is damaged or gone.</summary>
    /// <param name="used">The connection that failed. If it isn't the current one, another thread has already replaced the file.</param>
    /// <returns>False if nothing is wrong with the file.</returns>
    bool ReplaceFile(Connection used, SqliteException? exception = null)
    {
        fileLock.EnterWriteLock();
        try
        {
            if (used != connection)
                return true;
            var reason = exception is not null && DatabaseCorruption.IsCorruptionError(exception) ? exception.Message
                : connection.IsDurable ? null
                : "it was deleted or replaced";
            if (reason is null)
                return false;

            CloseReaders();
            connection = file.Replace(connection, reason);
            return true;
        }
        finally
        {
            fileLock.ExitWriteLock();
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
        foreach (var first in pendingWrites.GetConsumingEnumerable())
        {
            batch.Add(first);
            while (batch.Count < MaxWritesPerCommit && pendingWrites.TryTake(out var next))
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
            bool isDurable;
            try
            {
                isDurable = CommitOnce(batch);
            }
            catch (SqliteException exception)
            {
                if (!ReplaceFile(used, exception))
                    throw;
                isDurable = CommitOnce(batch);
            }

            // The file was deleted or replaced, but the open connection still has all data, including this commit.
            if (!isDurable)
                ReplaceFile(connection);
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

    /// <returns>False if the file was deleted or replaced, so that the commit won't survive a restart.</returns>
    bool CommitOnce(List<IWrite> batch)
    {
        fileLock.EnterReadLock();
        try
        {
            connection.Execute($"BEGIN IMMEDIATE");
            foreach (var write in batch)
                write.Run(connection);
            connection.Execute($"COMMIT");
            return connection.IsDurable;
        }
        catch
        {
            TryToRollBack();
            throw;
        }
        finally
        {
            fileLock.ExitReadLock();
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
            // A full disk has already rolled back the transaction.
        }
    }
}
