/*
 * Paints a sliced frame picture chosen by rarity, and clips the stacked children to the area
 * inside its edge, so square content can't cover the round corners.
 */
namespace Brindlefog.Framework;

/// <summary>A frame in the metal of a rarity. Its round corners clip the content.</summary>
public class RarityFrame() : Stack(new EdgeInsets(Edge))
{
    const float Edge = 14;

    public Rarity Rarity { get; set => SetAndRedraw(ref field, value); }

    protected override bool StretchesByDefault => false;

    /// <summary>
    /// The picture is taller than the node by the shadow, which therefore takes no space in the
    /// layout.
    /// </summary>
    protected override void OnDraw(DrawContext context) =>
        CardFrames.Wide(Rarity).PaintSliced(context.Canvas, SKRect.Create(Size.X, Size.Y + CardFrames.ShadowHeight), CardFrames.WideSlices, context.Alpha);

    protected override void DrawChildren(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Save();
        // With a width of 100, content shows from 14 to 86, matching the insets given to the
        // stack.
        canvas.ClipBox(new SKRect(Edge, Edge, Size.X - Edge, Size.Y - Edge), 12);
        base.DrawChildren(context);
        context.RestoreTransform(this);
        canvas.Restore();
    }
}
