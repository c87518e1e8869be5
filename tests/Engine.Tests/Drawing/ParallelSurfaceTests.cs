/*
 * Checks that a ParallelSurface gives the same pixels as a plain canvas. Begin returns a canvas
 * that takes the drawing commands, and Paint then writes the frame into the memory of the bitmap.
 * CountDifferentPixels runs one paint action both ways and counts the deviations. The remaining
 * tests drive the surface directly, to cover an abandoned frame and a thread pool without free
 * threads.
 */
namespace Engine.Tests;

public sealed class ParallelSurfaceTests : IDisposable
{
    static readonly SKImageInfo info = new(400, 700);

    readonly SKBitmap bitmap = new(info);
    readonly ParallelSurface surface;
    readonly DeferredBlits deferredBlits = new();
    /// <summary>
    /// Raised whenever a paint action begins a frame. The action runs twice per comparison, so both
    /// runs get numbers of their own.
    /// </summary>
    long frame;

    public ParallelSurfaceTests() => surface = new(info, bitmap.GetPixels(), bitmap.RowBytes);

    public void Dispose()
    {
        // The surface writes to the bitmap's pixels, so it has to go first.
        surface.Dispose();
        bitmap.Dispose();
    }

    [Fact]
    public void A_frame_painted_in_parallel_looks_the_same_even_if_its_pictures_are_already_disposed() => Assert.Equal(0, CountDifferentPixels(canvas =>
    {
        CurrentFrame.Begin(++frame, onGraphicsCard: false);
        canvas.SaveLayer(info.Rect, Paints.Fill(SKColors.White.MultiplyAlpha(.6f)));
        for (var i = 0; i < 12; i++)
        {
            // The sum leaves the alpha byte alone: at i = 11 it is 0xffb0dc40.
            var bottomColor = new SKColor((uint)(0xff000040 + i * 0x101400));
            // Disposed at the end of each turn, before surface.Paint runs, so the recorded frame
            // must not depend on the picture still being alive.
            using var sign = Picture.Compose(
                new(180, 90), sign => sign.DrawOval(90, 45, 88, 43, Paints.VerticalGradient(SKColors.Orange, bottomColor, 0, 90)));
            canvas.Save();
            canvas.Translate(100 + i % 2 * 90.3f, i * 50.7f);
            canvas.RotateDegrees(i * 7);
            sign.Paint(canvas, sign.Bounds, alpha: .8f);
            canvas.Restore();
        }
        canvas.Restore();
        canvas.Translate(33.3f, 120.2f);
        TextLayout.Get("Nobody is awake at the mill.", new TextStyle { Size = 61 }, 300).Paint(canvas);
        CurrentFrame.End();
    }));

    [Fact]
    public void Figures_look_the_same_when_their_buffer_is_full_in_the_middle_of_a_frame()
    {
        using var folder = new FigureFolder();
        var tom = folder.Tom();
        Assert.Equal(0, CountDifferentPixels(canvas =>
        {
            CurrentFrame.Begin(++frame, onGraphicsCard: false);
            // The figures overlap and differ in angle and tint, so a lost or reordered one would
            // change pixels.
            for (var i = 0; i < 40; i++)
            {
                canvas.Save();
                canvas.Translate(200, 600 - i * 7.7f);
                canvas.RotateDegrees(i * 9);
                canvas.Scale(18);
                tom.Tint = SKColors.White.Lerp(SKColors.Navy, i / 40f);
                tom.Draw(canvas, .7f);
                canvas.Restore();
            }
            CurrentFrame.End();
        }));
    }

    /// <summary>A few grains may be rounded differently, but no edge of a strip may show.</summary>
    [Fact]
    public void A_dissolving_shape_painted_in_parallel_has_no_seams()
    {
        var box = SKRect.Create(20, 30, 360, 640);
        Assert.InRange(CountDifferentPixels(canvas =>
        {
            using (DissolveScope.Begin(canvas, box, .4f, SKColors.Yellow))
                canvas.DrawOval(box, Paints.Fill(SKColors.Teal));
        }), 0, info.Width * info.Height / 100);
    }

    [Fact]
    public void An_unfinished_frame_leaves_nothing_in_the_next_one()
    {
        // This frame is begun but not painted. If its clip survived, the blue area starting at 200
        // would be cut off, and if its scale did, the area would start at 400. The orange square
        // would show at (5, 5).
        var canvas = surface.Begin();
        canvas.ClipRect(SKRect.Create(100, 100));
        canvas.Scale(2);
        canvas.DrawRect(0, 0, 10, 10, Paints.Fill(SKColors.Orange));

        surface.Begin().DrawRect(SKRect.Create(200, 0, 200, 700), Paints.Fill(SKColors.Navy));
        surface.Paint();
        Assert.Equal([default, SKColors.Navy, SKColors.Navy], [bitmap.GetPixel(5, 5), bitmap.GetPixel(200, 0), bitmap.GetPixel(399, 699)]);
    }

    /// <summary>Background work may occupy the whole thread pool at that moment.</summary>
    [Fact]
    public async Task Painting_a_frame_does_not_wait_for_a_busy_thread_pool()
    {
        using var isPainted = new ManualResetEventSlim();
        // These tasks block their pool threads until the event is set. A Paint that needed a pool
        // thread to finish would hang.
        var background = Enumerable.Range(0, 300).Select(_ => Task.Factory.StartNew(
            isPainted.Wait, CancellationToken.None, TaskCreationOptions.PreferFairness, TaskScheduler.Default)).ToArray();
        surface.Begin().Clear(SKColors.Navy);
        var painter = new Thread(surface.Paint);
        painter.Start();
        var wasInTime = painter.Join(TimeSpan.FromSeconds(10));
        // Set before the assertion, so that the tasks and the painter can end even if the time was
        // exceeded.
        isPainted.Set();
        await Task.WhenAll(background);
        painter.Join();
        Assert.True(wasInTime);
    }

    /// <summary>
    /// The action must be repeatable, because it runs once on the surface and once on an ordinary
    /// canvas. Only the first run is enclosed by deferredBlits, so the second shows the result
    /// without deferring.
    /// </summary>
    int CountDifferentPixels(Action<SKCanvas> paint)
    {
        deferredBlits.Begin();
        paint(surface.Begin());
        deferredBlits.Finish();
        surface.Paint();
        using var expected = new SKBitmap(info);
        using (var canvas = new SKCanvas(expected))
            paint(canvas);
        // Two empty pictures would be equal too, so the expected one must be rich in colours.
        Assert.True(expected.Pixels.Distinct().Count() > 100);
        return expected.Pixels.Zip(bitmap.Pixels).Count(pair => pair.First != pair.Second);
    }
}
