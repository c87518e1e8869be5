using System.Diagnostics;

namespace ServerLoad;

/// <summary>The game server as a program of its own, which can be killed.</summary>
sealed class ServerProcess : IDisposable
{
    readonly Process process;

    ServerProcess(Process process, string address) => (this.process, Address) = (process, address);

    public string Address { get; }

    public long Memory
    {
        get
        {
            process.Refresh();
            return process.WorkingSet64;
        }
    }

    public TimeSpan ProcessorTime => process.TotalProcessorTime;

    public static async Task<ServerProcess> Start(string dataFolder)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Brindlefog.Server.dll");
        var process = Process.Start(new ProcessStartInfo("dotnet", [program, "--urls", "http://127.0.0.1:0", "--data", dataFolder, "--sign-ups", "1000000"])
        {
            RedirectStandardOutput = true,
        })!;
        while (await process.StandardOutput.ReadLineAsync() is { } line)
        {
            if (line.Contains("listens on ", StringComparison.Ordinal))
            {
                // What it writes later has to go somewhere, or the server would wait for a reader.
                _ = process.StandardOutput.BaseStream.CopyToAsync(Stream.Null);
                return new ServerProcess(process, line[line.IndexOf("http", StringComparison.Ordinal)..]);
            }
        }
        throw new InvalidOperationException("The server didn't start.");
    }

    /// <summary>Leaves the server one core, as a small computer does.</summary>
    public void KeepToOneCore()
    {
        if (OperatingSystem.IsLinux() || OperatingSystem.IsWindows())
            process.ProcessorAffinity = 1;
    }

    /// <summary>As the system does it when it has to: without a chance to finish anything.</summary>
    public void Kill()
    {
        process.Kill();
        process.WaitForExit();
    }

    public void Dispose()
    {
        if (!process.HasExited)
            Kill();
        process.Dispose();
    }
}
