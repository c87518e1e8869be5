using System.Diagnostics;

namespace Engine.Tests;

/// <summary>A disk in memory, on a folder, that can be full without harm to anybody.</summary>
sealed class SmallDisk : IDisposable
{
    readonly string folder;

    SmallDisk(string folder) => this.folder = folder;

    /// <returns>None where nobody lets us.</returns>
    public static SmallDisk? TryMount(string folder, int megabytes) =>
        OperatingSystem.IsLinux() && Run("mount", "-t", "tmpfs", "-o", $"size={megabytes}m", "none", folder) ? new(folder) : null;

    /// <summary>Somebody else takes all that is left.</summary>
    public void Fill()
    {
        using var file = new FileStream(Path.Combine(folder, $"{Guid.NewGuid()}"), FileMode.CreateNew, FileAccess.Write, FileShare.None, 0);
        Assert.Throws<IOException>(FillFile);

        void FillFile()
        {
            while (true)
                file.Write(new byte[4096]);
        }
    }

    public void Dispose() => Run("umount", "--lazy", folder);

    static bool Run(string program, params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardError = true })!;
        process.WaitForExit();
        return process.ExitCode == 0;
    }
}
