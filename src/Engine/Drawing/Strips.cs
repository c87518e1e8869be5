namespace Engine;

/// <summary>
/// Pixels that all processors paint together. What belongs on them is only written down at first; then each processor paints another
/// strip of it.
/// </summary>
sealed class Strips : IDisposable
{
    const int SmallestHeight = 32;

    readonly SKPictureRecorder recorder = new();
    readonly SKRect area;
    readonly SKSurface[] strips;
    bool isBegun;

    /// <param name="pixels">Must stay where they are until this is disposed.</param>
    public Strips(SKImageInfo info, nint pixels, int rowBytes)
    {
        area = info.Rect;
        // More than there are processors: not everywhere is equally much to paint.
        var height = Math.Max(SmallestHeight, info.Height / (2 * Environment.ProcessorCount) + 1);
        strips = new SKSurface[(info.Height + height - 1) / height];
        for (var i = 0; i < strips.Length; i++)
        {
            // Each lies on all of the pixels: moved upwards, what lies between two of them could be rounded otherwise than in the strip beside it.
            strips[i] = SKSurface.Create(info, pixels, rowBytes);
            strips[i].Canvas.ClipRect(SKRect.Create(0, i * height, info.Width, height));
        }
    }

    /// <summary>The canvas for the next picture. Whatever is painted with must not change its pixels until <see cref="Paint"/>; it may be disposed.</summary>
    public SKCanvas Begin()
    {
        // A picture that broke off would lie below the next one, which would keep to its last place and edges.
        if (isBegun)
            recorder.EndRecording().Dispose();
        isBegun = true;
        return recorder.BeginRecording(area, useRTree: true);
    }

    public void Paint()
    {
        isBegun = false;
        using var picture = recorder.EndRecording();
        SharedWork.Run(strips.Length, strip => strips[strip].Canvas.DrawPicture(picture));
    }

    public void Dispose()
    {
        foreach (var strip in strips)
            strip.Dispose();
        recorder.Dispose();
    }
}
