namespace Engine;

/// <summary>Paints into pixels on all cores. Drawing is recorded first, then the cores play it back strip by strip.</summary>
sealed class ParallelSurface : IDisposable
{
    const int MinStripHeight = 32;

    readonly SKPictureRecorder recorder = new();
    readonly SKRect area;
    readonly SKSurface[] strips;
    bool isRecording;

    /// <param name="pixels">Must stay valid until this is disposed.</param>
    public ParallelSurface(SKImageInfo info, nint pixels, int rowBytes)
    {
        area = info.Rect;
        // More strips than cores, because some have more to paint than others.
        var height = Math.Max(MinStripHeight, info.Height / (2 * Environment.ProcessorCount) + 1);
        strips = new SKSurface[(info.Height + height - 1) / height];
        for (var i = 0; i < strips.Length; i++)
        {
            // Each surface covers all pixels and is clipped to its strip. If it were moved, it could round positions differently from the
            // next one.
            strips[i] = SKSurface.Create(info, pixels, rowBytes);
            strips[i].Canvas.ClipRect(SKRect.Create(0, i * height, info.Width, height));
        }
    }

    /// <summary>
    /// The canvas for the next picture. Images drawn on it must not change their pixels until <see cref="Paint"/>, but may be disposed.
    /// </summary>
    public SKCanvas Begin()
    {
        // Discards a picture that an exception interrupted. The next one would otherwise inherit its matrix and clip.
        if (isRecording)
            recorder.EndRecording().Dispose();
        isRecording = true;
        return recorder.BeginRecording(area, useRTree: true);
    }

    public void Paint()
    {
        isRecording = false;
        using var picture = recorder.EndRecording();
        ParallelLoop.Run(strips.Length, strip => strips[strip].Canvas.DrawPicture(picture));
    }

    public void Dispose()
    {
        foreach (var strip in strips)
            strip.Dispose();
        recorder.Dispose();
    }
}
