namespace Brindlefog.Bench;

/// <summary>Players spend most of their time on the map.</summary>
sealed class MapAllocations : IBenchmark
{
    /// <summary>Few enough to fit between two clock ticks, even on a busy machine.</summary>
    const int Frames = 10;

    public string Text => "bytes allocated by a frame of the map at rest, between two ticks of its clocks";

    public double Limit => 0;

    public double Measure()
    {
        using var map = new MapScene();
        // A clock may tick during one of the three runs, but not during all.
        return Enumerable.Range(0, 3).Min(_ => Allocations.Measure(() =>
        {
            for (var frame = 0; frame < Frames; frame++)
                map.RunFrame();
        })) / (double)Frames;
    }
}
