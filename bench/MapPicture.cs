namespace Brindlefog.Bench;

sealed class MapPicture : IBenchmark
{
    public string Text => "the map at rest, moved and drawn, against its bare drawing calls";

    public double Limit => 1.3;

    public double Measure()
    {
        using var map = new MapScene();
        return BareCalls.Compare(map.Stage, map.Run);
    }
}
