using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Replaces a file atomically: it has either the old or the new content, never a part.</summary>
static partial class AtomicFile
{
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        // Always the same name, so that the next write replaces what a killed process has left behind.
        var temporary = path + ".new";
        var options = new FileStreamOptions
        {
            Mode = FileMode.Create,
            Access = FileAccess.Write,
            Share = FileShare.None,
            BufferSize = 0,
        };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;

        using (var stream = new FileStream(temporary, options))
        {
            try
            {
                stream.Write(content);
                stream.Flush(flushToDisk: true);
            }
            catch (IOException)
            {
                // The disk is full, and others need the space of the incomplete file.
                stream.SetLength(0);
                throw;
            }
        }

        File.Move(temporary, path, overwrite: true);
        if (!OperatingSystem.IsWindows())
            FlushFolder(Path.GetDirectoryName(path)!);
    }

    /// <summary>The new name only reaches the disk with its folder. If that fails, nothing is lost.</summary>
    static void FlushFolder(string path)
    {
        const int ReadOnly = 0;
        var folder = Open(path, ReadOnly);
        if (folder < 0)
            return;
        _ = Flush(folder);
        _ = Close(folder);
    }

    [LibraryImport("libc", EntryPoint = "open", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int Open(string path, int flags);

    [LibraryImport("libc", EntryPoint = "fsync")]
    private static partial int Flush(int file);

    [LibraryImport("libc", EntryPoint = "close")]
    private static partial int Close(int file);
}
