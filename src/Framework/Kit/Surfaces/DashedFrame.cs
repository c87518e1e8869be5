namespace Brindlefog.Framework;

/// <summary>Golden dashes around its parent, to draw attention to it.</summary>
public sealed class DashedFrame : Node
{
    const float Margin = 12;

    public DashedFrame()
    {
        IgnoresPointer = true;
        this.Fill(-Margin, -Margin, -Margin, -Margin);
    }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawDashedBox(3, 3, Size.X - 6, Size.Y - 6, Metrics.ButtonRadius + Margin, Palette.Gold.MultiplyAlpha(context.Alpha));
}
