/*
 * Checks bitmap helpers, animated materials, button colours and the reuse of list rows. The bitmap
 * tests work on small images whose pixels can be calculated by hand. The others put nodes on the
 * stage, let frames or time pass, and then read the drawn colour or the state of the nodes.
 */
namespace Brindlefog.Tests;

public sealed class TextureTests : IDisposable
{
    readonly TestStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(false, 64, 0)]
    [InlineData(true, 207, 191)]
    public void Combine_draws_one_bitmap_onto_another_with_or_without_blending(bool merges, int alpha, int blue)
    {
        using var background = CreateBitmap(4, 4, SKColors.Blue);
        using var overlay = CreateBitmap(2, 2, new SKColor(255, 0, 0, 64));
        // The overlay covers pixels 1 to 2 in both directions. Without blending its pixels replace
        // the blue ones, giving alpha 64 and blue 0. With blending, blue is 255 * (1 - 64/255) =
        // 191, and alpha is mixed like a colour channel: 64 * 64/255 + 191, about 207.
        TextureCombine.Combine(background, overlay, new(1, 1), merges);
        Assert.Equal(SKColors.Blue, background.GetPixel(0, 0));
        Assert.Equal((alpha, blue), (background.GetPixel(1, 1).Alpha, background.GetPixel(2, 2).Blue));
        Assert.Equal(64, overlay.GetPixel(0, 0).Alpha);
    }

    [Fact]
    public void Point_and_bilinear_downscaling_both_start_at_the_upper_left_pixel()
    {
        using var source = new SKBitmap(new SKImageInfo(4, 4, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        // Red is 16 times the pixel's index, so a result tells which pixels it came from.
        for (var i = 0; i < 16; i++)
            source.SetPixel(i % 4, i / 4, new SKColor((byte)(i * 16), 0, 0));
        using var points = TextureScale.ScalePoint(source, 2, 2);
        using var smooth = TextureScale.ScaleBilinear(source, 2, 2);
        // Point scaling takes columns and rows 0 and 2, which are the pixels 0, 2, 8 and 10.
        Assert.Equal([0, 2 * 16, 8 * 16, 10 * 16], points.Pixels.Select(pixel => (int)pixel.Red));
        // Bilinear scaling steps by (4 - 1) / 2 = 1.5 pixels. The second sample is 1.5 * 16 = 24,
        // the one a row below is 6 * 16 = 96, and the last 7.5 * 16 = 120.
        Assert.Equal([0, 24, 96, 120], smooth.Pixels.Select(pixel => (int)pixel.Red));
    }

    /// <summary>
    /// With a duration of 2, Loop at 5 is 2.5 rounds in and gives .5. Ping at 3 is halfway back,
    /// and at 4.5 it runs forward again at .25. Once stays at 1 after its end.
    /// </summary>
    [Theory]
    [InlineData(AnimationType.Loop, 5, .5f)]
    [InlineData(AnimationType.Ping, 1, .5f)]
    [InlineData(AnimationType.Ping, 3, .5f)]
    [InlineData(AnimationType.Ping, 4.5f, .25f)]
    [InlineData(AnimationType.Once, 7, 1)]
    public void A_texture_animation_loops_or_reverses_or_stops_according_to_its_type(AnimationType type, float timer, float factor) =>
        Assert.Equal(factor, new MaterialTextureOffset { Duration = 2, TypeOfAnimation = type, CurrentTimer = timer }.GetFactor(), .001f);

    [Fact]
    public void A_surface_animates_its_tint_and_its_texture_offset()
    {
        using var texture = CreateBitmap(100, 100, SKColors.White);
        texture.Erase(SKColors.Black, new SKRectI(50, 0, 100, 100));
        using var picture = Picture.FromImage(SKImage.FromBitmap(texture));
        var surface = stage.Show(new Surface(picture)
        {
            Size = new(400),
            Children =
            [
                new MaterialTextureOffset { TypeOfAnimation = AnimationType.Once, Speed = new(.5f, 0) },
                new MaterialPulsing { TypeOfAnimation = AnimationType.Once, Curve = _ => 1.3f, StartValue = SKColors.Blue, EndValue = SKColors.Red },
            ],
        });
        // The point must show the white half at first, as a tint can't colour black. The moving
        // offset then brings the black half there.
        var position = surface.CanvasCenter + new Vector2(25, 25);
        // The curve returns 1.3, beyond the end value, and the tint must still be plain red.
        Assert.Equal(SKColors.Red, stage.ColorAt(position));
        stage.Wait(1.1);
        Assert.Equal(SKColors.Black, stage.ColorAt(position));
    }

    [Fact]
    public void A_button_has_a_colour_for_each_state()
    {
        var button = stage.Show(new PlainButton { Size = new(100), Children = [new Image { Size = new(100) }] });
        button.SetColor(SKColors.Red);
        var colors = button.FindDescendants<ColorBlock>().Single();
        Assert.Equal((SKColors.Red, new SKColor(255, 114, 114), new SKColor(178, 0, 0)), (colors.Normal, colors.Highlighted, colors.Pressed));
        stage.Press(button);
        stage.Step(2);
        Assert.Equal(colors.Pressed, button.FindDescendants<Image>().Single().Tint);
    }

    [Fact]
    public void List_rows_are_reused_and_a_new_scale_animation_replaces_the_running_one()
    {
        var (parent, rows, created) = (stage.Show(new Node()), new List<Node>(), 0);
        // Five rows are created. The next call needs three and keeps the other two inactive, so
        // the last one can reuse a row for its fourth entry and only drops the fifth. That is why
        // created stays at 5.
        Fill(5, keepsSurplus: false);
        Fill(3, keepsSurplus: true);
        Assert.Equal((5, 5, 3), (rows.Count, created, parent.Children.Count(row => row.Active)));
        Fill(4, keepsSurplus: false);
        Assert.Equal((4, 5, "3"), (rows.Count, created, rows[3].Name));

        var ends = 0;
        // If the replaced animation still finished, its callback would add 100 to the count.
        parent.FadeScaling(3, 1, () => ends += 100);
        stage.Wait(.5);
        parent.FadeScaling(.5f, 1, () => ends++, fadeAlpha: .2f);
        stage.Wait(2);
        Assert.Equal((1, .5f), (ends, parent.Scale.X));
        Assert.Equal(.2f, parent.Alpha, .001f);

        void Fill(int count, bool keepsSurplus) => UiExtensions.UpdateUiList(
            () => new Node(), parent, Enumerable.Range(0, count), rows, (row, number, _) => row.Name = $"{number}", _ => created++, keepsSurplus);
    }

    static SKBitmap CreateBitmap(int width, int height, SKColor color)
    {
        // Unpremultiplied pixels keep a red of 255 beside an alpha of 64 without rounding.
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        bitmap.Erase(color);
        return bitmap;
    }

    sealed class PlainButton : Button;
}
