using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Brindlefog.Server;

/// <summary>
/// Opens the database file. If it is damaged or deleted, a new file gets everything that can still be read, and the old
/// one is kept beside it.
/// </summary>
/// <param name="replacesUnusableFile">Whether to also replace an intact file that can't be used, such as one from a newer server.</param>
sealed partial class DatabaseFile(string path, bool replacesUnusableFile, ILogger log)
{
    public Connection Open()
    {
        CreateFolder();
        RestrictAccess(path);
        Connection? db = null;
        string? problem;
        try
        {
            db = new Connection(path);
            // Before looking for damage, because only the newer server can repair its file without loss.
            Schema.ThrowIfNewer(db);
            problem = DatabaseCorruption.FindInFile(db);
            if (problem is null)
            {
                Schema.Migrate(Schema.Newest, db);
                problem = DatabaseCorruption.FindInTexts(db);
            }
        }
        catch (SqliteException exception) when (DatabaseCorruption.IsCorruptionError(exception))
        {
            problem = exception.Message;
        }
        catch (InvalidDataException exception) when (replacesUnusableFile)
        {
            // The player has gone back to an older game. Its server copies what it can read, because guilds and ranks are stored nowhere else.
            problem = exception.Message;
        }
        catch (Exception exception) when (replacesUnusableFile && DatabaseCorruption.IsAccessError(exception))
        {
            db?.Dispose();
            return Replace(null, exception.Message);
        }
        catch
        {
            db?.Dispose();
            throw;
        }
        return problem is null ? db! : Replace(db, problem);
    }

    /// <summary>Never creates a file: an empty one would pass for the real data.</summary>
    public Connection OpenReader() => new(path, SqliteOpenMode.ReadWrite);

    /// <param name="old">Its readable data is copied, and then it is disposed. Null if the old file can't be opened.</param>
    public Connection Replace(Connection? old, string reason)
    {
        CreateFolder();
        var newFile = path + ".new";
        foreach (var leftover in (string[])[newFile, newFile + "-wal", newFile + "-shm"])
            File.Delete(leftover);
        RestrictAccess(newFile);
        DatabaseRecovery.Run(old, newFile);

        // A deleted file leaves its write-ahead log behind. The new file already has the commits in it, and they must not get into
        // another file that has taken the place of the deleted one.
        var isOldFileGone = old is { IsFileGone: true };
        old?.Dispose();

        // Otherwise another program that has the old file open could block the new one.
        File.Delete(path + "-shm");
        var backup = $"{path}.old-{DateTime.UtcNow.ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture)}";
        if (isOldFileGone)
            File.Delete(path + "-wal");
        else if (File.Exists(path + "-wal"))
            File.Move(path + "-wal", backup + "-wal", overwrite: true);

        // Another user's file can be moved, but not replaced.
        if (old is null && File.Exists(path))
            File.Move(path, backup);
        if (File.Exists(path))
            File.Replace(newFile, path, backup);
        else
            File.Move(newFile, path);
        LogReplaced(Path.GetFileName(path), reason, Path.GetFileName(backup));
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
        const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            if (!File.Exists(file))
                new FileStream(file, new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write, UnixCreateMode = OwnerOnly }).Dispose();
            foreach (var existing in Directory.EnumerateFiles(Path.GetDirectoryName(file)!, Path.GetFileName(file) + "*"))
                File.SetUnixFileMode(existing, OwnerOnly);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Another user's file. The database will report whether it can be used all the same.
        }
    }

    [LoggerMessage(
        Level = LogLevel.Error,
        Message = "{File} can't be used ({Reason}). Everything that could still be read was copied to a new file. The old one, if it still exists, is now {Backup}")]
    partial void LogReplaced(string file, string reason, string backup);
}
