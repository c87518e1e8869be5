namespace Engine;

/// <summary>Writes the log to a file. Each start of the game appends to it, unless it is larger than 1 MB: then it is emptied first.</summary>
public sealed class LogFile : IDisposable
{
    const long MaxBytes = 1 << 20;

    readonly Lock gate = new();
    readonly StreamWriter? writer;

    public LogFile(DataFolder folder)
    {
        try
        {
            writer = new(folder.OpenToAppend("log.txt", maxBytes: MaxBytes)) { AutoFlush = true };
            writer.WriteLine($"\n{DateTimeOffset.Now:yyyy-MM-dd HH:mm:ss zzz}, version {Device.AppVersion}");
            Log.Written += Write;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The log file can't be written: {exception.Message}");
        }
    }

    public void Dispose()
    {
        Log.Written -= Write;
        lock (gate)
            IgnoreFullDisk(() => writer?.Dispose());
    }

    void Write(LogLine line)
    {
        lock (gate)
        {
            // An error in every frame must not fill the disk.
            if (writer!.BaseStream is { CanWrite: true, Position: < 8 * MaxBytes })
                IgnoreFullDisk(() => writer.WriteLine(line));
        }
    }

    /// <summary>A missing log line is no reason to fail. Closing the file fails as well, because it writes that line again.</summary>
    static void IgnoreFullDisk(Action write)
    {
        try
        {
            write();
        }
        catch (IOException)
        {
        }
    }
}
