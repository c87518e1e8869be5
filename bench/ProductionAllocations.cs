using Gallery;

namespace Brindlefog.Bench;

/// <summary>Amounts and countdowns change in every frame, but a frame may only allocate if a different text is shown.</summary>
sealed class ProductionAllocations : IBenchmark
{
    const int Frames = 600;

    public string Text => "bytes allocated by a frame of the dungeon, the replicator or the tavern while all minions work (nine of ten frames stay below)";

    public double Limit => 0;

    public double Measure() => new[]
    {
        Measure(shell => new DungeonUI.VM(shell.Production())),
        Measure(shell => new ReplicatorUI.VM(shell.Production())),
        Measure(shell => new TavernUI.VM(shell.Features.Tavern, shell.Features.Avatars, shell.Features.Currencies, shell.Production().DetailsOf, shell.Views)),
    }.Max();

    static double Measure(Func<SampleShell, ViewModel> screen)
    {
        using var map = new MapScene();
        map.Enter(screen);
        var bytes = new long[Frames];
        for (var frame = 0; frame < Frames; frame++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            map.RunFrame();
            bytes[frame] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        // One frame in ten may allocate, for a changed number or an animation that starts.
        Array.Sort(bytes);
        return bytes[Frames * 9 / 10];
    }
}
