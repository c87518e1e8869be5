using System.Runtime.CompilerServices;
using Engine.Storage;

namespace Engine.Tests.Storage;

/// <summary>The test program started a second time, writing one file over and over until somebody kills it.</summary>
static class EndlessWriter
{
    public const string Switch = "ENGINE_TEST_WRITES_TO";
    public const int Length = 300_000;

    [ModuleInitializer]
    internal static void Run()
    {
        if (Environment.GetEnvironmentVariable(Switch) is not { } path) return;
        var folder = new DataFolder(path);
        for (byte round = 0; ; round++)
            folder.Write("save", Enumerable.Repeat(round, Length).ToArray());
    }
}
