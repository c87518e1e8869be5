/*
 * Draws a passive position marker along the edges of its parent scroll area, recomputed from the
 * area's offset and sizes at each draw. It keeps no state, lets the pointer through, and draws
 * nothing under another kind of parent or without content.
 */
namespace Brindlefog.Framework;

/// <summary>Shows at the edge of a scroll area how much more there is: <c>area.Add(new ScrollThumb())</c>.</summary>
public class ScrollThumb : Node
{
    const float Thickness = 10;

    public ScrollThumb()
    {
        LetsPointerThrough = true;
        Fill();
    }

    protected override void OnDraw(DrawContext context)
    {
        if (Parent is not ScrollArea { Content: { } content } area)
            return;
        var most = area.LargestOffset;
        var (seen, whole) = (area.Size, content.Size);
        // Also keeps the division by most.Y below from dividing by zero.
        if (most.Y > 0 && area.Direction != ScrollDirection.Horizontal)
        {
            // Seeing 600 of 2400 gives a length of 150; halfway down, top is 225.
            var length = MathF.Max(40, seen.Y * seen.Y / whole.Y);
            var top = Math.Clamp(area.Offset.Y / most.Y, 0, 1) * (seen.Y - length);
            context.Canvas.Box(seen.X - Thickness, top, Thickness, length, Thickness / 2, Palette.Rim.Faded(.7f * context.Alpha));
        }
        if (most.X > 0 && area.Direction != ScrollDirection.Vertical)
        {
            var length = MathF.Max(40, seen.X * seen.X / whole.X);
            var left = Math.Clamp(area.Offset.X / most.X, 0, 1) * (seen.X - length);
            context.Canvas.Box(left, seen.Y - Thickness, length, Thickness, Thickness / 2, Palette.Rim.Faded(.7f * context.Alpha));
        }
    }
}
