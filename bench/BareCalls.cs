using System.Diagnostics;

namespace Brindlefog.Bench;

/// <summary>What a scene costs over the mere painting of what is to be seen.</summary>
static class BareCalls
{
    const int Frames = 60;

    /// <summary>Draws the same picture twice in turn: by the scene, with all that moves in it, and as the list of its drawing calls.</summary>
    /// <param name="stage">1920 x 1080.</param>
    /// <param name="runFrame">Moves everything on and draws it.</param>
    public static double Compare(TestStage stage, Action runFrame)
    {
        using var recorder = new SKPictureRecorder();
        using var surface = SKSurface.Create(new SKImageInfo(1920, 1080));
        var ratios = new List<double>();
        for (var frame = 0; frame < Frames; frame++)
        {
            var start = Stopwatch.GetTimestamp();
            runFrame();
            var whole = Stopwatch.GetElapsedTime(start);

            new DrawContext().Draw(stage.Stage.Root, recorder.BeginRecording(SKRect.Create(1920, 1080)), new Matrix3x2(1, 0, 0, -1, 0, 1080));
            using var calls = recorder.EndRecording();
            start = Stopwatch.GetTimestamp();
            surface.Canvas.Clear(SKColors.Black);
            surface.Canvas.DrawPicture(calls);
            ratios.Add(whole / Stopwatch.GetElapsedTime(start));
        }
        ratios.Sort();
        return ratios[Frames / 2];
    }
}
