using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Paints without a graphics card and copies the picture into the window.</summary>
sealed unsafe class ProcessorPainter(SDL_Window* window) : WindowPainter(window)
{
    SDL_Surface* pixels;
    SKSurface? surface;
    SKCanvas? canvas;

    public override bool SetVerticalSync(bool on) => SDL_SetWindowSurfaceVSync(Window, on ? 1 : 0) && on;

    public override SKCanvas Begin(SKSizeI size)
    {
        if (canvas != null && pixels->w == size.Width && pixels->h == size.Height) return canvas;

        Free();
        pixels = SDL_CreateSurface(size.Width, size.Height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
        if (pixels == null) throw new PlatformException($"No picture can be painted: {SDL_GetError()}");
        var info = new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Premul);
        surface = SKSurface.Create(info, pixels->pixels, pixels->pitch);
        return canvas = surface.Canvas;
    }

    public override void End()
    {
        // The window may have changed its size meanwhile; the next picture fits again.
        var shown = SDL_GetWindowSurface(Window);
        if (shown == null) return;
        SDL_BlitSurface(pixels, null, shown, null);
        SDL_UpdateWindowSurface(Window);
    }

    public override SKImage? Picture() => surface?.Snapshot();

    public override void Dispose() => Free();

    void Free()
    {
        surface?.Dispose();
        if (pixels != null) SDL_DestroySurface(pixels);
        (surface, canvas) = (null, null);
        pixels = null;
    }
}
