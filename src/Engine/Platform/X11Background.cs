/*
 * Fetches the X11 handles of an SDL window and has Xlib change two attributes of that window in
 * place. Darken does this in one call and keeps no state. Without the handles or the library, the
 * window stays as it was.
 */
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// Lets a growing window keep its last picture, with black beside it. Otherwise X11 would show the desktop's background there, mostly
/// white, until the next frame.
/// </summary>
static unsafe partial class X11Background
{
    /// <summary>
    /// Mask bits that tell Xlib which fields to read; both together give 2 + 16 = 18.
    /// </summary>
    const nuint BackgroundPixel = 1 << 1;
    const nuint BitGravity = 1 << 4;
    /// <summary>
    /// Old pixels stay at the upper left, so new area appears right and below.
    /// </summary>
    const int NorthWest = 1;

    public static void Darken(SDL_Window* window)
    {
        var properties = SDL_GetWindowProperties(window);
        var display = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        var number = SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        // Other video drivers, such as Wayland, don't set these properties, so the default 0 comes
        // back.
        if (display == 0 || number == 0)
            return;
        var attributes = new Attributes { BackgroundPixel = 0, BitGravity = NorthWest };
        try
        {
            _ = XChangeWindowAttributes(display, (nuint)number, BackgroundPixel | BitGravity, &attributes);
        }
        catch (Exception exception) when (exception is DllNotFoundException or EntryPointNotFoundException)
        {
            Log.Info($"The background of the window can't be changed: {exception.Message}");
        }
    }

    [LibraryImport("libX11.so.6")]
    private static partial int XChangeWindowAttributes(nint display, nuint window, nuint which, Attributes* attributes);

    /// <summary>XSetWindowAttributes of Xlib.</summary>
    [StructLayout(LayoutKind.Sequential)]
    struct Attributes
    {
        /// <summary>
        /// Xlib reads by offset, so even unused fields must keep their order and width.
        /// </summary>
        public nuint BackgroundPixmap;
        public nuint BackgroundPixel;
        public nuint BorderPixmap;
        public nuint BorderPixel;
        public int BitGravity;
        public int WindowGravity;
        public int BackingStore;
        public nuint BackingPlanes;
        public nuint BackingPixel;
        public int SaveUnder;
        public nint EventMask;
        public nint DoNotPropagate;
        public int OverrideRedirect;
        public nuint Colormap;
        public nuint Cursor;
    }
}
