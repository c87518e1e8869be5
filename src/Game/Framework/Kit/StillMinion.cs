using Engine.Figures;
using Engine.Scene;
using SkiaSharp;

namespace Brindlefog.Framework.Kit;

/// <summary>A minion that stands still on the lower edge of the node, as large as it fits.</summary>
public class StillMinion : Node
{
    StillFigure? figure;

    public StillMinion(FigureLook? look = null) => Look = look;

    public FigureLook? Look
    {
        get => figure?.Look;
        set
        {
            figure = value is null ? null : new StillFigure(value);
            Invalidate();
        }
    }

    /// <summary>Multiplied with its colours: black for one that nobody has met.</summary>
    public SKColor Tint { get; set => SetLook(ref field, value); } = SKColors.White;

    protected override void OnDraw(DrawContext context)
    {
        if (figure is null)
            return;
        figure.Tint = Tint.Faded(context.Alpha);
        figure.Draw(context.Canvas, SKRect.Create(Size.X, Size.Y));
        if (figure.Waits)
            Invalidate();
    }
}
