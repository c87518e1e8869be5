namespace Engine;

/// <summary>A figure that doesn't move, as large as it fits into the node: for cards, of which there are many.</summary>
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

    /// <summary>Multiplied with all colours; black for a figure that nobody has met.</summary>
    public SKColor Tint { get; set => SetLook(ref field, value); } = SKColors.White;

    /// <summary>Only its shape, in this colour.</summary>
    public SKColor? Silhouette { get; set => SetLook(ref field, value); }

    /// <summary>How much of its own colours the silhouette takes: with less than 1 it is seen through fog.</summary>
    public float SilhouetteAmount { get; set => SetLook(ref field, value); } = 1;

    protected override void OnUpdate()
    {
        if (figure is { Waits: true })
            Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        if (figure is null)
            return;
        figure.Tint = Tint.Faded(context.Alpha);
        (figure.FillColor, figure.FillAmount) = (Silhouette ?? SKColors.White, Silhouette is null ? 0 : SilhouetteAmount);
        figure.Draw(context.Canvas, SKRect.Create(Size.X, Size.Y));
    }
}
