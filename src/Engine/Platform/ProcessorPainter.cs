using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Paints without a graphics card and copies the picture into the window. A frame is only written down at first; then all processors
/// paint it together, each another strip.
/// </summary>
sealed unsafe class ProcessorPainter(SDL_Window* window) : WindowPainter(window)
{
    const int SmallestStrip = 64;

    readonly SKPictureRecorder frame = new();
    SDL_Surface* pixels;
    SKSurface[] strips = [];

    public override bool SetVerticalSync(bool on) => SDL_SetWindowSurfaceVSync(Window, on ? 1 : 0) && on;

    public override SKCanvas Begin(SKSizeI size)
    {
        if (pixels == null || pixels->w != size.Width || pixels->h != size.Height)
        {
            Free();
            pixels = SDL_CreateSurface(size.Width, size.Height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
            if (pixels == null) throw new PlatformException($"No picture can be painted: {SDL_GetError()}");
            // More than there are processors: not everywhere is equally much to paint.
            var rows = Math.Max(SmallestStrip, size.Height / (2 * Environment.ProcessorCount) + 1);
            strips = [.. Enumerable.Range(0, (size.Height + rows - 1) / rows).Select(i => Strip(i * rows, Math.Min(rows, size.Height - i * rows)))];
        }
        return frame.BeginRecording(SKRect.Create(size.Width, size.Height), useRTree: true);
    }

    public override void End()
    {
        using (var painted = frame.EndRecording())
            Parallel.ForEach(strips, strip => strip.Canvas.DrawPicture(painted));
        // The window may have changed its size meanwhile; the next picture fits again.
        var shown = SDL_GetWindowSurface(Window);
        if (shown == null) return;
        SDL_BlitSurface(pixels, null, shown, null);
        SDL_UpdateWindowSurface(Window);
    }

    public override SKImage? Picture() =>
        pixels == null ? null : SKImage.FromPixelCopy(InfoOf(pixels->w, pixels->h), pixels->pixels, pixels->pitch);

    public override void Dispose()
    {
        Free();
        frame.Dispose();
    }

    static SKImageInfo InfoOf(int width, int height) => new(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);

    SKSurface Strip(int top, int height)
    {
        // Moved upwards, what lies between two pixels could be rounded otherwise than in the strip beside it.
        var strip = SKSurface.Create(InfoOf(pixels->w, pixels->h), pixels->pixels, pixels->pitch);
        strip.Canvas.ClipRect(SKRect.Create(0, top, pixels->w, height));
        return strip;
    }

    void Free()
    {
        foreach (var strip in strips)
            strip.Dispose();
        strips = [];
        if (pixels != null) SDL_DestroySurface(pixels);
        pixels = null;
    }
}
