using System.Diagnostics;

namespace ServerLoad;

/// <summary>The game server in its own process, which can be killed.</summary>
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

    public TimeSpan CpuTime => process.TotalProcessorTime;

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
                // Keep reading the server's output, otherwise the server blocks when the buffer is full.
                _ = process.StandardOutput.BaseStream.CopyToAsync(Stream.Null);
                return new ServerProcess(process, line[line.IndexOf("http", StringComparison.Ordinal)..]);
            }
        }
        throw new InvalidOperationException($"The server exited before it listened to an address. Start {program} to see why.");
    }

    /// <summary>Limits the server to one core, as on a small computer.</summary>
    public void KeepToOneCore()
    {
        if (OperatingSystem.IsLinux() || OperatingSystem.IsWindows())
            process.ProcessorAffinity = 1;
    }

    /// <summary>Ends the process without a chance to finish anything.</summary>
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
