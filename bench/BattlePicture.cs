using System.Diagnostics;

namespace Brindlefog.Bench;

/// <summary>The same picture drawn twice in turn: by the scene, with all that moves in it, and as the list of its drawing calls.</summary>
sealed class BattlePicture : IPromise
{
    const int Frames = 60;

    public string Text => "the busiest battle picture, moved and drawn, against its bare drawing calls";

    public double Limit => 1.3;

    public double Measure()
    {
        using var battle = new BattleScene();
        using var recorder = new SKPictureRecorder();
        using var surface = SKSurface.Create(new SKImageInfo(1920, 1080));
        var stage = battle.Stage.Stage;
        var ratios = new List<double>();
        for (var frame = 0; frame < Frames; frame++)
        {
            battle.Move(frame);
            var start = Stopwatch.GetTimestamp();
            stage.RunFrame(Array.Empty<InputEvent>(), 1 / 60d);
            var whole = Stopwatch.GetElapsedTime(start);

            new DrawContext().Draw(stage.Root, recorder.BeginRecording(SKRect.Create(1920, 1080)), new Matrix3x2(1, 0, 0, -1, 0, 1080));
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
