namespace Brindlefog.Bench;

/// <summary>
/// An ongoing fight must not allocate, because garbage collections would make it stutter. New objects may, but they are pooled. So the
/// same fight runs twice, and only those frames of the second run count in which nothing began, hit or ended.
/// </summary>
sealed class BattleAllocations : IBenchmark
{
    public string Text => "bytes allocated by a frame of the busiest battle while nothing new appears (nine of ten frames stay below)";

    public double Limit => 0;

    public double Measure()
    {
        using var battle = new BattleScene();
        var events = Array.Empty<InputEvent>();
        Run();
        battle.Begin();
        var bytes = Run();
        bytes.Sort();
        // One frame in ten may allocate because of other threads, for example after a collection.
        return bytes[bytes.Count * 9 / 10];

        List<long> Run()
        {
            var allocations = new List<long>(10_000);
            while (!battle.IsOver)
            {
                battle.Update();
                var before = GC.GetAllocatedBytesForCurrentThread();
                battle.Stage.Stage.RunFrame(events, 1 / 60d);
                var allocated = GC.GetAllocatedBytesForCurrentThread() - before;
                if (battle.WasQuiet)
                    allocations.Add(allocated);
            }
            return allocations;
        }
    }
}
