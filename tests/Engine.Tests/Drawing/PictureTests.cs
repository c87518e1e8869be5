/*
 * Paints pictures on small bitmaps and counts or compares the pixels. The constructor writes a
 * valid SVG and two broken files to a folder below Pictures.Folder, where Pictures.Get finds them
 * by name, with an element's id after a #. Dispose deletes that folder again. Other tests build
 * pictures from SVG text or from a callback, whose calls are counted to tell rendering from reuse
 * of a cached image.
 */
using System.Globalization;
using System.Text;

namespace Engine.Tests;

public sealed class PictureTests : IDisposable
{
    /// <summary>
    /// The sizes matter to the tests: the file itself is a red area of 40 x 20, "half" fills the
    /// left half of its square, and "arm" reaches from -4 to 4 and from -2 to 18. The gradient
    /// stands outside the symbol that uses it.
    /// </summary>
    const string Sample = """
        <svg xmlns="http://www.w3.org/2000/svg" width="40" height="20" viewBox="0 0 40 20">
          <defs>
            <linearGradient id="sky"><stop offset="0" stop-color="#0000ff"/></linearGradient>
            <symbol id="half" viewBox="0 0 10 10"><rect width="5" height="10" fill="url(#sky)"/></symbol>
            <g id="arm"><rect x="-4" y="-2" width="8" height="20" fill="#ff0000"/></g>
          </defs>
          <rect width="40" height="20" fill="#ff0000"/>
        </svg>
        """;

    /// <summary>
    /// A fresh name per test keeps runs apart, also in whatever Pictures remembers by name.
    /// </summary>
    readonly string folder = "test" + Guid.NewGuid().ToString("N");
    readonly SKBitmap bitmap = new(80, 80);
    readonly SKCanvas canvas;

    public PictureTests()
    {
        canvas = new SKCanvas(bitmap);
        Directory.CreateDirectory(Path.Combine(Pictures.Folder, folder));
        File.WriteAllText(Path.Combine(Pictures.Folder, folder, "sample.svg"), Sample);
        // The cut falls inside the defs, so the root element is not closed and the XML is invalid.
        File.WriteAllText(Path.Combine(Pictures.Folder, folder, "truncated.svg"), Sample[..300]);
        File.WriteAllBytes(Path.Combine(Pictures.Folder, folder, "invalid.png"), [0x89, 0x50, 0x4E, 0x47, 1, 2, 3]);
    }

    public void Dispose()
    {
        Directory.Delete(Path.Combine(Pictures.Folder, folder), true);
        canvas.Dispose();
        bitmap.Dispose();
    }

    [Fact]
    public void Cropped_pieces_of_a_picture_together_look_like_the_whole()
    {
        using var whole = Picture.FromSvg("""<svg xmlns="http://www.w3.org/2000/svg" width="60" height="40"><path d="M5 5H55V12H25V35H8V20H5Z" shape-rendering="crispEdges" fill="#00ff00"/></svg>""")!;
        whole.Paint(canvas, SKRect.Create(60, 40));
        var expected = bitmap.Pixels;
        canvas.Clear(SKColors.Transparent);
        foreach (var left in (float[])[0, 20, 40])
        {
            using var piece = whole.Crop(SKRect.Create(left, 0, 20, 40));
            // A piece keeps its place in the whole: its bounds start at 0, 20 or 40, so painting
            // it there needs no translation. The crisp edges of the path allow an exact
            // comparison.
            piece.Paint(canvas, piece.Bounds);
        }
        Assert.Equal(expected, bitmap.Pixels);
    }

    [Fact]
    public void A_picture_as_large_as_a_window_is_drawn_without_seams()
    {
        using var drawing = Picture.FromSvg("""<svg xmlns="http://www.w3.org/2000/svg" width="900" height="700"><path d="M0 0H900V97H30V313H450V700H0Z" shape-rendering="crispEdges" fill="#00ff00"/></svg>""")!;
        using var shown = new SKBitmap(900, 700);
        using var expected = new SKBitmap(900, 700);
        using (var window = new SKCanvas(shown))
            drawing.Paint(window, drawing.Bounds);
        // PaintUncached gives the reference, drawn in one go at the same size.
        using (var paper = new SKCanvas(expected))
            drawing.PaintUncached(paper, drawing.Bounds);
        Assert.Equal(expected.Pixels, shown.Pixels);
    }

    [Fact]
    public void A_picture_wider_than_the_largest_cached_image_is_drawn_to_its_end()
    {
        using var drawing = Picture.FromSvg("<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"2500\" height=\"10\"><rect width=\"2500\" height=\"10\" fill=\"#00ff00\"/></svg>")!;
        using var shown = drawing.Crop(drawing.Bounds);
        // The picture is 5000 pixels wide at this scale. Its last 30 units fall on the canvas,
        // which makes 60 pixels, and the 20 pixels to the right of them must stay empty.
        canvas.Scale(2);
        shown.Paint(canvas, shown.Bounds with { Left = -2470, Right = 30 });
        var opaqueInside = Enumerable.Range(0, 60).Count(x => bitmap.GetPixel(x, 5).Alpha == 255);
        var paintedBeyondTheEnd = Enumerable.Range(60, 20).Count(x => bitmap.GetPixel(x, 5).Alpha > 0);
        Assert.Equal((60, 0), (opaqueInside, paintedBeyondTheEnd));
    }

    /// <summary>
    /// A pixel counts as painted if it is at least half opaque, so soft edges count about once.
    /// </summary>
    int CountPaintedPixels() => bitmap.Pixels.Count(pixel => pixel.Alpha > 127);

    [Theory]
    [InlineData("missing")]
    [InlineData("truncated")]
    [InlineData("invalid")]
    [InlineData("sample#missing")]
    [InlineData("../../secret")]
    public void A_missing_or_broken_picture_is_logged_once_and_drawn_as_a_placeholder(string name)
    {
        // The name with dots leads out of the pictures folder and must end in the placeholder like
        // the others.
        name = $"{folder}/{name}";
        using var log = new LogRecorder();
        var picture = Pictures.Get(name);
        // The second request for the same name must not add another line to the log.
        Pictures.Get(name).Paint(canvas, SKRect.Create(80, 80));

        Assert.True(picture.IsMissing);
        Assert.Equal(LogLevel.Error, Assert.Single(log.Lines, line => line.Text.Contains(name)).Level);
        Assert.True(CountPaintedPixels() > 1000);
    }

    [Fact]
    public void A_vector_picture_is_sharp_at_any_size()
    {
        var picture = Pictures.Get(folder + "/sample");
        // The sides come to 10, 16.5 and 21 pixels. MathF.Round takes halves to the even number,
        // so 16.5 becomes 16 and 256 pixels are expected.
        foreach (var (scale, side) in new[] { (1f, 10f), (0.5f, 33f), (3f, 7f) })
        {
            canvas.ResetMatrix();
            canvas.Scale(scale);
            for (var frame = 0; frame < 5; frame++)
            {
                canvas.Clear();
                // The position is a fraction on purpose. Without snapping to whole pixels the
                // edges would be half transparent, which the next line rules out. The drawing is
                // also stretched from 2:1 to a square.
                picture.Paint(canvas, SKRect.Create(2.3f, 3.7f, side, side));
                Assert.DoesNotContain(bitmap.Pixels, pixel => pixel.Alpha is > 0 and < 255);
                Assert.Equal(MathF.Round(side * scale) * MathF.Round(side * scale), CountPaintedPixels());
            }
        }
    }

    [Fact]
    public void A_rotated_picture_is_cached_and_looks_the_same()
    {
        using var whole = Picture.FromSvg(Sample)!;
        using var upright = SKImage.Create(new SKImageInfo(40, 20));
        using var cache = new RotatedImageCache(new ImageCacheBudget(1 << 20, TimeProvider.System));
        var frames = new List<SKColor[]>();
        var rotated = new List<SKImage?>();
        for (var frame = 1; frame <= 8; frame++)
        {
            CurrentFrame.Begin(frame, onGraphicsCard: false);
            canvas.Clear();
            // The angle on the canvas stays the same in all frames, so their pixels can be
            // compared. The changing angle further down concerns the separate cache alone.
            canvas.SetMatrix(SKMatrix.CreateRotationDegrees(-20, 30.3f, 35.6f));
            whole.Paint(canvas, SKRect.Create(10, 20, 40, 20));
            frames.Add(bitmap.Pixels);

            // The angles are 1, 2, 3 and then 4 for the rest. The cache returns nothing in frames
            // 4 and 5, and an image from frame 6 on.
            var transform = ImageTransform.Create(SKMatrix.CreateRotationDegrees(frame < 4 ? frame : 4), whole.Bounds, out _);
            rotated.Add(cache.Find(transform, upright));
            // A second request in the same frame gives the same answer, so it does not count as
            // another frame at rest.
            Assert.Same(rotated[^1], cache.Find(transform, upright));
            CurrentFrame.End();
        }
        // No image is cached while the picture swings.
        Assert.Equal([false, false, false, false, false, true, true, true], rotated.Select(image => image is not null));
        // The first two frames draw the vectors, the next two rotate an image, and the others copy the cached one.
        Assert.Equal(0, frames[2..].Max(pixels => Differences(frames[2], pixels)));

        // Small rounding differences are allowed. Red is compared only where alpha is above 100,
        // because the colour of fainter pixels is stored too coarsely.
        static int Differences(SKColor[] first, SKColor[] second) =>
            first.Zip(second).Count(pair =>
                Math.Abs(pair.First.Alpha - pair.Second.Alpha) > 3
                || pair.First.Alpha > 100 && Math.Abs(pair.First.Red - pair.Second.Red) > 3);
    }

    [Theory]
    [InlineData("")]
    [InlineData("sv-SE")] // Swedish has another minus sign.
    public void An_element_of_an_SVG_file_can_be_loaded_as_a_picture_of_its_own(string culture)
    {
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo(culture);
        // The symbol's 10 units are drawn 20 pixels wide, so its blue half ends at x = 10: the
        // pixel at 5 is blue and the one at 15 empty. The blue also proves that the gradient from
        // outside the symbol was found.
        var symbol = Pictures.Get(folder + "/sample#half");
        symbol.Paint(canvas, SKRect.Create(20, 20));
        Assert.Equal(new SKRect(0, 0, 10, 10), symbol.Bounds);
        Assert.Equal(SKColors.Blue, bitmap.GetPixel(5, 10));
        Assert.Equal(0, bitmap.GetPixel(15, 10).Alpha);

        // A group has no view box, so its bounds must come from its content. The tolerance leaves
        // room for a margin.
        var bounds = Pictures.Get(folder + "/sample#arm").Bounds;
        Assert.Equal(-4, bounds.Left, 1.5f);
        Assert.Equal(18, bounds.Bottom, 1.5f);
    }

    [Theory]
    [InlineData(FillDirection.Right, 0, 40)]
    [InlineData(FillDirection.Left, 79, 40)]
    [InlineData(FillDirection.Down, 40, 0)]
    [InlineData(FillDirection.Up, 40, 79)]
    [InlineData(FillDirection.Clockwise, 60, 5)]
    [InlineData(FillDirection.CounterClockwise, 20, 5)]
    public void A_partial_fill_covers_the_given_fraction_in_the_given_direction(FillDirection direction, int firstX, int firstY)
    {
        foreach (var amount in new[] { 0f, 0.25f, 0.7f, 1f })
        {
            canvas.Clear();
            canvas.Save();
            canvas.ClipPart(SKRect.Create(80, 80), direction, amount);
            canvas.Clear(SKColors.White);
            canvas.Restore();
            // The canvas has 6400 pixels, so .7 should cover 4480. Slanted edges of the circular
            // fills may shift that by up to 100.
            Assert.Equal(amount * 6400, CountPaintedPixels(), 100f);
            // The given pixel lies where the fill begins, so it is painted at a quarter already,
            // but not at zero. This tells opposite directions apart, which cover equally many
            // pixels.
            Assert.Equal(amount > 0, bitmap.GetPixel(firstX, firstY).Alpha > 0);
        }
    }

    [Fact]
    public void Drawing_inside_a_mask_changes_only_its_opaque_pixels()
    {
        canvas.Clear(SKColors.Green);
        // The mask is 40 x 40, but its symbol is opaque in the left half only, so 20 x 40 pixels
        // turn white. They are counted after the scope has ended.
        using (Pictures.Get(folder + "/sample#half").Mask(canvas, SKRect.Create(10, 10, 40, 40)))
            canvas.Clear(SKColors.White);
        Assert.Equal(20 * 40, bitmap.Pixels.Count(pixel => pixel == SKColors.White));
        Assert.Equal(80 * 80 - 20 * 40, bitmap.Pixels.Count(pixel => pixel == SKColors.Green));
    }

    [Fact]
    public void Dissolving_removes_more_pixels_the_higher_the_amount()
    {
        var remaining = new List<int>();
        foreach (var amount in new[] { 0f, 0.25f, 0.5f, 0.75f, 1f })
        {
            canvas.Clear();
            using (DissolveScope.Begin(canvas, SKRect.Create(80, 80), amount, SKColors.Gold))
                canvas.Clear(SKColors.White);
            remaining.Add(CountPaintedPixels());
        }
        Assert.Equal(6400, remaining[0]);
        Assert.Equal(0, remaining[^1]);
        // Distinct drops equal counts, so the sequences match only if each amount leaves strictly
        // fewer pixels than the one before.
        Assert.Equal(remaining.OrderDescending().Distinct(), remaining);
    }

    [Fact]
    public void A_disposed_picture_draws_nothing_and_unreadable_bytes_return_null()
    {
        var picture = Picture.FromSvg(Sample);
        Assert.NotNull(picture);
        picture.Dispose();
        picture.Paint(canvas, SKRect.Create(80, 80));
        Assert.Equal(0, CountPaintedPixels());
        Assert.Null(Picture.FromBytes([1, 2, 3]));
        // FromBytes does not take SVG text, even if it is valid.
        Assert.Null(Picture.FromBytes(Encoding.UTF8.GetBytes(Sample)));
        Assert.Null(Picture.FromBytes([]));
    }

    [Fact]
    public void A_picture_of_constant_size_is_drawn_from_the_cache()
    {
        var drawn = 0;
        using var picture = Picture.Compose(new(100, 100), _ => drawn++);
        for (var frame = 0; frame < 50; frame++)
        {
            picture.Paint(canvas, SKRect.Create(30, 30));
            picture.Paint(canvas, SKRect.Create(60, 60), SKColors.Red);
        }
        // The 100 paints use two sizes, so at least two renderings are needed. A few more are
        // tolerated before the cache takes over.
        Assert.InRange(drawn, 2, 6);

        // By now the image is cached, and painting it again must not allocate memory.
        Assert.Equal(0, Allocations.Measure(() => picture.Paint(canvas, SKRect.Create(60, 60), SKColors.Red)));
    }

    [Fact]
    public void A_growing_picture_is_scaled_from_the_cache_and_rendered_sharply_when_it_stops()
    {
        var drawn = 0;
        using var stripes = Picture.Compose(new(1200, 800), paper =>
        {
            drawn++;
            // Stripes of one pixel with gaps of one pixel blur at once if they are scaled. At full
            // size they give 600 x 800 white pixels.
            for (var x = 0; x < 1200; x += 2)
                paper.DrawRect(x, 0, 1, 800, Paints.Fill(SKColors.White));
        });
        using var stage = new TestStage();
        var image = stage.Show(new Image(stripes) { Scale = new(.6f) });
        for (var scale = 60; scale <= 100; scale++)
        {
            image.Scale = new(scale / 100f);
            stage.Step();
        }
        // After the movement one sharp frame follows, and none after it.
        stage.Step(5);
        // The 41 steps of growth and the sharp frame at the end share at most four renderings.
        Assert.InRange(drawn, 1, 4);
        var shown = stage.Window.ShownFrames;
        // Nothing changes any more, so these steps must not show another frame.
        stage.Step(5);
        Assert.Equal(shown, stage.Window.ShownFrames);
        using var last = stage.Window.Snapshot()!;
        using var picture = SKBitmap.FromImage(last);
        Assert.Equal(600 * 800, picture.Pixels.Count(pixel => pixel == SKColors.White));
        // A value between black and white would come from a scaled image.
        Assert.DoesNotContain(picture.Pixels, pixel => pixel.Red is > 0 and < 255);
    }
}
