using System.Diagnostics;

namespace Engine.Tests;

/// <summary>A RAM disk mounted on a folder, so that a test can fill it.</summary>
sealed class SmallDisk : IDisposable
{
    readonly string folder;

    SmallDisk(string folder) => this.folder = folder;

    /// <returns>Null unless this is Linux and the test runs as root.</returns>
    public static SmallDisk? TryMount(string folder, int megabytes) =>
        OperatingSystem.IsLinux() && Run("mount", "-t", "tmpfs", "-o", $"size={megabytes}m", "none", folder) ? new(folder) : null;

    /// <summary>Fills the disk with another file.</summary>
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
