using System.Diagnostics;

namespace Brindlefog.Bench;

/// <summary>Measures what the scene costs on top of the drawing calls themselves.</summary>
static class BareCalls
{
    const int Frames = 60;

    /// <summary>Draws each frame as a whole scene, and then only its drawing calls. Returns the median ratio of their times.</summary>
    /// <param name="stage">1920 x 1080.</param>
    /// <param name="runFrame">Advances the scene by one frame and draws it.</param>
    public static double Compare(TestStage stage, Action runFrame)
    {
        using var recorder = new SKPictureRecorder();
        using var surface = SKSurface.Create(new SKImageInfo(1920, 1080));
        var ratios = new List<double>();
        for (var frame = 0; frame < Frames; frame++)
        {
            var start = Stopwatch.GetTimestamp();
            runFrame();
            var sceneTime = Stopwatch.GetElapsedTime(start);

            new DrawContext().Draw(stage.Stage.Root, recorder.BeginRecording(SKRect.Create(1920, 1080)), new Matrix3x2(1, 0, 0, -1, 0, 1080));
            using var drawingCalls = recorder.EndRecording();
            start = Stopwatch.GetTimestamp();
            surface.Canvas.Clear(SKColors.Black);
            surface.Canvas.DrawPicture(drawingCalls);
            ratios.Add(sceneTime / Stopwatch.GetElapsedTime(start));
        }
        ratios.Sort();
        return ratios[Frames / 2];
    }
}
