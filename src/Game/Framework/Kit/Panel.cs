using Engine.Drawing;
using Engine.Interface;
using Engine.Scene;
using SkiaSharp;

namespace Brindlefog.Framework.Kit;

/// <summary>The violet panel that everything lies on. As large as its content and the room around it, unless it is told otherwise.</summary>
public class Panel : Stack
{
    static readonly SKPath cornerLight = SKPath.ParseSvgPathData("M10 66 V31 Q10 10 31 10 H110");

    public Panel() : base(new Edges(Measures.PanelPadding)) => BlocksPointer = true;

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new Fade(context, Size);
        var canvas = context.Canvas;
        var (width, height) = (Size.X, Size.Y);
        canvas.Shadow(3, 17, width - 6, height - 3, 30, 1.1f);
        canvas.InkedBox(3, 3, width - 6, height - 6, Measures.PanelRadius, Palette.PanelEdge);
        canvas.ShadedBox(14, 14, width - 28, height - 28, 18, Palette.PanelTop, Palette.PanelBottom);
        canvas.CornerLight(cornerLight, Palette.Rim);
    }
}
