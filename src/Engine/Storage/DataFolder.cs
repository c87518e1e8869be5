using System.Text;

namespace Engine;

/// <summary>
/// The folder in which the game keeps the player's files. Every write is whole or not at all, also when the program is
/// killed or the power fails in the middle. All work is done in the order it was asked for, away from the main loop unless
/// somebody waits for it.
/// </summary>
public sealed class DataFolder
{
    const string Aside = ".aside-";
    const string ClaimFile = "in-use";
    const string SpareFile = "spare-room";
    const int LeastRoom = 1_000_000;

    readonly Lock gate = new();
    readonly SpareRoom spare;
    Task lastWork = Task.CompletedTask;
    FileStream? claim;

    /// <summary>Bytes of the largest file that this run has read or written.</summary>
    int largest;

    /// <summary>The folder itself comes with its first file.</summary>
    public DataFolder(string path)
    {
        Path = System.IO.Path.TrimEndingDirectorySeparator(System.IO.Path.GetFullPath(path));
        spare = new(PathOf(SpareFile));
    }

    public string Path { get; }

    /// <summary>
    /// The folder for this player: the one asked for, else the one in the environment variable that is the name of the
    /// application in capitals and "_DATA", else the usual place of the desktop.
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

    /// <summary>A new folder that goes when the program ends, for whoever leaves nothing behind.</summary>
    public static DataFolder Passing()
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
                // It is gone already, or something still writes there. No program should end badly for that.
            }
        };
        return new(folder.FullName);
    }

    /// <summary>
    /// Keeps the folder for this program until it ends, however it ends. Two programs that save into one folder would undo
    /// each other's work.
    /// </summary>
    /// <returns>False while another program has it.</returns>
    public bool Claim()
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
            // Where nothing can be written, nothing can be undone.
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

    /// <summary>Finds out whether files can be kept here, before anything depends on it.</summary>
    /// <exception cref="IOException">There is no room, or no place for a folder.</exception>
    /// <exception cref="UnauthorizedAccessException">Nobody may write here.</exception>
    public void CheckRoom()
    {
        CreateFolder(Path);
        try
        {
            Try();
        }
        catch (IOException) when (spare.IsHeld)
        {
            spare.Release();
            Try();
        }

        void Try()
        {
            using var stream = new FileStream(PathOf($"room-{Environment.ProcessId}"), FileMode.Create, FileAccess.Write, FileShare.None, 0, FileOptions.DeleteOnClose);
            SpareRoom.Fill(stream, LeastRoom);
        }
    }

    /// <summary>
    /// Keeps room for the next save, also when others fill the disk from now on. Where there is little, half of it stays free: a server
    /// of our own needs some as well.
    /// </summary>
    public void HoldRoom() => spare.Hold(share: 2);

    /// <returns>A file that another program doesn't let go of; none when everything here can be read.</returns>
    public string? FindHeld()
    {
        if (!Directory.Exists(Path))
            return null;
        foreach (var path in Directory.EnumerateFiles(Path).Where(path => System.IO.Path.GetFileName(path) != ClaimFile))
        {
            try
            {
                HeldFile.OpenToRead(path).Dispose();
            }
            catch (Exception exception) when (HeldFile.IsReportedBy(exception))
            {
                return path;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                // It has gone meanwhile, or whoever needs it says what is wrong with it.
            }
        }
        return null;
    }

    /// <summary>
    /// Opens a file for what is written line by line and may end anywhere, as a log does.
    /// </summary>
    /// <param name="name">A name or a path below this folder.</param>
    /// <param name="most">One that has more bytes begins anew.</param>
    public FileStream Append(string name, long most)
    {
        var path = PathOf(name);
        CreateFolder(System.IO.Path.GetDirectoryName(path)!);
        var isFull = File.Exists(path) && new FileInfo(path).Length > most;
        return new(path, isFull ? FileMode.Create : FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete);
    }

    /// <param name="name">A name or a path below this folder.</param>
    /// <returns>The content, or none if there is no such file.</returns>
    public Task<byte[]?> ReadAsync(string name) => InOrder(Reading(name));

    /// <summary>
    /// Reads a file and makes something of it. One that can't be read or understood is put aside, unless another program holds it:
    /// then the task fails.
    /// </summary>
    /// <param name="name">A name or a path below this folder.</param>
    /// <param name="understand">Runs away from the main loop, and must not wait for this folder.</param>
    /// <returns>No value when there is no such file, or when it is damaged. It stays damaged until it is written anew.</returns>
    public Task<(T? Value, bool IsDamaged)> ReadAsync<T>(string name, Func<byte[], T> understand) where T : class => InOrder(Reading(name, understand));

    /// <param name="name">A name or a path below this folder.</param>
    /// <param name="content">Must stay as it is until the task has ended.</param>
    public Task WriteAsync(string name, ReadOnlyMemory<byte> content) => InOrder(Writing(name, content));

    /// <summary>Deletes a file, with all that was ever put aside of it.</summary>
    public Task DeleteAsync(string name) => InOrder(Deleting(name));

    /// <summary>Renames a file, so that it is neither lost nor in the way. Where that is refused, it stays.</summary>
    public Task PutAsideAsync(string name, string reason) => InOrder(PuttingAside(name, reason));

    public byte[]? Read(string name) => Now(Reading(name));

    public T? Read<T>(string name, Func<byte[], T> understand) where T : class => Now(Reading(name, understand)).Value;

    /// <summary>What was put aside of a file, as far as it can be understood; the last comes first.</summary>
    public IReadOnlyList<T> ReadAside<T>(string name, Func<byte[], T> understand) where T : class => Now(ReadingAside(name, understand));

    public string? ReadText(string name) => Read(name) is { } content ? Encoding.UTF8.GetString(content) : null;

    public void Write(string name, ReadOnlyMemory<byte> content) => Now(Writing(name, content));

    public void WriteText(string name, string text) => Write(name, Encoding.UTF8.GetBytes(text));

    public void Delete(string name) => Now(Deleting(name));

    public void PutAside(string name, string reason) => Now(PuttingAside(name, reason));

    Func<byte[]?> Reading(string name)
    {
        var path = PathOf(name);
        return () => ReadWhole(path);
    }

    Func<(T? Value, bool IsDamaged)> Reading<T>(string name, Func<byte[], T> understand) where T : class
    {
        var path = PathOf(name);
        return () =>
        {
            try
            {
                return ReadWhole(path) is { } content ? (understand(content), false) : (null, FindAsides(path).Length > 0);
            }
            catch (Exception exception) when (!HeldFile.IsReportedBy(exception))
            {
                TryToMoveAside(path, exception.Message);
                return (default(T), true);
            }
        };
    }

    Func<IReadOnlyList<T>> ReadingAside<T>(string name, Func<byte[], T> understand) where T : class
    {
        var path = PathOf(name);
        return () => [.. FindAsides(path).OrderDescending(StringComparer.Ordinal).Select(Understand).OfType<T>()];

        T? Understand(string aside)
        {
            try
            {
                return understand(ReadAll(aside));
            }
            catch (Exception exception)
            {
                Log.Info($"{System.IO.Path.GetFileName(aside)} is of no use: {exception.Message}");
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
            return HeldFile.Await(() =>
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
            WholeFile.Write(path, content);
        }
        catch (IOException exception) when (spare.IsHeld && !HeldFile.IsReportedBy(exception))
        {
            spare.Release();
            try
            {
                WholeFile.Write(path, content);
            }
            finally
            {
                // Enough for the largest file, also when it has grown. The rest is for a server that has no room either.
                spare.Hold(2 * largest);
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

    /// <summary>On the thread that waits. One more would be needed otherwise, and there is none while all of them wait.</summary>
    T Now<T>(Func<T> work)
    {
        var done = new TaskCompletionSource();
        Task before;
        lock (gate)
            (before, lastWork) = (lastWork, done.Task);
        try
        {
            // How it ended is told to whoever asked for it.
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
            // A file that was copied or brought back may have lost its rights. Whose it is may give them back.
            File.SetUnixFileMode(path, UnixFileMode.UserRead | UnixFileMode.UserWrite);
            return ReadAll(path);
        }
    }

    byte[] ReadAll(string path)
    {
        using var stream = HeldFile.OpenToRead(path);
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
            Log.Warning($"{System.IO.Path.GetFileName(path)} is kept as {System.IO.Path.GetFileName(aside)}: {reason}");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be put aside ({reason}): {exception.Message}");
        }
    }

    /// <summary>What lies here, the login among it, is the player's alone.</summary>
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
