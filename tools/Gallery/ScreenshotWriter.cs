namespace Gallery;

/// <summary>Draws an entry to a file, without a window.</summary>
static class ScreenshotWriter
{
    public static void Save(Entry entry, string file, SKSizeI size, double after)
    {
        Figures.Library.WaitsForPictures = ParticleLibrary.Shared.WaitsForPictures = true;
        using var stage = new TestStage(size.Width, size.Height) { DrawsFrames = false };
        var shown = stage.Show(entry.Create());
        entry.Use(stage, shown);
        stage.Wait(after);
        stage.DrawsFrames = true;
        // From the third frame on, everything that doesn't move is drawn a little sharper.
        for (var i = 0; i < 2; i++)
            stage.TakeScreenshot().Dispose();
        stage.SaveScreenshot(file);
    }

    /// <summary>Draws an animation as small pictures in rows, from the upper left to the lower right.</summary>
    /// <param name="every">Seconds between two pictures.</param>
    public static void SaveStrip(Entry entry, string file, SKSizeI size, double after, double every, int count)
    {
        const int Columns = 4;
        const float Width = 640;
        var scale = Width / size.Width;
        Figures.Library.WaitsForPictures = ParticleLibrary.Shared.WaitsForPictures = true;
        using var stage = new TestStage(size.Width, size.Height) { DrawsFrames = false };
        var shown = stage.Show(entry.Create());
        entry.Use(stage, shown);
        stage.Wait(after);
        using var surface = SKSurface.Create(new SKImageInfo((int)Width * Columns, (int)(size.Height * scale) * ((count + Columns - 1) / Columns)));
        for (var i = 0; i < count; i++)
        {
            stage.DrawsFrames = true;
            using var picture = stage.TakeScreenshot();
            stage.DrawsFrames = false;
            surface.Canvas.DrawImage(
                picture, SKRect.Create(i % Columns * Width, i / Columns * (int)(size.Height * scale), Width - 4, size.Height * scale - 4),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            stage.Wait(every);
        }
        using var strip = surface.Snapshot();
        using var data = strip.Encode(SKEncodedImageFormat.Png, 100);
        using var output = File.Create(file);
        data.SaveTo(output);
    }
}
