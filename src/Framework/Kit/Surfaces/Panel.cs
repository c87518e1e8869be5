namespace Brindlefog.Framework;

/// <summary>The violet panel on which most content lies. It fits its content unless it is given a size.</summary>
public class Panel : Stack
{
    static readonly SKPath cornerHighlight = SKPath.ParseSvgPathData("M10 66 V31 Q10 10 31 10 H110");

    public Panel() : base(new EdgeInsets(Metrics.PanelPadding)) => BlocksPointer = true;

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size);
        var canvas = context.Canvas;
        var (width, height) = (Size.X, Size.Y);
        // Panels are large, so only the visible parts of the shadow and of the edge are painted.
        canvas.Save();
        canvas.ClipRect(new SKRect(0, height - 40, width, height + 20));
        canvas.DrawShadow(3, 17, width - 6, height - 3, 30, strength: 1.1f);
        canvas.Restore();
        canvas.DrawRoundRect(9, 9, width - 18, height - 18, 23, 23, Paints.Stroke(Palette.PanelEdge, 12));
        canvas.DrawRoundRect(3, 3, width - 6, height - 6, Metrics.PanelRadius, Metrics.PanelRadius, Paints.Stroke(Palette.Ink, Metrics.OutlineWidth));
        canvas.DrawGradientBox(14, 14, width - 28, height - 28, 18, Palette.PanelTop, Palette.PanelBottom);
        canvas.DrawCornerHighlight(cornerHighlight, Palette.Rim);
    }
}
