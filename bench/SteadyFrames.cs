namespace Brindlefog.Bench;

/// <summary>
/// An ongoing fight must not feed the garbage collector. New objects may allocate, but are pooled: so the same fight runs twice, and
/// only frames of the second run count in which nothing began, hit or ended.
/// </summary>
sealed class SteadyFrames : IBenchmark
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
        // The tenth frame leaves room for what other threads set off, such as a collection.
        return bytes[bytes.Count * 9 / 10];

        List<long> Run()
        {
            var quiet = new List<long>(10_000);
            while (!battle.IsOver)
            {
                battle.Move();
                var before = GC.GetAllocatedBytesForCurrentThread();
                battle.Stage.Stage.RunFrame(events, 1 / 60d);
                var left = GC.GetAllocatedBytesForCurrentThread() - before;
                if (battle.WasQuiet)
                    quiet.Add(left);
            }
            return quiet;
        }
    }
}
