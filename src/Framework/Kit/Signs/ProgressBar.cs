namespace Brindlefog.Framework;

/// <summary>Golden while it fills, green when it is full. What is just being gained follows the gold in green.</summary>
public class ProgressBar : Node
{
    const float Inset = 9;

    readonly DynamicFont label;
    Movement? filling;
    float shown;

    /// <param name="fraction">From 0 to 1.</param>
    /// <param name="text">Ready to show.</param>
    public ProgressBar(float fraction = 0, string text = "")
    {
        Height = 56;
        MinSize = new(200, 0);
        Add(label = new DynamicFont(FontStyle.Button) { FontSize = 32, PinnedTo = Anchors.Center, Text = text });
        Fraction = shown = fraction;
    }

    /// <summary>From 0 to 1. The bar follows it within a moment, or at once while it isn't on the screen.</summary>
    public float Fraction
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            filling?.Stop();
            if (IsActive)
                filling = Tween.To(() => shown, Show, field, .3, node: this);
            else
                Show(field);
        }
    }

    /// <summary>Up to where it will be filled by what is gained, from 0 to 1.</summary>
    public float Gain { get; set => SetLook(ref field, Math.Clamp(value, 0, 1)); }

    public LocalizedText Label => label;

    public string Text { get => label.Text; set => label.Text = value; }

    public float? TextSize { get => label.FontSize; set => label.FontSize = value; }

    /// <summary>Whether the filling is only a shade behind plain letters: in a short bar its end and scraps of it between outlines would be read as part of them.</summary>
    public bool IsCalm
    {
        get;
        init
        {
            field = value;
            label.HasOutline = !value;
        }
    }

    protected override bool TakesAllRoom => true;

    protected override Vector2 MeasureContent(float width) => new(label.Measure().X + 60, 0);

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new Fade(context, Size);
        var canvas = context.Canvas;
        var (width, height) = (Size.X, Size.Y);
        canvas.InkedBox(3, 3, width - 6, height - 6, (height - 6) / 2, Palette.Night);
        if (Gain > shown)
            Fill(canvas, Gain, PillowColor.Green);
        if (shown > 0)
            Fill(canvas, shown, shown < 1 || Gain > 0 ? PillowColor.Gold : PillowColor.Green);
    }

    void Fill(SKCanvas canvas, float part, PillowColor color)
    {
        var thickness = Size.Y - 2 * Inset;
        var length = MathF.Max(thickness, (Size.X - 2 * Inset) * part);
        var (top, bottom) = IsCalm ? (color.Lip.Faded(.9f), color.Lip.Faded(.7f)) : (color.Top, color.Bottom);
        canvas.ShadedBox(Inset, Inset, length, thickness, thickness / 2, top, bottom);
        if (length > 45 && !IsCalm)
            canvas.Box(Inset + 14, Inset + 5, length - 28, 9, 4.5f, color.Light.Faded(.7f));
    }

    void Show(float value)
    {
        shown = value;
        Invalidate();
    }
}
