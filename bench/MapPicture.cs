/*
 * Lets BareCalls.Compare divide the time of the resting map's frames by that of their bare drawing
 * calls.
 */
namespace Brindlefog.Bench;

sealed class MapPicture : IBenchmark
{
    public string Text => "time to update and draw the map at rest, as a multiple of the bare drawing calls";

    public double Limit => 1.3;

    public double Measure()
    {
        using var map = new MapScene();
        return BareCalls.Compare(map.Stage, map.RunFrame);
    }
}
