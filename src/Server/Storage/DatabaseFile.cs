using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Brindlefog.Server;

/// <summary>
/// Opens the database file. If it is damaged or deleted, a new file gets everything that can still be read, and the old
/// one is kept beside it.
/// </summary>
/// <param name="canBeginAgain">Whether to also replace an intact file that can't be used, such as one from a newer server.</param>
sealed partial class DatabaseFile(string path, bool canBeginAgain, ILogger log)
{
    public Connection Open()
    {
        CreateFolder();
        RestrictAccess(path);
        Connection? db = null;
        string? damage;
        try
        {
            db = new Connection(path);
            damage = DatabaseCorruption.FindInFile(db);
            if (damage is null)
            {
                Schema.Migrate(Schema.Newest, db);
                damage = DatabaseCorruption.FindInTexts(db);
            }
        }
        catch (SqliteException exception) when (DatabaseCorruption.IsCorruptionError(exception))
        {
            damage = exception.Message;
        }
        catch (InvalidDataException exception) when (canBeginAgain)
        {
            // The player has gone back to an older game. The guild and the ranks are stored nowhere else.
            damage = exception.Message;
        }
        catch (Exception exception) when (canBeginAgain && DatabaseCorruption.IsAccessError(exception))
        {
            db?.Dispose();
            return Replace(null, exception.Message);
        }
        catch
        {
            db?.Dispose();
            throw;
        }
        return damage is null ? db! : Replace(db, damage);
    }

    /// <summary>Never creates a file: an empty one would pass for the real data.</summary>
    public Connection OpenReader() => new(path, SqliteOpenMode.ReadWrite);

    /// <param name="old">Its readable data is copied, and then it is disposed. Null if the old file can't be opened.</param>
    public Connection Replace(Connection? old, string reason)
    {
        CreateFolder();
        var next = path + ".new";
        foreach (var leftover in (string[])[next, next + "-wal", next + "-shm"])
            File.Delete(leftover);
        RestrictAccess(next);
        DatabaseRecovery.Run(old, next);

        // The new file already has the commits in the log of a deleted one. They must not get into a file that has taken its place.
        var hasLostItsFile = old is { IsFileGone: true };
        old?.Dispose();

        // Otherwise another program that has the old file open could block the new one.
        File.Delete(path + "-shm");
        var aside = $"{path}.old-{DateTime.UtcNow.ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture)}";
        if (hasLostItsFile)
            File.Delete(path + "-wal");
        else if (File.Exists(path + "-wal"))
            File.Move(path + "-wal", aside + "-wal", overwrite: true);

        // Another user's file can be moved, but not replaced.
        if (old is null && File.Exists(path))
            File.Move(path, aside);
        if (File.Exists(path))
            File.Replace(next, path, aside);
        else
            File.Move(next, path);
        LogReplaced(Path.GetFileName(path), reason, Path.GetFileName(aside));
        return new Connection(path);
    }

    /// <summary>Only the server's own user has access, because this is the players' data.</summary>
    void CreateFolder()
    {
        var folder = Path.GetDirectoryName(path)!;
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    /// <summary>
    /// Gives only the server's own user access to the file, because the folder may already have existed with wider
    /// permissions. SQLite gives its extra files the same permissions, but an older server, or one that was killed, may have
    /// left some with wider ones.
    /// </summary>
    static void RestrictAccess(string file)
    {
        if (OperatingSystem.IsWindows())
            return;
        const UnixFileMode OwnerAlone = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            if (!File.Exists(file))
                new FileStream(file, new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write, UnixCreateMode = OwnerAlone }).Dispose();
            foreach (var written in Directory.EnumerateFiles(Path.GetDirectoryName(file)!, Path.GetFileName(file) + "*"))
                File.SetUnixFileMode(written, OwnerAlone);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Another user's file. The database will report whether it can be used all the same.
        }
    }

    [LoggerMessage(Level = LogLevel.Error, Message = "{File} is damaged ({Reason}). Everything that could still be read was copied to a new file. The damaged one is now {Aside}")]
    partial void LogReplaced(string file, string reason, string aside);
}
