using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Brindlefog.Server;

/// <summary>
/// The file of the database. When it turns out to be damaged or deleted, a new one with everything that can still be read takes its
/// place, and the old one is kept beside it.
/// </summary>
/// <param name="canBeginAgain">Whether a whole one that can't be used is treated like a damaged one.</param>
sealed partial class DatabaseFile(string path, bool canBeginAgain, ILogger log)
{
    /// <summary>Opens the file, or where it is damaged a new one.</summary>
    public Connection Open()
    {
        CreateFolder();
        KeepFromOthers(path);
        Connection? db = null;
        string? damage;
        try
        {
            db = new Connection(path);
            damage = Damage.FindInFile(db);
            if (damage is null)
            {
                Schema.BringTo(Schema.Newest, db);
                damage = Damage.FindInTexts(db);
            }
        }
        catch (SqliteException exception) when (Damage.IsReportedBy(exception))
        {
            damage = exception.Message;
        }
        catch (InvalidDataException exception) when (canBeginAgain)
        {
            // Somebody has gone back to an older game. His guild and his place in the rankings stand nowhere else.
            damage = exception.Message;
        }
        catch (Exception exception) when (canBeginAgain && Damage.IsNoEntry(exception))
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

    /// <summary>Never creates a file, so that nobody takes an empty one for the data.</summary>
    public Connection OpenReader() => new(path, SqliteOpenMode.ReadWrite);

    /// <param name="old">What can be read through it is in the new file; it is closed then.</param>
    public Connection Replace(Connection? old, string reason)
    {
        CreateFolder();
        var next = path + ".new";
        foreach (var leftover in (string[])[next, next + "-wal", next + "-shm"])
            File.Delete(leftover);
        KeepFromOthers(next);
        Rescue.Run(old, next);

        // Commits that never reached a deleted file are in the new one, and must not get into what may lie in its place.
        var hasLostItsFile = old is { HasLostItsFile: true };
        old?.Dispose();

        // Another program that looks at the old file would hold up whoever opens the new one.
        File.Delete(path + "-shm");
        var aside = $"{path}.old-{DateTime.UtcNow.ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture)}";
        if (hasLostItsFile)
            File.Delete(path + "-wal");
        else if (File.Exists(path + "-wal"))
            File.Move(path + "-wal", aside + "-wal", overwrite: true);

        // Somebody else's file can only be moved.
        if (old is null && File.Exists(path))
            File.Move(path, aside);
        if (File.Exists(path))
            File.Replace(next, path, aside);
        else
            File.Move(next, path);
        LogReplaced(Path.GetFileName(path), reason, Path.GetFileName(aside));
        return new Connection(path);
    }

    /// <summary>What lies here is the players' alone.</summary>
    void CreateFolder()
    {
        var folder = Path.GetDirectoryName(path)!;
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    /// <summary>
    /// The folder may have been there before, for everybody to read. What the database lays beside its file gets the same rights; an
    /// older server, or one that was killed, may have left some with wider ones.
    /// </summary>
    static void KeepFromOthers(string file)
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
            // Somebody else's file: whether it can be used all the same is for the database to say.
        }
    }

    [LoggerMessage(Level = LogLevel.Error, Message = "{File} can't be used any more ({Reason}). A new one holds what could be read; what is left there is kept as {Aside}")]
    partial void LogReplaced(string file, string reason, string aside);
}
