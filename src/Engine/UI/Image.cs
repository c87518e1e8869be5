namespace Engine;

/// <summary>
/// Shows a picture, by default at its original size. If only the width or height is set, the aspect ratio is kept. It doesn't
/// dispose the picture.
/// </summary>
public class Image : Node
{
    public Image(Picture? picture = null) => Picture = picture;

    /// <param name="name">A picture of the game's content, such as "icons/gold".</param>
    public Image(string name) => Picture = Pictures.Get(name);

    public Picture? Picture { get; set => SetAndRemeasure(ref field, value); }

    public PictureFit Fit { get; set => SetAndRedraw(ref field, value); }

    /// <summary>The borders that aren't stretched with the picture (nine-slice scaling).</summary>
    public EdgeInsets? Slices { get; set => SetAndRedraw(ref field, value); }

    /// <summary>Multiplied with the colours of the picture.</summary>
    public SKColor Tint { get; set => SetAndRedraw(ref field, value); } = SKColors.White;

    /// <summary>Replaces the colour of <see cref="Tint"/>: one of <see cref="ColorFilters"/>, such as grey or a silhouette.</summary>
    public SKColorFilter? Filter { get; set => SetAndRedraw(ref field, value); }

    /// <summary>How much of the picture is shown, from 0 to 1.</summary>
    public float FillAmount { get; set => SetAndRedraw(ref field, Math.Clamp(value, 0, 1)); } = 1;

    /// <summary>The direction in which the picture grows with <see cref="FillAmount"/>.</summary>
    public FillDirection FillDirection { get; set => SetAndRedraw(ref field, value); }

    protected override Vector2 MeasureContent(float width)
    {
        if (Picture is not { } picture)
            return Vector2.Zero;
        var size = picture.Size;
        if (HasDefiniteWidth && !HasDefiniteHeight)
            return size * (width / size.X);
        return HasDefiniteHeight && !HasDefiniteWidth ? size * (SizeDelta.Y / size.Y) : size;
    }

    protected override void OnDraw(DrawContext context)
    {
        if (Picture is null || FillAmount <= 0)
            return;
        var canvas = context.Canvas;
        var box = SKRect.Create(Size.X, Size.Y);
        if (FillAmount >= 1 && Fit != PictureFit.Cover)
        {
            Paint(Picture, canvas, box, context.Alpha);
            return;
        }
        // PictureFit.Cover reaches beyond the node.
        canvas.Save();
        canvas.ClipPart(box, FillDirection, FillAmount);
        Paint(Picture, canvas, box, context.Alpha);
        canvas.Restore();
    }

    void Paint(Picture picture, SKCanvas canvas, SKRect box, float alpha)
    {
        alpha *= Tint.Alpha / 255f;
        var filter = Filter ?? ColorFilters.Tint(Tint);
        if (Slices is { } slices)
            picture.PaintSliced(canvas, box, slices, alpha, filter);
        else if (Fit == PictureFit.Within)
            picture.PaintWithin(canvas, box, alpha, filter);
        else if (Fit == PictureFit.Cover)
            picture.PaintCovering(canvas, box, alpha, filter);
        else
            picture.Paint(canvas, box, alpha, filter);
    }
}
