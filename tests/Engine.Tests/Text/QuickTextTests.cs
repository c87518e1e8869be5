/*
 * Compares QuickText, which paints numbers without allocating, with TextLayout, which serves as
 * the reference for how they should look. Both paint with the same style, including an outline and
 * centering, into areas of the same size.
 */
namespace Engine.Tests;

public class QuickTextTests
{
    static readonly TextStyle Style = new()
    {
        Size = 40,
        Weight = 800,
        Outline = new TextOutline(SKColors.Black, 8),
        Horizontal = HorizontalAlignment.Center,
        Vertical = VerticalAlignment.Middle,
    };

    [Fact]
    public void A_number_looks_the_same_as_with_TextLayout()
    {
        using var quick = new SKBitmap(200, 60);
        using var laidOut = new SKBitmap(200, 60);
        using (var canvas = new SKCanvas(quick))
            QuickText.Get(Style).Paint(canvas, -1250, SKRect.Create(200, 60));
        using (var canvas = new SKCanvas(laidOut))
            TextLayout.Get("-1250", Style, 200, 60).Paint(canvas);
        // Edges may be smoothed differently, so up to 20 of the 12,000 pixels may differ clearly
        // in red.
        var different = quick.Pixels.Zip(laidOut.Pixels).Count(pair => Math.Abs(pair.First.Red - pair.Second.Red) > 64);
        Assert.InRange(different, 0, 20);
        // Two empty bitmaps would also be equal, so this makes sure that something was painted.
        Assert.Contains(SKColors.White, quick.Pixels);
    }

    [Fact]
    public void A_new_number_in_every_frame_allocates_nothing()
    {
        using var surface = SKSurface.Create(new SKImageInfo(200, 60));
        // These numbers contain all ten digits, so whatever is prepared once per digit exists
        // before the measurement.
        for (var number = 1234567890; number < 1234567900; number++)
            QuickText.Get(Style).Paint(surface.Canvas, number, SKRect.Create(200, 60));
        Assert.Equal(0, Allocations.Measure(() =>
        {
            for (var number = 0; number < 50; number++)
                QuickText.Get(Style).Paint(surface.Canvas, number, SKRect.Create(200, 60), SKColors.Red, 0.5f);
        }));
    }
}
