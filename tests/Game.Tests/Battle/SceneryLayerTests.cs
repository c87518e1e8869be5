namespace Brindlefog.Tests;

public sealed class SceneryLayerTests
{
    /// <summary>The ground is continued as a mirror image, and the camera can stop between two pixels at the seam.</summary>
    [Theory]
    [InlineData(-298)]
    [InlineData(2218)]
    public void There_is_no_transparent_gap_between_the_ground_and_its_mirror_image(float edge)
    {
        const int Middle = 100, Row = 60;
        const float Scale = .7f;
        var ground = new SceneryLayer(new("ground"), "fight/field-swamp#ground", isFar: false);
        using var bitmap = new SKBitmap(2 * Middle, 2 * Row);
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(Middle + .5f, Row);
        canvas.Scale(Scale);
        canvas.Translate(-edge, -800);
        ground.Draw(canvas, 0, new(), 0, Scale, isCameraAtRest: false);
        Assert.All(Enumerable.Range(0, bitmap.Width), x => Assert.Equal(255, bitmap.GetPixel(x, Row).Alpha));
    }
}
