namespace Brindlefog.Framework;

/// <summary>A bar that is golden while it fills and green when it is full.</summary>
public class ProgressBar : Node
{
    const float Inset = 9;

    readonly DynamicFont label;
    Animation? filling;
    float shownFraction;

    /// <param name="fraction">From 0 to 1.</param>
    /// <param name="text">Translated already.</param>
    public ProgressBar(float fraction = 0, string text = "")
    {
        Height = 56;
        MinSize = new(200, 0);
        Add(label = new DynamicFont(FontStyle.Button) { FontSize = 32, PinnedTo = Anchors.Center, Text = text });
        Fraction = shownFraction = fraction;
    }

    /// <summary>From 0 to 1. The bar moves there quickly, or at once while it is inactive.</summary>
    public float Fraction
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            filling?.Stop();
            if (IsActiveInTree)
                filling = Tween.To(() => shownFraction, SetShownFraction, field, .3, node: this);
            else
                SetShownFraction(field);
        }
    }

    /// <summary>What the fraction will be after a gain, from 0 to 1. The gain is shown in green behind the gold.</summary>
    public float PreviewFraction { get; set => SetAndRedraw(ref field, Math.Clamp(value, 0, 1)); }

    public LocalizedText Label => label;

    public string Text { get => label.Text; set => label.Text = value; }

    public float? TextSize { get => label.FontSize; set => label.FontSize = value; }

    /// <summary>
    /// Whether the filling is darker and the text has no outline. Otherwise, in a short bar, the end of the filling can look like a part
    /// of a letter.
    /// </summary>
    public bool IsMuted
    {
        get;
        init
        {
            field = value;
            label.HasOutline = !value;
        }
    }

    protected override bool StretchesByDefault => true;

    protected override Vector2 MeasureContent(float width) => new(label.Measure().X + 60, 0);

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size);
        var canvas = context.Canvas;
        var (width, height) = (Size.X, Size.Y);
        canvas.DrawOutlinedBox(3, 3, width - 6, height - 6, (height - 6) / 2, Palette.Night);
        if (PreviewFraction > shownFraction)
            PaintFilling(canvas, PreviewFraction, ButtonColor.Green);
        if (shownFraction > 0)
            PaintFilling(canvas, shownFraction, shownFraction < 1 || PreviewFraction > 0 ? ButtonColor.Gold : ButtonColor.Green);
    }

    void PaintFilling(SKCanvas canvas, float fraction, ButtonColor color)
    {
        var thickness = Size.Y - 2 * Inset;
        var length = MathF.Max(thickness, (Size.X - 2 * Inset) * fraction);
        var (top, bottom) = IsMuted ? (color.Lip.MultiplyAlpha(.9f), color.Lip.MultiplyAlpha(.7f)) : (color.Top, color.Bottom);
        canvas.DrawGradientBox(Inset, Inset, length, thickness, thickness / 2, top, bottom);
        if (length > 45 && !IsMuted)
            canvas.DrawBox(Inset + 14, Inset + 5, length - 28, 9, 4.5f, color.Light.MultiplyAlpha(.7f));
    }

    void SetShownFraction(float value)
    {
        shownFraction = value;
        Invalidate();
    }
}
