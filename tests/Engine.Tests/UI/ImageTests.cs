/*
 * Checks the size, fit, slicing, partial fill, tint and masking of images by reading single pixels
 * from a stage. The framed picture has a red border and a green centre, so a colour tells which
 * part of it landed at a point, and black means that nothing was drawn there. Color takes offsets
 * from the centre of the stage, where nodes without a position are shown.
 */
namespace Engine.Tests;

public sealed class ImageTests : IDisposable
{
    /// <summary>200 x 100: a red border of 10 around green.</summary>
    readonly Picture framed = Picture.Compose(new(200, 100), canvas =>
    {
        canvas.Clear(SKColors.Red);
        canvas.DrawRect(10, 10, 180, 80, Paints.Fill(SKColors.Lime));
    });
    readonly TestStage stage = new();

    public void Dispose()
    {
        // The stage goes first because its images still refer to the picture.
        stage.Dispose();
        framed.Dispose();
    }

    [Fact]
    public void An_image_keeps_its_aspect_ratio_unless_it_is_stretched()
    {
        Assert.Equal(new(200, 100), new Image(framed).Size);
        Assert.Equal(new(96, 48), new Image(framed) { Height = 48 }.Size);
        Assert.Equal(new(50, 25), new Image(framed) { Width = 50 }.Size);

        var image = stage.Show(new Image(framed) { Size = new(200, 200) });
        // By default the picture is shown at 200 x 100 within the square, so 70 above the centre
        // is empty. Stretched, its border is 20 high and begins at 80. With Cover it is drawn at
        // 400 x 200 and the sides are cut off, so there is green at -95 and nothing at -105.
        Assert.Equal((SKColors.Lime, SKColors.Black), (Color(0, 0), Color(0, 70)));
        image.Fit = PictureFit.Stretch;
        Assert.Equal((SKColors.Lime, SKColors.Red), (Color(0, 70), Color(0, 90)));
        image.Fit = PictureFit.Cover;
        Assert.Equal((SKColors.Lime, SKColors.Red, SKColors.Black), (Color(-95, 0), Color(0, 90), Color(-105, 0)));
    }

    [Fact]
    public void Nine_slice_borders_keep_their_width_and_FillAmount_shows_a_part_of_the_image()
    {
        var image = stage.Show(new Image(framed) { Size = new(600, 400), Slices = new(10) });
        // The border is still 10 wide at this size: the left edge is at -300, so -295 is red and
        // -285 green.
        Assert.Equal((SKColors.Red, SKColors.Lime), (Color(-295, 0), Color(-285, 0)));
        Assert.Equal((SKColors.Red, SKColors.Lime), (Color(0, 195), Color(0, 185)));
        image.FillAmount = .25f;
        // A quarter of 600 is 150, so the visible part ends at -150. Upwards, a quarter of 400 is
        // 100, counted from the bottom at -200, and it ends at -100.
        Assert.Equal((SKColors.Lime, SKColors.Black), (Color(-160, 0), Color(-140, 0)));
        image.FillDirection = FillDirection.Up;
        Assert.Equal((SKColors.Lime, SKColors.Black), (Color(0, -110), Color(0, -90)));
        image.Tint = new SKColor(0, 255, 255, 127);
        // The tint has about half opacity, so green over black comes out near 127.
        Assert.InRange(Color(0, -110).Green, 120, 135);
    }

    [Fact]
    public void A_mask_shows_its_children_only_where_it_is_opaque()
    {
        using var hole = Picture.Compose(new(100, 100), canvas => canvas.DrawRect(0, 0, 50, 100, Paints.Fill(SKColors.White)));
        stage.Show(new Mask(hole) { Size = new(100, 100), Children = [new Image(framed) { Size = new(300, 300), Fit = PictureFit.Stretch, Rotation = 180 }] });
        stage.Show(new Image(framed) { Position = new(300, 0) });
        // The mask is opaque in its left half. The second point lies in the transparent half and
        // the third outside the mask, though the larger child extends to both.
        Assert.Equal((SKColors.Lime, SKColors.Black, SKColors.Black), (Color(-25, 30), Color(25, 30), Color(-60, 0)));
        // A node beside the mask isn't affected by it.
        Assert.Equal(SKColors.Lime, Color(300, 0));
    }

    SKColor Color(float x, float y) => stage.ColorAt(new Vector2(960, 540) + new Vector2(x, y));
}
