using System.Text;

namespace Engine;

/// <summary>
/// The folder in which the game keeps the player's files. Every write is whole or not at all, also when the program is
/// killed or the power fails in the middle. All work is done in the order it was asked for, away from the main loop.
/// </summary>
public sealed class DataFolder
{
    readonly Lock gate = new();
    Task lastWork = Task.CompletedTask;
    FileStream? claim;

    public DataFolder(string path)
    {
        Path = System.IO.Path.GetFullPath(path);
        CreateFolder(Path);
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

    /// <summary>
    /// Keeps the folder for this program until it ends, however it ends. Two programs that save into one folder would undo
    /// each other's work.
    /// </summary>
    /// <returns>False while another program has it.</returns>
    public bool Claim()
    {
        var path = PathOf("in-use");
        try
        {
            if (!File.Exists(path)) File.Create(path).Dispose();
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

    /// <param name="name">A name or a path below this folder.</param>
    /// <returns>The content, or none if there is no such file.</returns>
    public Task<byte[]?> ReadAsync(string name)
    {
        var path = PathOf(name);
        return InOrder(() => File.Exists(path) ? File.ReadAllBytes(path) : null);
    }

    /// <param name="name">A name or a path below this folder.</param>
    /// <param name="content">Must stay as it is until the task has ended.</param>
    public Task WriteAsync(string name, ReadOnlyMemory<byte> content)
    {
        var path = PathOf(name);
        return InOrder(() =>
        {
            CreateFolder(System.IO.Path.GetDirectoryName(path)!);
            WholeFile.Write(path, content.Span);
            return true;
        });
    }

    public Task DeleteAsync(string name)
    {
        var path = PathOf(name);
        return InOrder(() =>
        {
            if (File.Exists(path)) File.Delete(path);
            return true;
        });
    }

    /// <summary>Renames a file that cannot be understood, so that it is neither lost nor in the way.</summary>
    public Task PutAsideAsync(string name, string reason)
    {
        var path = PathOf(name);
        return InOrder(() =>
        {
            if (!File.Exists(path)) return false;
            var aside = $"{path}.unreadable-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            File.Move(path, aside, overwrite: true);
            Log.Warning($"{name} cannot be read ({reason}); it is kept as {System.IO.Path.GetFileName(aside)}.");
            return true;
        });
    }

    public byte[]? Read(string name) => ReadAsync(name).GetAwaiter().GetResult();

    public string? ReadText(string name) => Read(name) is { } content ? Encoding.UTF8.GetString(content) : null;

    public void Write(string name, ReadOnlyMemory<byte> content) => WriteAsync(name, content).GetAwaiter().GetResult();

    public void WriteText(string name, string text) => Write(name, Encoding.UTF8.GetBytes(text));

    public void Delete(string name) => DeleteAsync(name).GetAwaiter().GetResult();

    public void PutAside(string name, string reason) => PutAsideAsync(name, reason).GetAwaiter().GetResult();

    /// <summary>Waits for everything asked for so far. Call it before the program ends.</summary>
    public void Finish() => InOrder(() => true).GetAwaiter().GetResult();

    Task<T> InOrder<T>(Func<T> work)
    {
        lock (gate)
        {
            var next = lastWork.ContinueWith(_ => work(), TaskScheduler.Default);
            lastWork = next;
            return next;
        }
    }

    string PathOf(string name)
    {
        var path = System.IO.Path.GetFullPath(System.IO.Path.Combine(Path, name));
        return path.StartsWith(Path + System.IO.Path.DirectorySeparatorChar, StringComparison.Ordinal)
            ? path
            : throw new ArgumentException($"\"{name}\" is not inside the data folder.", nameof(name));
    }

    /// <summary>What lies here, the login among it, is the player's alone.</summary>
    static void CreateFolder(string path)
    {
        if (Directory.Exists(path)) return;
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(path);
        else Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }
}
