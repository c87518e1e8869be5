/*
 * Draws the same twelve overlapping notes once tilted by four degrees and once upright, and
 * returns the ratio of the times. Each angle gets a stage of its own.
 */
namespace Brindlefog.Bench;

/// <summary>Many notes, signs and banners hang rotated on a wall and don't move, so their images are cached.</summary>
sealed class RotatedPicture : IBenchmark
{
    const int Frames = 300;

    public string Text => "time to draw a rotated picture without a graphics card, as a multiple of the time for an upright one";

    public double Limit => 4;

    public double Measure() => MeasureDrawing(4) / MeasureDrawing(0);

    static double MeasureDrawing(float degrees)
    {
        using var stage = new TestStage();
        var notes = Enumerable.Range(0, 12).Select(index => new Image("tavern/note-easy")
        {
            Size = new(400, 300),
            Position = new(index * 60, index * 30),
            Rotation = degrees,
        });
        stage.Show(new Node { Children = [.. notes] });
        // Loading the images and filling caches belongs to these frames, not to the measured ones.
        stage.Step(10);
        var start = ThreadClock.Now;
        for (var frame = 0; frame < Frames; frame++)
        {
            // Nothing moves in this scene, so it has to be invalidated for a frame to draw it
            // again.
            stage.Stage.Invalidate();
            stage.Step();
        }
        return (ThreadClock.Now - start).TotalMilliseconds;
    }
}
