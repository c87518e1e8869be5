namespace Engine;

/// <summary>Shows a figure without animation, as large as fits. Cheap enough for many cards, because all portraits with the same look share one image.</summary>
public class Portrait : Node
{
    StillFigure? figure;

    public Portrait(FigureLook? look = null) => Look = look;

    public FigureLook? Look
    {
        get => figure?.Look;
        set
        {
            if (figure?.Look == value)
                return;
            figure = value is null ? null : new(value);
            Invalidate();
        }
    }

    /// <summary>Multiplied with all colours; black for a figure that the player hasn't met yet.</summary>
    public SKColor Tint { get; set => SetAndRedraw(ref field, value); } = SKColors.White;

    /// <summary>Fills the figure's shape with this colour. Null shows the figure itself.</summary>
    public SKColor? SilhouetteColor { get; set => SetAndRedraw(ref field, value); }

    /// <summary>How strongly <see cref="SilhouetteColor"/> covers the figure's own colours, from 0 to 1. Less than 1 looks like fog.</summary>
    public float SilhouetteAmount { get; set => SetAndRedraw(ref field, value); } = 1;

    protected override void OnUpdate()
    {
        if (figure is { NeedsRedraw: true })
            Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        if (figure is null)
            return;
        figure.Tint = Tint.MultiplyAlpha(context.Alpha);
        (figure.FillColor, figure.FillAmount) = (SilhouetteColor ?? SKColors.White, SilhouetteColor is null ? 0 : SilhouetteAmount);
        figure.Draw(context.Canvas, SKRect.Create(Size.X, Size.Y));
    }
}
