using System.Text;

namespace Engine;

/// <summary>
/// The folder of the player's files. Writes are atomic, even if the process is killed or the power fails. All operations run in the order
/// in which they were called, the asynchronous ones on the thread pool.
/// </summary>
public sealed class DataFolder
{
    const string BackupSuffix = ".aside-";
    const string LockFile = "in-use";
    const string ReservedSpaceFile = "spare-room";
    const int MinFreeBytes = 1_000_000;

    readonly Lock gate = new();
    readonly ReservedSpace reservedSpace;
    Task lastWork = Task.CompletedTask;
    FileStream? lockFile;

    /// <summary>Bytes of the largest file that this process has read or written.</summary>
    int largestFile;

    /// <summary>The folder is created with its first file.</summary>
    public DataFolder(string path)
    {
        Path = System.IO.Path.TrimEndingDirectorySeparator(System.IO.Path.GetFullPath(path));
        reservedSpace = new(GetPath(ReservedSpaceFile));
    }

    public string Path { get; }

    /// <summary>
    /// Uses the given path, otherwise the environment variable with the name of the application in capitals and "_DATA", otherwise the
    /// default folder for application data.
    /// </summary>
    public static DataFolder Find(string application, string? path = null)
    {
        if (string.IsNullOrWhiteSpace(path))
            path = Environment.GetEnvironmentVariable(application.ToUpperInvariant() + "_DATA");
        if (string.IsNullOrWhiteSpace(path))
        {
            const Environment.SpecialFolder DefaultLocation = Environment.SpecialFolder.LocalApplicationData;
            path = System.IO.Path.Combine(
                Environment.GetFolderPath(DefaultLocation, Environment.SpecialFolderOption.DoNotVerify), application);
        }

        return new(path);
    }

    /// <summary>Creates a temporary folder that is deleted when the process exits.</summary>
    public static DataFolder CreateTemporary()
    {
        var folder = Directory.CreateTempSubdirectory("temporary-");
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            try
            {
                folder.Delete(recursive: true);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                // It is already deleted, or still in use. The process shouldn't fail at its end because of that.
            }
        };
        return new(folder.FullName);
    }

    /// <summary>
    /// Locks the folder until this process ends or crashes. Two programs that save into one folder would overwrite each other's files.
    /// </summary>
    /// <returns>False while another process has locked it.</returns>
    public bool TryLock()
    {
        var path = GetPath(LockFile);
        try
        {
            CreateFolder(Path);
            if (!File.Exists(path))
                File.Create(path).Dispose();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Where nothing can be written, nothing can be overwritten.
            return true;
        }

        try
        {
            lockFile ??= new(path, FileMode.Open, FileAccess.Read, FileShare.None);
            return true;
        }
        catch (UnauthorizedAccessException)
        {
            // The file can't be locked without permission to read it. That doesn't mean that another process has locked it.
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }

    /// <summary>Checks that files can be written here, before anything depends on it.</summary>
    /// <exception cref="IOException">The disk is full, or the folder can't be created.</exception>
    /// <exception cref="UnauthorizedAccessException">There is no permission to write here.</exception>
    public void EnsureWritable()
    {
        CreateFolder(Path);
        try
        {
            WriteTestFile();
        }
        catch (IOException) when (reservedSpace.IsReserved)
        {
            reservedSpace.Release();
            WriteTestFile();
        }

        void WriteTestFile()
        {
            using var stream = new FileStream(
                GetPath($"room-{Environment.ProcessId}"), FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0, FileOptions.DeleteOnClose);
            ReservedSpace.Fill(stream, MinFreeBytes);
        }
    }

    /// <summary>
    /// Reserves disk space for the next save, in case other programs fill the disk. If there is little, half of it stays free, because the
    /// game's own server needs some too.
    /// </summary>
    public void ReserveSpace() => reservedSpace.Reserve(divisor: 2);

    /// <returns>The path of a file that another process keeps locked, or null.</returns>
    public string? FindLockedFile()
    {
        if (!Directory.Exists(Path))
            return null;
        foreach (var path in Directory.EnumerateFiles(Path).Where(path => System.IO.Path.GetFileName(path) != LockFile))
        {
            try
            {
                LockedFile.OpenToRead(path).Dispose();
            }
            catch (Exception exception) when (LockedFile.IsLockError(exception))
            {
                return path;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                // It was deleted meanwhile, or can't be read for another reason, which its reader will report.
            }
        }
        return null;
    }

    /// <summary>Opens a file that is written line by line and may end anywhere, such as a log.</summary>
    /// <param name="name">Relative to this folder.</param>
    /// <param name="maxBytes">A larger file is emptied first.</param>
    public FileStream OpenToAppend(string name, long maxBytes)
    {
        var path = GetPath(name);
        CreateFolder(System.IO.Path.GetDirectoryName(path)!);
        var isFull = File.Exists(path) && new FileInfo(path).Length > maxBytes;
        return new(path, isFull ? FileMode.Create : FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete);
    }

    /// <param name="name">Relative to this folder.</param>
    /// <returns>Null if there is no such file.</returns>
    public Task<byte[]?> ReadAsync(string name) => Enqueue(PrepareRead(name));

    /// <summary>
    /// Reads and parses a file. One that can't be read or parsed is renamed to a backup, unless another process has locked it: then the task
    /// fails.
    /// </summary>
    /// <param name="name">Relative to this folder.</param>
    /// <param name="parse">Parses the content. Runs on the thread pool, and must not wait for this folder.</param>
    /// <returns>No value if the file doesn't exist or is damaged. It counts as damaged until it is written again.</returns>
    public Task<(T? Value, bool IsDamaged)> ReadAsync<T>(string name, Func<byte[], T> parse) where T : class => Enqueue(PrepareRead(name, parse));

    /// <param name="name">Relative to this folder.</param>
    /// <param name="content">Must not change until the task has completed.</param>
    public Task WriteAsync(string name, ReadOnlyMemory<byte> content) => Enqueue(PrepareWrite(name, content));

    /// <summary>Deletes a file and all its backups.</summary>
    public Task DeleteAsync(string name) => Enqueue(PrepareDelete(name));

    /// <summary>Renames a file to a backup, so that a new one can be written. If that fails, it stays.</summary>
    public Task MoveToBackupAsync(string name, string reason) => Enqueue(PrepareMoveToBackup(name, reason));

    public byte[]? Read(string name) => RunInTurn(PrepareRead(name));

    public T? Read<T>(string name, Func<byte[], T> parse) where T : class => RunInTurn(PrepareRead(name, parse)).Value;

    /// <summary>Parses all backups of a file, newest first, and skips those that can't be parsed.</summary>
    public IReadOnlyList<T> ReadBackups<T>(string name, Func<byte[], T> parse) where T : class => RunInTurn(PrepareReadBackups(name, parse));

    public string? ReadText(string name) => Read(name) is { } content ? Encoding.UTF8.GetString(content) : null;

    public void Write(string name, ReadOnlyMemory<byte> content) => RunInTurn(PrepareWrite(name, content));

    public void WriteText(string name, string text) => Write(name, Encoding.UTF8.GetBytes(text));

    public void Delete(string name) => RunInTurn(PrepareDelete(name));

    public void MoveToBackup(string name, string reason) => RunInTurn(PrepareMoveToBackup(name, reason));

    // The Prepare methods check the name at once and return the work, for any thread. Work without a result returns true.
    Func<byte[]?> PrepareRead(string name)
    {
        var path = GetPath(name);
        return () => ReadIfExists(path);
    }

    Func<(T? Value, bool IsDamaged)> PrepareRead<T>(string name, Func<byte[], T> parse) where T : class
    {
        var path = GetPath(name);
        return () =>
        {
            try
            {
                return ReadIfExists(path) is { } content ? (parse(content), false) : (null, FindBackups(path).Length > 0);
            }
            catch (Exception exception) when (!LockedFile.IsLockError(exception))
            {
                TryMoveToBackup(path, exception.Message);
                return (default(T), true);
            }
        };
    }

    Func<IReadOnlyList<T>> PrepareReadBackups<T>(string name, Func<byte[], T> parse) where T : class
    {
        var path = GetPath(name);
        return () => [.. FindBackups(path).OrderDescending(StringComparer.Ordinal).Select(ParseBackup).OfType<T>()];

        T? ParseBackup(string backup)
        {
            try
            {
                return parse(ReadAll(backup));
            }
            catch (Exception exception)
            {
                Log.Info($"{System.IO.Path.GetFileName(backup)} can't be used: {exception.Message}");
                return null;
            }
        }
    }

    Func<bool> PrepareWrite(string name, ReadOnlyMemory<byte> content)
    {
        var path = GetPath(name);
        return () =>
        {
            CreateFolder(System.IO.Path.GetDirectoryName(path)!);
            return LockedFile.RetryWhileLocked(() =>
            {
                WriteUsingReserve(path, content.Span);
                return true;
            });
        };
    }

    void WriteUsingReserve(string path, ReadOnlySpan<byte> content)
    {
        largestFile = Math.Max(largestFile, content.Length);
        try
        {
            AtomicFile.Write(path, content);
        }
        catch (IOException exception) when (reservedSpace.IsReserved && !LockedFile.IsLockError(exception))
        {
            reservedSpace.Release();
            try
            {
                AtomicFile.Write(path, content);
            }
            finally
            {
                // Reserves less than before, but enough for the largest file, even if it grows. The game's own server needs the rest.
                reservedSpace.Reserve(2 * largestFile);
            }
        }
    }

    Func<bool> PrepareDelete(string name)
    {
        var path = GetPath(name);
        return () =>
        {
            foreach (var backup in FindBackups(path))
                File.Delete(backup);
            if (File.Exists(path))
                File.Delete(path);
            return true;
        };
    }

    Func<bool> PrepareMoveToBackup(string name, string reason)
    {
        var path = GetPath(name);
        return () =>
        {
            TryMoveToBackup(path, reason);
            return true;
        };
    }

    Task<T> Enqueue<T>(Func<T> work)
    {
        lock (gate)
        {
            var next = lastWork.ContinueWith(_ => work(), TaskScheduler.Default);
            lastWork = next;
            return next;
        }
    }

    /// <summary>Runs on the calling thread, because the thread pool has no free thread if all of them wait here.</summary>
    T RunInTurn<T>(Func<T> work)
    {
        var completion = new TaskCompletionSource();
        Task previous;
        lock (gate)
            (previous, lastWork) = (lastWork, completion.Task);
        try
        {
            // Doesn't throw: the previous caller gets the exception.
            Task.WaitAny(previous);
            return work();
        }
        finally
        {
            completion.SetResult();
        }
    }

    string GetPath(string name)
    {
        var path = System.IO.Path.GetFullPath(System.IO.Path.Combine(Path, name));
        return path.StartsWith(Path + System.IO.Path.DirectorySeparatorChar, StringComparison.Ordinal)
            ? path
            : throw new ArgumentException($"\"{name}\" is not inside the data folder.", nameof(name));
    }

    byte[]? ReadIfExists(string path)
    {
        if (!File.Exists(path))
            return null;
        try
        {
            return ReadAll(path);
        }
        catch (UnauthorizedAccessException) when (!OperatingSystem.IsWindows())
        {
            // A copied or restored file may have lost its permissions. Its owner can restore them.
            File.SetUnixFileMode(path, UnixFileMode.UserRead | UnixFileMode.UserWrite);
            return ReadAll(path);
        }
    }

    byte[] ReadAll(string path)
    {
        using var stream = LockedFile.OpenToRead(path);
        var content = new byte[stream.Length];
        stream.ReadExactly(content);
        largestFile = Math.Max(largestFile, content.Length);
        return content;
    }

    static string[] FindBackups(string path) => System.IO.Path.GetDirectoryName(path) is { } folder && Directory.Exists(folder)
        ? Directory.GetFiles(folder, System.IO.Path.GetFileName(path) + BackupSuffix + "*")
        : [];

    static void TryMoveToBackup(string path, string reason)
    {
        if (!File.Exists(path))
            return;
        var first = $"{path}{BackupSuffix}{DateTime.UtcNow:yyyyMMdd-HHmmss}";
        var backup = first;
        for (var suffix = 2; File.Exists(backup); suffix++)
            backup = $"{first}-{suffix}";
        try
        {
            File.Move(path, backup);
            Log.Warning($"Renamed {System.IO.Path.GetFileName(path)} to {System.IO.Path.GetFileName(backup)}: {reason}");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be renamed ({reason}): {exception.Message}");
        }
    }

    /// <summary>Only the player may read the files, because the login is among them.</summary>
    static void CreateFolder(string path)
    {
        if (Directory.Exists(path))
            return;
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(path);
        else
            Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }
}
