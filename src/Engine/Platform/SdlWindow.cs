/*
 * Opens the game's window through SDL and connects it with a painter, the input conversion and the
 * frame pacing. The constructor sets the hints, starts SDL's video system, lets CreatePainter make
 * the hidden window together with its painter, and then shows it. A frame runs through
 * WaitForFrame, which waits and collects the input, then BeginFrame and EndFrame, which pass the
 * drawing to the painter. UpdateGeometry keeps the size, scale, safe area and display rate that
 * the other methods rely on. SDL places things in desktop units with y pointing down, while
 * callers get pixels with y pointing up, so positions are converted at this border.
 */
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>A native window. Only one can exist at a time, and only the thread that opened it may use it.</summary>
public sealed unsafe class SdlWindow : IWindow
{
    /// <summary>
    /// Serves as the window's lower limit, as the filter for Resolutions and as the last resort of
    /// ChooseSize.
    /// </summary>
    static readonly SKSizeI minSize = new(640, 360);

    readonly SDL_Window* window;
    readonly WindowPainter painter;
    readonly SdlInput input = new();
    readonly FramePacer pacer = new();
    /// <summary>
    /// Indexed by PointerCursor and filled when a shape is first used. The window owns these
    /// cursors until Dispose. The entry for Hidden stays null.
    /// </summary>
    readonly SDL_Cursor*[] cursors = new SDL_Cursor*[Enum.GetValues<PointerCursor>().Length];
    bool disposed;

    /// <exception cref="PlatformException">There is no display to open a window on.</exception>
    public SdlWindow(WindowOptions options)
    {
        // The name that task bars and volume controls show.
        SDL_SetAppMetadata(options.Title, Device.AppVersion, options.Title.ToLowerInvariant().Replace(' ', '-'));
        // The game draws unfinished text itself. The desktop shows the list of candidates.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);
        // Otherwise SDL would send a quit event after the close request of the last window, and
        // SdlInput would report CloseRequested twice.
        SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0"u8);
        // The click that gives the window the focus also counts as a press in the game, instead of
        // being swallowed.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // Two quick clicks on neighbouring controls aren't a double click.
        SDL_SetHint(SDL_HINT_MOUSE_DOUBLE_CLICK_RADIUS, "8"u8);
        // Copies the pictures of CpuPainter directly into the window. OpenGL would be slower, because the CPU would have to do its work too.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new PlatformException($"No window can be opened here: {SDL_GetError()}");

        // There is no window yet whose display could be asked, so the primary one is used. Both
        // branches give desktop units, as SDL_CreateWindow expects.
        var size = options.Size is { } requested ? FitToScreen(requested, SDL_GetPrimaryDisplay()) : ChooseSize();
        // The painter decides how the window is created, because OpenGL needs a flag that can't be
        // chosen later.
        painter = CreatePainter(options.Title, size, options.UseOpenGl);
        window = painter.Window;
        if (painter.Graphics is null)
            ImageCacheBudget.Shared.MaxBytes = ImageCacheBudget.MinBytes;
        X11Background.Darken(window);
        if (options.Icon is { } icon && !OperatingSystem.IsWindows())
            SetIcon(icon);
        SDL_ShowWindow(window);
        SDL_SetWindowMinimumSize(window, minSize.Width, minSize.Height);
        // Goes through the setter, so the pacer learns whether syncing really works.
        VerticalSync = true;
        // Must come before SetMode, which falls back on Size when no size was requested.
        UpdateGeometry();
        if (options.Mode != WindowMode.Windowed)
            SetMode(options.Mode, options.Size);
        // Text events stay off until StartTextInput, so that an input method doesn't catch the
        // keys meant for the game.
        SDL_StopTextInput(window);
    }

    /// <summary>
    /// In pixels and at least 1 x 1, even if SDL reports 0.
    /// </summary>
    public SKSizeI Size { get; private set; }

    /// <summary>
    /// In pixels, with y counted from the bottom edge.
    /// </summary>
    public Rect SafeArea { get; private set; }

    public float ContentScale { get; private set; } = 1;

    public string Title
    {
        get => SDL_GetWindowTitle(window) ?? "";
        set => SDL_SetWindowTitle(window, value);
    }

    public WindowMode Mode
    {
        // Asks SDL instead of remembering the last SetMode, so it also follows the player's use of
        // the window's own buttons. A full screen without a display mode of its own is the
        // borderless one.
        get
        {
            if (HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN))
                return SDL_GetWindowFullscreenMode(window) == null ? WindowMode.Borderless : WindowMode.FullScreen;
            return HasFlag(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) ? WindowMode.Maximized : WindowMode.Windowed;
        }
    }

    public IReadOnlyList<SKSizeI> Resolutions
    {
        get
        {
            using var modes = SDL_GetFullscreenDisplayModes(SDL_GetDisplayForWindow(window));
            var sizes = new List<SKSizeI>();
            for (var i = 0; i < (modes?.Count ?? 0); i++)
            {
                var size = GetPixelSize(modes![i]);
                // SDL lists a size once for each refresh rate, so repeated sizes are dropped.
                // Without a list from SDL the result is empty.
                if (size.Width >= minSize.Width && size.Height >= minSize.Height && !sizes.Contains(size))
                    sizes.Add(size);
            }

            return sizes;
        }
    }

    /// <summary>
    /// Returns what was requested. Whether it took effect is known only to the pacer.
    /// </summary>
    public bool VerticalSync
    {
        get;
        set
        {
            field = value;
            pacer.HasVerticalSync = painter.SetVerticalSync(value);
        }
    }

    public double FrameRate
    {
        get => pacer.TargetRate;
        set => pacer.TargetRate = value;
    }

    public string ClipboardText
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public PointerCursor Cursor
    {
        get;
        set
        {
            // The property starts as Arrow, the pointer that SDL shows anyway, so setting Arrow
            // first does nothing.
            if (field == value)
                return;
            field = value;
            if (value == PointerCursor.Hidden)
            {
                SDL_HideCursor();
                return;
            }

            // A reference into the array, so that the assignment below also stores the new cursor
            // for next time.
            ref var cursor = ref cursors[(int)value];
            if (cursor == null)
                cursor = SDL_CreateSystemCursor(GetSystemCursor(value));
            SDL_SetCursor(cursor);
            SDL_ShowCursor();
        }
    }

    public bool IsMinimised => HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED);

    public bool HasFocus => HasFlag(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS);

    public GRContext? Graphics => painter.Graphics;

    /// <summary>
    /// The size is in pixels. FullScreen looks for a display mode near it, Windowed resizes to it,
    /// and the other modes ignore it. If the display offers no modes, FullScreen ends up
    /// borderless.
    /// </summary>
    public void SetMode(WindowMode mode, SKSizeI? size = null)
    {
        // The display mode is set before the switch to full screen, so that the switch already
        // uses it.
        if (mode == WindowMode.FullScreen && FindDisplayMode(size ?? Size) is { } displayMode)
            SDL_SetWindowFullscreenMode(window, &displayMode);
        else
            SDL_SetWindowFullscreenMode(window, null);
        SDL_SetWindowFullscreen(window, mode is WindowMode.FullScreen or WindowMode.Borderless);
        if (mode == WindowMode.Maximized)
            SDL_MaximizeWindow(window);
        else if (mode == WindowMode.Windowed && HasFlag(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED))
            SDL_RestoreWindow(window);
        // Desktops may carry out such requests later. The new size must not be applied before the
        // window has left its old mode.
        SDL_SyncWindow(window);

        if (mode == WindowMode.Windowed && size is { } requested)
        {
            var fitted = FitToScreen(requested, SDL_GetDisplayForWindow(window));
            SDL_SetWindowSize(window, fitted.Width, fitted.Height);
            SDL_SyncWindow(window);
        }

        // Callers can read the new Size at once, without waiting for the resize event in the next
        // frame.
        UpdateGeometry();
    }

    /// <summary>
    /// Takes the caret's lower left corner in pixels with y up; SDL wants the upper left corner in
    /// desktop units with y down. With a height of 1080, a caret at 200 that is 30 high and a
    /// density of 2, y is (1080 - 200 - 30) / 2 = 425.
    /// </summary>
    public void StartTextInput(Vector2 caret, Vector2 caretSize)
    {
        var density = Density;
        var area = new SDL_Rect
        {
            x = (int)(caret.X / density),
            y = (int)((Size.Height - caret.Y - caretSize.Y) / density),
            w = Math.Max(1, (int)(caretSize.X / density)),
            h = Math.Max(1, (int)(caretSize.Y / density)),
        };
        SDL_SetTextInputArea(window, &area, 0);
        // While input is already active only the area moves, so this can be called whenever the
        // caret does.
        if (!SDL_TextInputActive(window))
            SDL_StartTextInput(window);
    }

    public void StopTextInput() => SDL_StopTextInput(window);

    /// <summary>
    /// The returned list belongs to SdlInput, which clears and refills it at the next call. Whoever
    /// needs the events longer must copy them.
    /// </summary>
    public IReadOnlyList<InputEvent> WaitForFrame()
    {
        // A minimised window needs no steady rate. It sleeps until an event comes, for at most 100
        // ms; with null as its target the event stays in the queue for the loop below.
        if (IsMinimised)
            SDL_WaitEventTimeout(null, timeoutMS: 100);
        else
            pacer.Wait();

        input.BeginFrame(SDL_GetTicksNS());
        SDL_Event next;
        while (SDL_PollEvent(&next))
        {
            if (next.Type is SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED
                or SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED
                or SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED
                or SDL_EventType.SDL_EVENT_DISPLAY_CURRENT_MODE_CHANGED)
            {
                // Done before the event is added, because the positions of the events that follow
                // are flipped with the new height.
                UpdateGeometry();
            }

            // Keeps the screen on while the player only watches a fight, but not while another program has the focus.
            if (next.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED)
                SDL_DisableScreenSaver();
            else if (next.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST)
                SDL_EnableScreenSaver();

            input.Add(next, Size.Height, Density);
        }

        return input.Events;
    }

    public SKCanvas BeginFrame() => painter.Begin(Size);

    public void EndFrame() => painter.End();

    public SKImage? Snapshot() => painter.Snapshot();

    /// <summary>
    /// The painter goes first, since its OpenGL context and surfaces depend on the window, and the
    /// video system goes last. Further calls do nothing.
    /// </summary>
    public void Dispose()
    {
        if (disposed)
            return;
        disposed = true;
        painter.Dispose();
        foreach (var cursor in cursors)
            if (cursor != null)
                SDL_DestroyCursor(cursor);
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <summary>Pixels per unit of the desktop.</summary>
    float Density => SDL_GetWindowPixelDensity(window) is > 0 and var density ? density : 1;

    /// <summary>Creates the window with the painter that suits the computer. The window is still hidden.</summary>
    static WindowPainter CreatePainter(string title, SKSizeI size, bool? useOpenGl)
    {
        const SDL_WindowFlags Flags =
            SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;

        // Null tries OpenGL but refuses a software renderer, true accepts that too, and false
        // skips OpenGL. Even with true the CPU takes over if OpenGL fails.
        if (useOpenGl != false)
        {
            OpenGlPainter.PrepareWindow();
            var window = SDL_CreateWindow(title, size.Width, size.Height, Flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
            if (window == null)
                Log.Info($"OpenGL isn't available ({SDL_GetError()}), so the CPU draws.");
            else if (OpenGlPainter.Create(window, acceptsSoftwareRenderer: useOpenGl == true) is { } painter)
                return painter;
            else
                SDL_DestroyWindow(window);
        }

        // The window made for OpenGL is gone by now; this one lacks that flag.
        var plain = SDL_CreateWindow(title, size.Width, size.Height, Flags);
        if (plain == null)
            throw new PlatformException($"No window can be opened here: {SDL_GetError()}");
        return new CpuPainter(plain);
    }

    /// <summary>The largest common size that leaves space for the window's frame and the desktop's bars.</summary>
    static SKSizeI ChooseSize()
    {
        SDL_Rect usable;
        // If the desktop can't tell its usable area, a moderate size is assumed.
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &usable))
            return new(1280, 720);
        ReadOnlySpan<int> heights = [1440, 1080, 900, 720, 540];
        foreach (var height in heights)
        {
            // The 8 % left over are for the title bar and frame. With 1920 x 1040 usable, 1040 *
            // 0.92 is 956.8, so 1080 fails and 900 gives 1600 x 900.
            if (height <= usable.h * 0.92f && height * 16 / 9 <= usable.w)
                return new(height * 16 / 9, height);
        }
        return minSize;
    }

    /// <summary>
    /// Converts pixels to units of the desktop and limits them to the screen, which may have been another one when the size was chosen. A
    /// window larger than the screen can't be closed.
    /// </summary>
    static SKSizeI FitToScreen(SKSizeI pixels, SDL_DisplayID display)
    {
        var mode = SDL_GetDesktopDisplayMode(display);
        // With a density of 2, a request for 2560 x 1440 pixels becomes 1280 x 720 units. An
        // unknown density counts as 1.
        var density = mode != null && mode->pixel_density > 0 ? mode->pixel_density : 1;
        var size = new SKSizeI((int)MathF.Round(pixels.Width / density), (int)MathF.Round(pixels.Height / density));
        SDL_Rect usable;
        return SDL_GetDisplayUsableBounds(display, &usable) ? new(Math.Min(size.Width, usable.w), Math.Min(size.Height, usable.h)) : size;
    }

    void SetIcon(Stream picture)
    {
        // An icon that can't be decoded is skipped, and the window opens without it.
        using var codec = SKCodec.Create(picture);
        using var pixels = codec == null ? null : SKBitmap.Decode(codec, new(codec.Info.Width, codec.Info.Height, SKColorType.Bgra8888, SKAlphaType.Unpremul));
        if (pixels == null)
            return;
        // Bgra8888 names the order of bytes and ARGB8888 that of a 32-bit number, which on
        // little-endian processors is the same layout. The surface only borrows the bitmap's
        // memory, so it is destroyed before the bitmap.
        var surface = SDL_CreateSurfaceFrom(pixels.Width, pixels.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, pixels.GetPixels(), pixels.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }

    static SKSizeI GetPixelSize(SDL_DisplayMode mode) =>
        new((int)MathF.Round(mode.w * mode.pixel_density), (int)MathF.Round(mode.h * mode.pixel_density));

    /// <summary>
    /// The smallest mode of at least this size, otherwise the largest. SDL lists the largest first, and of equal ones the fastest.
    /// </summary>
    SDL_DisplayMode? FindDisplayMode(SKSizeI size)
    {
        using var modes = SDL_GetFullscreenDisplayModes(SDL_GetDisplayForWindow(window));
        SDL_DisplayMode? match = null;
        for (var i = 0; i < (modes?.Count ?? 0); i++)
        {
            var (next, best) = (GetPixelSize(modes![i]), match is { } mode ? GetPixelSize(mode) : default);
            // The first mode is always taken, and later ones replace it only if they are large
            // enough and have fewer pixels. For 1600 x 900 among 2560 x 1440, 1920 x 1080 and 1280
            // x 720 the second wins; for 3840 x 2160 the first stays. Equal sizes don't replace
            // each other, which keeps the fastest.
            if (match == null || (next.Width >= size.Width && next.Height >= size.Height && next.Width * next.Height < best.Width * best.Height))
                match = modes[i];
        }

        return match;
    }

    /// <summary>
    /// Size has to be set before MeasureSafeArea, which flips y with its height.
    /// </summary>
    void UpdateGeometry()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        Size = new(Math.Max(1, width), Math.Max(1, height));
        ContentScale = SDL_GetWindowDisplayScale(window) is > 0 and var scale ? scale : 1;
        SafeArea = MeasureSafeArea();

        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
        // A rate of 0 tells the pacer that the display's rate is unknown.
        pacer.DisplayRate = mode == null ? 0 : mode->refresh_rate;
    }

    Rect MeasureSafeArea()
    {
        SDL_Rect safe;
        // Without a usable answer the whole window counts as safe.
        if (!SDL_GetWindowSafeArea(window, &safe) || safe.w <= 0 || safe.h <= 0)
            return new(default, new(Size.Width, Size.Height));
        var density = Density;
        // The top edge is flipped to count from below. With a height of 1080, a density of 1 and a
        // safe area 1050 high that starts at y = 30, top is 1050 and the bottom edge 0.
        var (left, top) = (safe.x * density, Size.Height - safe.y * density);
        return new(new(left, top - safe.h * density), new(left + safe.w * density, top));
    }

    bool HasFlag(SDL_WindowFlags flag) => (SDL_GetWindowFlags(window) & flag) != 0;

    /// <summary>
    /// Arrow takes the default. Hidden doesn't get here, because the Cursor setter returns before.
    /// </summary>
    static SDL_SystemCursor GetSystemCursor(PointerCursor cursor) => cursor switch
    {
        PointerCursor.Hand => SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER,
        PointerCursor.Text => SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT,
        PointerCursor.Move => SDL_SystemCursor.SDL_SYSTEM_CURSOR_MOVE,
        PointerCursor.NotAllowed => SDL_SystemCursor.SDL_SYSTEM_CURSOR_NOT_ALLOWED,
        PointerCursor.Wait => SDL_SystemCursor.SDL_SYSTEM_CURSOR_WAIT,
        _ => SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT,
    };
}
