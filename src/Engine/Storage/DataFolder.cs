using System.Text;

namespace Engine;

/// <summary>
/// The folder of the player's files. Writes are atomic, even if the process is killed or the power fails. All operations run in the order
/// in which they were called, the asynchronous ones on the thread pool.
/// </summary>
public sealed class DataFolder
{
    const string Aside = ".aside-";
    const string ClaimFile = "in-use";
    const string SpareFile = "spare-room";
    const int LeastRoom = 1_000_000;

    readonly Lock gate = new();
    readonly ReservedSpace reservedSpace;
    Task lastWork = Task.CompletedTask;
    FileStream? claim;

    /// <summary>Bytes of the largest file that this process has read or written.</summary>
    int largest;

    /// <summary>The folder is created with its first file.</summary>
    public DataFolder(string path)
    {
        Path = System.IO.Path.TrimEndingDirectorySeparator(System.IO.Path.GetFullPath(path));
        reservedSpace = new(PathOf(SpareFile));
    }

    public string Path { get; }

    /// <summary>
    /// Takes the wanted folder, otherwise the environment variable with the name of the application in capitals and "_DATA", otherwise the
    /// usual folder for application data.
    /// </summary>
    public static DataFolder Find(string application, string? wanted = null)
    {
        if (string.IsNullOrWhiteSpace(wanted))
            wanted = Environment.GetEnvironmentVariable(application.ToUpperInvariant() + "_DATA");
        if (string.IsNullOrWhiteSpace(wanted))
        {
            const Environment.SpecialFolder Usual = Environment.SpecialFolder.LocalApplicationData;
            wanted = System.IO.Path.Combine(
                Environment.GetFolderPath(Usual, Environment.SpecialFolderOption.DoNotVerify), application);
        }

        return new(wanted);
    }

    /// <summary>Creates a temporary folder that is deleted when the process exits.</summary>
    public static DataFolder CreateTemporary()
    {
        var folder = Directory.CreateTempSubdirectory("passing-");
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
        var path = PathOf(ClaimFile);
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
            claim ??= new(path, FileMode.Open, FileAccess.Read, FileShare.None);
            return true;
        }
        catch (UnauthorizedAccessException)
        {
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
            Try();
        }
        catch (IOException) when (reservedSpace.IsHeld)
        {
            reservedSpace.Release();
            Try();
        }

        void Try()
        {
            using var stream = new FileStream(PathOf($"room-{Environment.ProcessId}"), FileMode.Create, FileAccess.Write, FileShare.None, 0, FileOptions.DeleteOnClose);
            ReservedSpace.Fill(stream, LeastRoom);
        }
    }

    /// <summary>
    /// Reserves disk space for the next save, in case other programs fill the disk. If there is little, half of it stays free, because the
    /// game's own server needs some too.
    /// </summary>
    public void ReserveSpace() => reservedSpace.Reserve(share: 2);

    /// <returns>The path of a file that another process keeps locked, or null.</returns>
    public string? FindLockedFile()
    {
        if (!Directory.Exists(Path))
            return null;
        foreach (var path in Directory.EnumerateFiles(Path).Where(path => System.IO.Path.GetFileName(path) != ClaimFile))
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
    /// <param name="most">In bytes. A larger file starts anew.</param>
    public FileStream Append(string name, long most)
    {
        var path = PathOf(name);
        CreateFolder(System.IO.Path.GetDirectoryName(path)!);
        var isFull = File.Exists(path) && new FileInfo(path).Length > most;
        return new(path, isFull ? FileMode.Create : FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete);
    }

    /// <param name="name">Relative to this folder.</param>
    /// <returns>Null if there is no such file.</returns>
    public Task<byte[]?> ReadAsync(string name) => InOrder(Reading(name));

    /// <summary>
    /// Reads and parses a file. One that can't be read or parsed is put aside, unless another process has locked it: then the task fails.
    /// </summary>
    /// <param name="name">Relative to this folder.</param>
    /// <param name="parse">Parses the content. Runs on the thread pool, and must not wait for this folder.</param>
    /// <returns>No value if the file doesn't exist or is damaged. It counts as damaged until it is written again.</returns>
    public Task<(T? Value, bool IsDamaged)> ReadAsync<T>(string name, Func<byte[], T> parse) where T : class => InOrder(Reading(name, parse));

    /// <param name="name">Relative to this folder.</param>
    /// <param name="content">Must not change until the task has completed.</param>
    public Task WriteAsync(string name, ReadOnlyMemory<byte> content) => InOrder(Writing(name, content));

    /// <summary>Deletes a file and all versions of it that were put aside.</summary>
    public Task DeleteAsync(string name) => InOrder(Deleting(name));

    /// <summary>Renames a file, so that it is neither lost nor in the way. If that fails, it stays.</summary>
    public Task MoveToBackupAsync(string name, string reason) => InOrder(PuttingAside(name, reason));

    public byte[]? Read(string name) => Now(Reading(name));

    public T? Read<T>(string name, Func<byte[], T> parse) where T : class => Now(Reading(name, parse)).Value;

    /// <summary>Parses all versions of a file that were put aside, newest first, and skips those that can't be parsed.</summary>
    public IReadOnlyList<T> ReadBackups<T>(string name, Func<byte[], T> parse) where T : class => Now(ReadingAside(name, parse));

    public string? ReadText(string name) => Read(name) is { } content ? Encoding.UTF8.GetString(content) : null;

    public void Write(string name, ReadOnlyMemory<byte> content) => Now(Writing(name, content));

    public void WriteText(string name, string text) => Write(name, Encoding.UTF8.GetBytes(text));

    public void Delete(string name) => Now(Deleting(name));

    public void MoveToBackup(string name, string reason) => Now(PuttingAside(name, reason));

    Func<byte[]?> Reading(string name)
    {
        var path = PathOf(name);
        return () => ReadWhole(path);
    }

    Func<(T? Value, bool IsDamaged)> Reading<T>(string name, Func<byte[], T> parse) where T : class
    {
        var path = PathOf(name);
        return () =>
        {
            try
            {
                return ReadWhole(path) is { } content ? (parse(content), false) : (null, FindAsides(path).Length > 0);
            }
            catch (Exception exception) when (!LockedFile.IsLockError(exception))
            {
                TryToMoveAside(path, exception.Message);
                return (default(T), true);
            }
        };
    }

    Func<IReadOnlyList<T>> ReadingAside<T>(string name, Func<byte[], T> parse) where T : class
    {
        var path = PathOf(name);
        return () => [.. FindAsides(path).OrderDescending(StringComparer.Ordinal).Select(ParseBackup).OfType<T>()];

        T? ParseBackup(string aside)
        {
            try
            {
                return parse(ReadAll(aside));
            }
            catch (Exception exception)
            {
                Log.Info($"{System.IO.Path.GetFileName(aside)} can't be used: {exception.Message}");
                return null;
            }
        }
    }

    Func<bool> Writing(string name, ReadOnlyMemory<byte> content)
    {
        var path = PathOf(name);
        return () =>
        {
            CreateFolder(System.IO.Path.GetDirectoryName(path)!);
            return LockedFile.RetryWhileLocked(() =>
            {
                WriteWhole(path, content.Span);
                return true;
            });
        };
    }

    void WriteWhole(string path, ReadOnlySpan<byte> content)
    {
        largest = Math.Max(largest, content.Length);
        try
        {
            AtomicFile.Write(path, content);
        }
        catch (IOException exception) when (reservedSpace.IsHeld && !LockedFile.IsLockError(exception))
        {
            reservedSpace.Release();
            try
            {
                AtomicFile.Write(path, content);
            }
            finally
            {
                // Enough for the largest file, even if it has grown. The rest is for the game's own server, which has no space either.
                reservedSpace.Reserve(2 * largest);
            }
        }
    }

    Func<bool> Deleting(string name)
    {
        var path = PathOf(name);
        return () =>
        {
            foreach (var aside in FindAsides(path))
                File.Delete(aside);
            if (File.Exists(path))
                File.Delete(path);
            return true;
        };
    }

    Func<bool> PuttingAside(string name, string reason)
    {
        var path = PathOf(name);
        return () =>
        {
            TryToMoveAside(path, reason);
            return true;
        };
    }

    Task<T> InOrder<T>(Func<T> work)
    {
        lock (gate)
        {
            var next = lastWork.ContinueWith(_ => work(), TaskScheduler.Default);
            lastWork = next;
            return next;
        }
    }

    /// <summary>Runs on the calling thread, because the thread pool has no free thread if all of them wait here.</summary>
    T Now<T>(Func<T> work)
    {
        var done = new TaskCompletionSource();
        Task before;
        lock (gate)
            (before, lastWork) = (lastWork, done.Task);
        try
        {
            // Doesn't throw: the previous caller gets the exception.
            Task.WaitAny(before);
            return work();
        }
        finally
        {
            done.SetResult();
        }
    }

    string PathOf(string name)
    {
        var path = System.IO.Path.GetFullPath(System.IO.Path.Combine(Path, name));
        return path.StartsWith(Path + System.IO.Path.DirectorySeparatorChar, StringComparison.Ordinal)
            ? path
            : throw new ArgumentException($"\"{name}\" is not inside the data folder.", nameof(name));
    }

    byte[]? ReadWhole(string path)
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
        largest = Math.Max(largest, content.Length);
        return content;
    }

    static string[] FindAsides(string path) => System.IO.Path.GetDirectoryName(path) is { } place && Directory.Exists(place)
        ? Directory.GetFiles(place, System.IO.Path.GetFileName(path) + Aside + "*")
        : [];

    static void TryToMoveAside(string path, string reason)
    {
        if (!File.Exists(path))
            return;
        var first = $"{path}{Aside}{DateTime.UtcNow:yyyyMMdd-HHmmss}";
        var aside = first;
        for (var number = 2; File.Exists(aside); number++)
            aside = $"{first}-{number}";
        try
        {
            File.Move(path, aside);
            Log.Warning($"Renamed {System.IO.Path.GetFileName(path)} to {System.IO.Path.GetFileName(aside)}: {reason}");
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
