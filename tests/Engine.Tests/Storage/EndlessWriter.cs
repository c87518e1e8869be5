using System.Runtime.CompilerServices;

namespace Engine.Tests;

/// <summary>
/// The test program started a second time, writing one file over and over until somebody kills it. It ends by itself where
/// nobody is left who could.
/// </summary>
static class EndlessWriter
{
    public const string Switch = "ENGINE_TEST_WRITES_TO";
    public const int Length = 300_000;

    /// <summary>What it prints once the first write is done: from here on an unfinished file is its own.</summary>
    public const string Started = "writing";

    [ModuleInitializer]
    internal static void Run()
    {
        if (Environment.GetEnvironmentVariable(Switch) is not { } path)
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
