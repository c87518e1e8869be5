/*
 * Runs SdlWindow, SdlInput and the OpenGL painter against real SDL, using the offscreen and dummy
 * video drivers. Tests open a window through Open, push hand-made SDL events into SDL's queue and
 * compare what WaitForFrame returns, or draw a frame and read its pixels back. Windows are
 * collected in a list and disposed after the test.
 */
using SDL;
using static SDL.SDL3;

namespace Engine.Tests;

/// <summary>The native window, with the drivers that need no display.</summary>
public sealed class SdlWindowTests : IDisposable
{
    readonly List<SdlWindow> opened = [];

    public void Dispose() => opened.ForEach(window => window.Dispose());

    [Theory]
    [InlineData("offscreen", 640, 400)]
    [InlineData("dummy", 640, 400)]
    [InlineData("dummy", 900, 500)] // The buffer of the offscreen driver keeps the size it was opened with.
    public void A_resized_window_is_drawn_in_its_new_size_with_and_without_OpenGL(string driver, int width, int height)
    {
        var window = Open(driver);
        // Completes one frame at 640 x 400, so the 900 x 500 case has to replace a surface that
        // was already in use.
        window.BeginFrame();
        window.EndFrame();
        window.SetMode(WindowMode.Windowed, new SKSizeI(width, height));
        window.WaitForFrame();
        Assert.Equal(new SKSizeI(width, height), window.Size);

        var canvas = window.BeginFrame();
        canvas.Clear(SKColors.Navy);
        using var paint = new SKPaint { Color = SKColors.Orange };
        // Marks the lower right corner. The last pixel is orange only if the canvas really reaches
        // the new width and height.
        canvas.DrawRect(width - 10, height - 10, 10, 10, paint);
        // With OpenGL the picture can only be read before the frame ends.
        using var onGraphicsCard = canvas.Surface?.Snapshot();
        window.EndFrame();
        // When the canvas has no surface to copy from, onGraphicsCard is null and the picture is
        // taken from the window after the frame.
        using var picture = onGraphicsCard ?? window.Snapshot()!;
        using var pixels = SKBitmap.FromImage(picture);

        Assert.Equal(SKColors.Orange, pixels.GetPixel(width - 1, height - 1));
        Assert.Equal(SKColors.Navy, pixels.GetPixel(0, 0));
    }

    [Theory]
    [InlineData("offscreen")]
    [InlineData("dummy")]
    public void Screenshots_work_with_and_without_OpenGL(string driver)
    {
        var window = Open(driver);
        using var loop = new MainLoop();
        using var stage = new Stage(window, loop);
        stage.Root.Add(new OrangeNode { PinnedTo = Anchors.Fill });
        stage.RunFrame([], .01);

        using var picture = stage.TakeScreenshot()!;
        using var pixels = SKBitmap.FromImage(picture);
        Assert.Equal((window.Size, SKColors.Orange), (pixels.Info.Size, pixels.GetPixel(window.Size.Width / 2, window.Size.Height / 2)));
    }

    [Theory]
    [InlineData("llvmpipe (LLVM 15.0.6, 256 bits)", true)]
    [InlineData("Google SwiftShader", true)]
    [InlineData("GDI Generic", true)]
    [InlineData("D3D12 (Microsoft Basic Render Driver)", true)]
    [InlineData("Mesa Intel(R) UHD Graphics 620 (KBL GT2)", false)]
    [InlineData("", false)]
    public void Software_renderers_are_recognised(string renderer, bool isSoftware) =>
        Assert.Equal(isSoftware, OpenGlPainter.IsSoftwareRenderer(renderer));

    [Fact]
    public void Pointer_positions_are_measured_from_the_lower_left_corner()
    {
        var window = Open("dummy");

        // The first of two motions in a row must vanish: only the last position, (30, 100), is
        // reported. SDL counts y downwards from the top, so in a window 400 high it becomes 400 -
        // 100 = 300.
        Push(new() { motion = new() { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, x = 1, y = 1 } });
        Push(new() { motion = new() { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, x = 30, y = 100 } });
        Push(Button(down: true));

        Assert.Equal(
            [new PointerMoved(new Vector2(30, 300)), new PointerDown(new Vector2(30, 300), PointerButton.Left)],
            window.WaitForFrame());
    }

    [Fact]
    public void A_held_button_is_cancelled_when_the_window_loses_focus_and_its_release_is_ignored()
    {
        var window = Open("dummy");

        // Losing the focus must end the press before FocusLost is reported. The release that
        // follows no longer belongs to a press, so it must not add a PointerUp.
        Push(Button(down: true));
        Push(new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST } });
        Push(Button(down: false));

        Assert.Collection(
            window.WaitForFrame(),
            next => Assert.IsType<PointerDown>(next),
            next => Assert.IsType<PointerCanceled>(next),
            next => Assert.IsType<FocusLost>(next));
    }

    [Theory]
    [InlineData(16, 1)]
    [InlineData(70, 2)] // X11 events carry only the time of their frame.
    public void Two_clicks_with_the_same_time_count_once_unless_the_frame_was_long_enough_for_both(int frame, int clicks)
    {
        var input = new SdlInput();
        // The two calls set the start and end of a frame, here 16 or 70 ms apart. All four button
        // events then carry the end time, so only the length of the frame can tell a repeated
        // event from a real second click.
        input.BeginFrame(Time(1000));
        input.BeginFrame(Time(1000 + frame));
        foreach (var down in (bool[])[true, false, true, false])
        {
            var next = Button(down);
            next.button.timestamp = Time(1000 + frame);
            input.Add(next, height: 400, density: 1);
        }

        Assert.Equal((clicks, clicks), (input.Events.OfType<PointerDown>().Count(), input.Events.OfType<PointerUp>().Count()));

        // SDL timestamps are in nanoseconds, so 1000 ms become 1,000,000,000.
        static ulong Time(int milliseconds) => (ulong)milliseconds * 1_000_000;
    }

    SdlWindow Open(string driver)
    {
        // Must be set before the window is created, because SDL chooses its driver when video
        // starts.
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, driver);
        var window = new SdlWindow(new WindowOptions("Test", Size: new(640, 400), UseOpenGl: true));
        opened.Add(window);
        // Fetches and drops the events caused by opening, so that a test sees just those it pushes
        // itself.
        window.WaitForFrame();
        return window;
    }

    static SDL_Event Button(bool down) => new()
    {
        button = new()
        {
            type = down ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP,
            button = (byte)SDLButton.SDL_BUTTON_LEFT,
            clicks = 1,
            x = 30,
            y = 100,
        },
    };

    /// <summary>
    /// SDL copies the event into its queue, so a pointer to the parameter is enough although it is
    /// gone after the call.
    /// </summary>
    static unsafe void Push(SDL_Event next) => SDL_PushEvent(&next);

    sealed class OrangeNode : Node
    {
        protected override void OnDraw(DrawContext context) => context.Canvas.DrawPaint(Paints.Fill(SKColors.Orange));
    }
}
