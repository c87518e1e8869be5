/*
 * Shows four labelled pictures in a row: three surfaces with the same tile, each changed by an
 * animator, and one picture put together from two bitmaps. An animator works as a child of the
 * surface that it changes. The combined picture is computed once, when the row is created, and
 * doesn't move.
 */
namespace Gallery;

/// <summary>Pictures that slide and pulse, and two bitmaps that were combined and scaled down.</summary>
sealed class TextureEffects() : Entry("Elements")
{
    static readonly Picture tile = Pictures.Get("icons/gold");

    public override Node Create() => new Node { PinnedTo = Anchors.Fill, Children = [new NightSky(), CreateRow()] };

    /// <summary>
    /// The last animator names the property Glow as its target, and nameof keeps that name right
    /// when the property is renamed. Its colours differ only in alpha, from 0 to .7, so the gold
    /// fades in without changing its hue.
    /// </summary>
    static Row CreateRow() => new(40)
    {
        PinnedTo = Anchors.Center,
        Children =
        [
            CreateAnimated("Slides", new MaterialTextureOffset { Duration = 3, Speed = new(1, 1) }),
            CreateAnimated("Pulses", new MaterialPulsing { TypeOfAnimation = AnimationType.Ping, StartValue = SKColors.White, EndValue = Palette.Rim }),
            CreateAnimated("Glows once", new MaterialPulsing
            {
                TypeOfAnimation = AnimationType.Once, Duration = 2, Value = nameof(Surface.Glow),
                StartValue = Palette.Gold.MultiplyAlpha(0), EndValue = Palette.Gold.MultiplyAlpha(.7f),
            }),
            CreateLabelled("Two bitmaps, a quarter as large", new Image(CombineBitmaps()) { Size = new(320) }),
        ],
    };

    static Column CreateAnimated(string name, MaterialAnimator animator) => CreateLabelled(name, new Surface(tile) { Size = new(320), Children = [animator] });

    static Column CreateLabelled(string name, Node node) => new(16)
    {
        Children = [node, new DynamicFont(FontStyle.Description) { Text = name, MaxSize = new(320, 200), Horizontal = HorizontalAlignment.Center }],
    };

    /// <summary>
    /// The overlay of 256 is placed at 240 and ends at 496, inside the background of 512. Scaling
    /// to 128 then makes each side a quarter as long. The image is created while the small bitmap
    /// still exists, since the using declarations release it when the method returns.
    /// </summary>
    static Picture CombineBitmaps()
    {
        using var background = Draw("icons/portal", 512);
        using var overlay = Draw("icons/gold", 256);
        using var small = TextureScale.ScaleBilinear(TextureCombine.Combine(background, overlay, new(240, 240), mergeAlphaPixel: true), 128, 128);
        return Picture.FromImage(SKImage.FromBitmap(small));
    }

    /// <summary>
    /// Paints a picture into a new square bitmap. The bitmap belongs to the caller, who has to
    /// dispose it; only the canvas is released here.
    /// </summary>
    static SKBitmap Draw(string name, int size)
    {
        var bitmap = new SKBitmap(size, size);
        using var canvas = new SKCanvas(bitmap);
        Pictures.Get(name).Paint(canvas, SKRect.Create(size, size));
        return bitmap;
    }
}
