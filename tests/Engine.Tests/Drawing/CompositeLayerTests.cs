/*
 * Compares CompositeLayer with plain Skia drawing. The same two parts of one sheet are painted on
 * two equal bitmaps, once with DrawImage and once through Begin, Blit and Paint of a layer, and
 * the pixels are compared. A second test covers the case in which Begin returns null.
 */
namespace Engine.Tests;

public class CompositeLayerTests
{
    const int Side = 160;

    /// <summary>Two parts side by side on one sheet: a half transparent frame and a disc.</summary>
    static readonly SKRectI frame = SKRectI.Create(0, 0, 60, 40), disc = SKRectI.Create(60, 0, 40, 40);

    [Theory]
    [InlineData(0, 1, 1)]
    [InlineData(4, 1, 1)]
    [InlineData(90, 1, 1)]
    [InlineData(-135, -1.3f, 1.3f)]
    [InlineData(200, .6f, 1.7f)]
    public void Images_in_a_composite_layer_look_the_same_as_drawn_directly_on_the_canvas(float degrees, float scaleX, float scaleY)
    {
        using var sheet = SKSurface.Create(new SKImageInfo(100, 40));
        sheet.Canvas.DrawRect(8, 8, 40, 24, Paints.Stroke(new SKColor(0x8033cc99), 8));
        sheet.Canvas.DrawCircle(80, 20, 18, Paints.Fill(SKColors.Orange));
        using var image = sheet.Snapshot();
        // The pixmap points into the image's memory, so the image must outlive the blits.
        using var pixels = image.PeekPixels();
        // Part of the disc lies outside the canvas.
        var frameMatrix = SKMatrix.CreateTranslation(70.3f, 80.6f)
            .PreConcat(SKMatrix.CreateRotationDegrees(degrees))
            .PreConcat(SKMatrix.CreateScale(scaleX, scaleY));
        // PostConcat moves the disc in canvas coordinates, after rotation and scaling, so its
        // distance from the frame stays (60, 20) at any angle.
        var discMatrix = frameMatrix.PostConcat(SKMatrix.CreateTranslation(60, 20));

        var expected = Paint(canvas =>
        {
            foreach (var (part, matrix) in new[] { (frame, frameMatrix), (disc, discMatrix) })
            {
                canvas.SetMatrix(matrix);
                canvas.DrawImage(image, part, SKRect.Create(part.Width, part.Height), new SKSamplingOptions(SKFilterMode.Linear), Paints.Fill(SKColors.White));
            }
        });
        var actual = Paint(canvas =>
        {
            var layer = CompositeLayer.Begin(canvas, SKRect.Create(-300, -300, 900, 900))!;
            layer.Blit(pixels, frame, frameMatrix);
            layer.Blit(pixels, disc, discMatrix);
            layer.Paint(canvas, Paints.Fill(SKColors.White));
        });
        // The largest difference of one channel counts, not an average, so a single wrong pixel
        // fails the test. Up to 12 of 255 is accepted as rounding.
        Assert.InRange(expected.Zip(actual).Max(pair => Difference(pair.First, pair.Second)), 0, 12);
    }

    [Fact]
    public void No_layer_is_created_for_images_outside_the_clip()
    {
        using var surface = SKSurface.Create(new SKImageInfo(Side, Side));
        surface.Canvas.ClipRect(SKRect.Create(50, 50, 20, 20));
        // The clip spans 50 to 70 on the x axis. The first rectangle starts at 80 and misses it,
        // the second starts at 60 and overlaps it by 10.
        Assert.Null(CompositeLayer.Begin(surface.Canvas, SKRect.Create(80, 50, 40, 40)));
        Assert.NotNull(CompositeLayer.Begin(surface.Canvas, SKRect.Create(60, 50, 40, 40)));
    }

    static SKColor[] Paint(Action<SKCanvas> paint)
    {
        using var bitmap = new SKBitmap(Side, Side);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Navy);
        paint(canvas);
        return bitmap.Pixels;
    }

    /// <summary>
    /// Alpha is left out, because both bitmaps start with an opaque colour.
    /// </summary>
    static int Difference(SKColor one, SKColor other) =>
        Math.Max(Math.Abs(one.Red - other.Red), Math.Max(Math.Abs(one.Green - other.Green), Math.Abs(one.Blue - other.Blue)));
}
