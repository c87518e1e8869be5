using System.Runtime.CompilerServices;

namespace Engine.Tests;

/// <summary>
/// The test program as a second process, which rewrites one file until it is killed. It exits after a minute, in case the test that
/// should kill it is gone.
/// </summary>
static class EndlessWriter
{
    /// <summary>The environment variable with the folder to write to. Without it the tests run as usual.</summary>
    public const string FolderVariable = "ENGINE_TEST_WRITES_TO";

    /// <summary>Bytes.</summary>
    public const int Length = 300_000;

    /// <summary>Printed after the first write. Any unfinished file after that comes from this process.</summary>
    public const string Started = "writing";

    [ModuleInitializer]
    internal static void Run()
    {
        if (Environment.GetEnvironmentVariable(FolderVariable) is not { } path)
            return;
        var folder = new DataFolder(path);
        var end = DateTime.UtcNow.AddMinutes(1);
        for (var round = 0; DateTime.UtcNow < end; round++)
        {
            folder.Write("save", Enumerable.Repeat((byte)round, Length).ToArray());
            if (round == 0)
                Console.WriteLine(Started);
        }
        Environment.Exit(1);
    }
}
