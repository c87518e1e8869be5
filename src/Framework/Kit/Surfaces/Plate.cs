namespace Brindlefog.Framework;

/// <summary>A dark plate on a panel, for example for a row of a list or a price.</summary>
public class Plate : Stack
{
    public Plate(float padding = 12) : base(new EdgeInsets(padding))
    {
    }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size);
        context.Canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, Metrics.ButtonRadius, Palette.Ground);
    }
}
