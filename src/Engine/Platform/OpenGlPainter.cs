/*
 * Creates an OpenGL context on an existing SDL window and lets Skia draw straight into the
 * window's framebuffer. PrepareWindow sets the attributes that the window will be created with,
 * then Create makes the context, may reject a software renderer, and hands the context to Skia. A
 * null from Create leaves the window open, so the caller has to destroy it or use it otherwise.
 * After that a frame runs from Begin, which returns the canvas, to End, which submits the drawing
 * and shows it. The surface is kept between frames and replaced when the requested size changes.
 */
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>Paints with OpenGL.</summary>
sealed unsafe class OpenGlPainter : WindowPainter
{
    const uint GlRgba8 = 0x8058;
    const uint GlRenderer = 0x1f01;
    /// <summary>
    /// 256 shifted by 20 bits is 268,435,456 bytes, or 256 MiB.
    /// </summary>
    const long ImageCacheBytes = 256L << 20;

    /// <summary>Software renderers of OpenGL. Without OpenGL the CPU paints twice as fast.</summary>
    static readonly string[] softwareRenderers = ["llvmpipe", "softpipe", "SwiftShader", "GDI Generic", "Microsoft Basic Render"];

    readonly SDL_GLContextState* state;
    readonly GRContext context;
    SKSizeI size;
    GRBackendRenderTarget? target;
    SKSurface? surface;
    SKCanvas? canvas;

    OpenGlPainter(SDL_Window* window, SDL_GLContextState* state, GRContext context)
        : base(window)
    {
        this.state = state;
        this.context = context;
        context.SetResourceCacheLimit(ImageCacheBytes);
    }

    public override GRContext Graphics => context;

    /// <summary>Must be called before the window is created.</summary>
    public static void PrepareWindow()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
        // Skia can use the stencil buffer to fill and clip paths. This is only a request;
        // CreateSurface reads what was really granted.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
    }

    /// <param name="acceptsSoftwareRenderer">Whether a software renderer is good enough.</param>
    /// <returns>Null if OpenGL doesn't work with this window, or only in software.</returns>
    public static OpenGlPainter? Create(SDL_Window* window, bool acceptsSoftwareRenderer)
    {
        var state = SDL_GL_CreateContext(window);
        if (state == null)
        {
            Log.Info($"OpenGL isn't available ({SDL_GetError()}), so the CPU draws.");
            return null;
        }

        var renderer = GetRendererName();
        if (!acceptsSoftwareRenderer && IsSoftwareRenderer(renderer))
        {
            Log.Info($"OpenGL only works in software ({renderer}), so the CPU draws without it.");
            SDL_GL_DestroyContext(state);
            return null;
        }

        // Skia's own loader must come first: under X11 loading through SDL crashes Skia, and without X11 its own loader finds nothing.
        using var functions = GRGlInterface.Create() ?? GRGlInterface.Create(name => SDL_GL_GetProcAddress(name));
        if (functions != null && GRContext.CreateGl(functions) is { } context)
            return new(window, state, context);

        Log.Info($"{renderer} can't draw the game, so the CPU does.");
        SDL_GL_DestroyContext(state);
        return null;
    }

    /// <param name="renderer">The GL_RENDERER string.</param>
    internal static bool IsSoftwareRenderer(string renderer) => softwareRenderers.Any(name => renderer.Contains(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// True only if syncing was requested and the driver accepted it. Switching it off therefore
    /// returns false even on success.
    /// </summary>
    public override bool SetVerticalSync(bool on) => SDL_GL_SetSwapInterval(on ? 1 : 0) && on;

    public override SKCanvas Begin(SKSizeI requestedSize)
    {
        if (canvas == null || size != requestedSize)
            CreateSurface(requestedSize);
        return canvas!;
    }

    public override void End()
    {
        // Skia collects drawing commands, so they must reach OpenGL before the swap, or the frame
        // would be shown without them.
        context.Flush(submit: true);
        SDL_GL_SwapWindow(Window);
    }

    public override void Dispose()
    {
        // The surface draws into the target and both need the Skia context, which in turn needs
        // the OpenGL context. So they are released in the reverse order of their creation.
        surface?.Dispose();
        target?.Dispose();
        context.Dispose();
        SDL_GL_DestroyContext(state);
    }

    static string GetRendererName()
    {
        // Works only while a context is current, which SDL_GL_CreateContext has seen to. If the
        // function or its text is missing, the result is empty, matches no software renderer, and
        // Create goes on.
        var getText = (delegate* unmanaged<uint, nint>)SDL_GL_GetProcAddress("glGetString");
        return getText == null ? "" : Marshal.PtrToStringUTF8(getText(GlRenderer)) ?? "";
    }

    void CreateSurface(SKSizeI requestedSize)
    {
        surface?.Dispose();
        target?.Dispose();
        int samples, stencil;
        SDL_GL_GetAttribute(SDL_GLAttr.SDL_GL_MULTISAMPLESAMPLES, &samples);
        SDL_GL_GetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, &stencil);
        // Framebuffer 0 is the window itself. Its samples and stencil bits must be described as
        // they are, not as they were requested.
        target = new(requestedSize.Width, requestedSize.Height, samples, stencil, new GRGlFramebufferInfo(0, GlRgba8));
        // OpenGL counts rows from the bottom; with another origin the picture would be upside
        // down.
        surface = SKSurface.Create(context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new PlatformException($"OpenGL can't create a picture of {requestedSize.Width} x {requestedSize.Height} pixels.");
        canvas = surface.Canvas;
        size = requestedSize;
    }
}
