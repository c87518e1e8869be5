/*
 * Begin returns a canvas whose picture ends up in the memory of pixels, and End paints it and
 * copies it to the window. The surface works directly on that memory, so both are replaced
 * together when the size changes and freed together.
 */
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Paints without a graphics card, on all cores, and copies the picture into the window.</summary>
sealed unsafe class CpuPainter(SDL_Window* window) : WindowPainter(window)
{
    readonly DeferredBlits deferredBlits = new();
    SDL_Surface* pixels;
    ParallelSurface? surface;

    /// <summary>
    /// True only if sync was requested and accepted; switching it off returns false.
    /// </summary>
    public override bool SetVerticalSync(bool on) => SDL_SetWindowSurfaceVSync(Window, on ? 1 : 0) && on;

    public override SKCanvas Begin(SKSizeI size)
    {
        // Testing surface first keeps pixels from being dereferenced while it is null.
        if (surface == null || pixels->w != size.Width || pixels->h != size.Height)
        {
            Free();
            pixels = SDL_CreateSurface(size.Width, size.Height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
            if (pixels == null)
                throw new PlatformException($"A picture of {size.Width} x {size.Height} pixels can't be created: {SDL_GetError()}");
            surface = new(Info, pixels->pixels, pixels->pitch);
        }
        deferredBlits.Begin();
        return surface.Begin();
    }

    public override void End()
    {
        deferredBlits.Finish();
        surface!.Paint();
        // The window may have been resized meanwhile. The next picture fits again.
        var windowSurface = SDL_GetWindowSurface(Window);
        if (windowSurface == null)
            return;
        SDL_BlitSurface(pixels, null, windowSurface, null);
        SDL_UpdateWindowSurface(Window);
    }

    public override SKImage? Snapshot() => pixels == null ? null : SKImage.FromPixelCopy(Info, pixels->pixels, pixels->pitch);

    public override void Dispose() => Free();

    /// <summary>
    /// XRGB8888 is a packed format, stored as B, G, R, X on little-endian machines, which matches
    /// Bgra8888.
    /// </summary>
    SKImageInfo Info => new(pixels->w, pixels->h, SKColorType.Bgra8888, SKAlphaType.Premul);

    void Free()
    {
        // The surface goes first, as it uses the memory of pixels. Clearing both fields makes
        // repeated calls harmless.
        surface?.Dispose();
        surface = null;
        if (pixels != null)
            SDL_DestroySurface(pixels);
        pixels = null;
    }
}
