namespace Brindlefog.Bench;

/// <summary>Home is where players are most of the time.</summary>
sealed class MapFrames : IPromise
{
    /// <summary>So few that even a busy machine mostly gets through them between two ticks.</summary>
    const int Frames = 10;

    public string Text => "bytes that a frame of the map at rest allocates, between two ticks of its clocks";

    public double Limit => 0;

    public double Measure()
    {
        using var map = new MapScene();
        // Clocks tick when it suits them. Three of these times can't all hold a tick.
        return Enumerable.Range(0, 3).Min(_ => Garbage.LeftBy(() =>
        {
            for (var frame = 0; frame < Frames; frame++)
                map.Run();
        })) / (double)Frames;
    }
}
