namespace Brindlefog.Bench;

/// <summary>Notes, signs and banners on walls are rotated and don't move.</summary>
sealed class RotatedPicture : IBenchmark
{
    const int Frames = 300;

    public string Text => "time to draw a rotated picture without a graphics card, as a multiple of the time for an upright one";

    public double Limit => 4;

    public double Measure() => Paint(4) / Paint(0);

    static double Paint(float degrees)
    {
        using var stage = new TestStage();
        var places = Enumerable.Range(0, 12).Select(place => new Image("tavern/note-easy") { Size = new(400, 300), Position = new(place * 60, place * 30), Rotation = degrees });
        stage.Show(new Node { Children = [.. places] });
        stage.Step(10);
        var start = ThreadClock.Now;
        for (var frame = 0; frame < Frames; frame++)
        {
            stage.Stage.Invalidate();
            stage.Step();
        }
        return (ThreadClock.Now - start).TotalMilliseconds;
    }
}
